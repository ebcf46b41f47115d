#include "game/bomb/player/ThrownBomb.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RangeDetector.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/TerrainRenderer.h"
#include "game/bomb/player/BombAim.h"
#include "game/bomb/player/BombChase.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombEffect.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/audio/Bystander.h"
#include "game/core/impact/Impact.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/pets/DigMode_PetContainer.h"
#include "game/dig/scene/CVK_Character.h"

namespace BombMode::Bomb {

using Character::Movement::BombAim, Character::Movement::BombChase;

DESCRIBE(ThrownBomb) {
    NEEDED(bombEffect, fuse)
    FIELDS(glow, explosionEffect, explosionSound, fuseSound, flashStartWindow)
    OPERATIONS(Explode, ForceExplode, Despawn)
    // Blasts are seen and heard without it, and whoever throws it says when and how wide it bursts.
    d.ignored("effectDuration", "rangeDetector", "visual", "explosionDelay", "explosionRadius");
    d.order(3); // after the earth was cut
}

constexpr const char* partyBlast = "booth_blast"; // of confetti
constexpr float allBeats = 7;

void ThrownBomb::onCreate() {
    Impact::expect(explosionEffect);
    Impact::expect(partyBlast);
    Impact::expect("fuse_beat");
}

void ThrownBomb::Initialize(float delay, float radius, Ref<Character::Movement::BombController> controller) {
    parentController = controller;
    isLit = true;
    fuse->setActive(true);
    loudness = controller ? Bystander::LoudnessOf(controller->object()) : 1;
    if (loudness == 1) asFuse = AudioManager::Play(fuseSound, true);
    bombEffect->get<ModelRenderer>()->setHeroPart(IsPlayers() ? HeroPart::Thrown : HeroPart::None);
    constexpr float flying = 1.2f; // larger than in a hand, to be seen from afar
    object().setLocalScale(vec3(flying));
    endTime = gameClock.time + delay;
    lastFree = object().position();
    falling = INFINITY; // upwards it goes as it was thrown
    lies = false;
    get<RangeDetector>()->setRadius(radius);
    get<Collider>()->setEnabled(true);
    auto body = get<RigidBody>();
    body->setKinematic(false);
    body->setFriction(CutEarth() ? 0 : 1); // from crater walls it doesn't roll back; in a hole it would hang on them
    body->setVelocity(vec3(0));
    body->setAngularVelocity(vec3(0));
}

bool ThrownBomb::IsPlayers() const { return parentController && CVK_Character::IsPlayer(parentController->object()); }

Ref<EarthCut> ThrownBomb::CutEarth() const {
    const Ref<EarthCut> earth = EarthCut::present();
    return earth && earth->isWide() && IsPlayers() && parentController->IsInHole() ? earth : nullptr;
}

float ThrownBomb::GetRemainingTime() const { return isLit ? float(std::max(0.0, endTime - gameClock.time)) : 0; }

void ThrownBomb::onStep(float dt) {
    if (!isLit) return;
    auto body = get<RigidBody>();
    const Bounds ball = get<Collider>()->bounds();
    if (parentController && parentController->IsInEarth(ball.center())) {
        body->setVelocity(vec3(0));
        return object().setPosition(lastFree);
    }
    lastFree = object().position();
    if (const Ref<EarthCut> earth = CutEarth()) {
        Bounce();
        StayInSight(*earth, dt);
    }
    if (parentController && !parentController->IsInHole()) {
        constexpr float deep = 8; // metres: nobody on the lawn would see it burst
        SlowDown(parentController->AirDrag(), dt);
        RollInwards(parentController->IntoField(ball.center()));
        const Ref<BombChase> chase = parentController->get<BombChase>();
        if (chase && ball.center().y < parentController->object().position().y - deep) chase->GoAfter(ball.center());
    }
    constexpr float deepest = 400; // metres
    const CastHit floor =
        Physics::castRay(ball.center(), -axisUp, deepest, Layers::mask({"Ground", "Terrain"}), &object());
    if (!floor) return;
    const float way = floor.distance - ball.size().y / 2;
    ShowGlow(floor.distance);
    lies = way <= ball.size().y / 4;
    if (!lies) {
        // One that has sunk in a little doesn't see the ground it lies on.
        if (parentController && parentController->IsInEarth(ball.center() - axisUp * ball.size().y)) return;
        return Drop(way, dt);
    }
    if (floor.normal.y < 0.6f) return; // down slopes it rolls freely
    constexpr float groundDrag = 5;    // comes to rest before it bursts, not over the edge of the next crater
    const float left = std::exp(-groundDrag * dt);
    body->setVelocity(body->velocity() * vec3(left, 1, left));
}

// The lawn would cut it off: there it is no larger than the bomb is high above it. In the earth its light creeps over
// the walls as the fuse burns down, and throbs faster and faster.
void ThrownBomb::ShowGlow(float overGround) {
    constexpr float reach = 1.3f;                            // metres
    constexpr float first = 0.7f, last = 2.2f, throb = 0.1f; // factors; part of it
    if (!glow) return;
    if (!CutEarth()) return glow->setLocalScale(vec3(clamp01(overGround / reach)));
    const float beats = Beats();
    glow->setLocalScale(vec3(lerp(first, last, beats / allBeats) * (1 + throb * std::sin(2 * pi * beats))));
}

float ThrownBomb::Beats() const {
    if (!parentController) return 0;
    const float burnt = 1 - clamp01(GetRemainingTime() / parentController->ExplosionDelay());
    return allBeats * burnt * burnt;
}

// It can hardly wait. Where it comes down the earth leaps, and so does one of the player's pets after the other.
vec3 ThrownBomb::Hop() {
    constexpr float low = 0.1f, high = 0.34f; // metres
    const float beats = Beats();
    const int before = std::exchange(hops, int(beats));
    if (!lies) return vec3(0);
    if (hops > before && IsPlayers()) {
        const vec3 place = bombEffect->object().position();
        Impact::play("fuse_beat", place, {.tint = TerrainRenderer::dustAt(place), .strength = beats / allBeats});
        parentController->object().getBelow<DiggerMode::Pet::DigMode_PetContainer>()->Startle(hops);
    }
    return axisUp * lerp(low, high, beats / allBeats) * std::sin(pi * (beats - std::floor(beats)));
}

void ThrownBomb::SlowDown(float drag, float dt) {
    auto body = get<RigidBody>();
    const vec3 velocity = body->velocity(), level = velocity * vec3(1, 0, 1);
    body->setVelocity(level / std::sqrt(1 + 2 * drag * glm::dot(level, level) * dt) + axisUp * velocity.y);
}

void ThrownBomb::RollInwards(vec3 way) {
    constexpr float lying = 0.25f; // seconds before the blast
    const vec3 inwards = way / std::max(GetRemainingTime() - lying, lying);
    auto body = get<RigidBody>();
    vec3 velocity = body->velocity();
    for (const int axis : {0, 2}) {
        if (way[axis] > 0) velocity[axis] = std::max(velocity[axis], inwards[axis]);
        if (way[axis] < 0) velocity[axis] = std::min(velocity[axis], inwards[axis]);
    }
    body->setVelocity(velocity);
}

// From the ground alone: round walls would turn its way into them upwards, and it would hang there.
void ThrownBomb::Bounce() {
    constexpr float hard = -3, stopped = -1, left = 0.35f; // metres a second; part of its speed
    auto body = get<RigidBody>();
    vec3 velocity = body->velocity();
    const float before = std::exchange(falling, velocity.y);
    if (velocity.y < stopped) return;
    velocity.y = falling = before > hard ? std::min(velocity.y, std::max(before, 0.f)) : -before * left;
    body->setVelocity(velocity);
}

// Over a deep hole it would burst in the air: in its last second it falls as fast as it has to.
void ThrownBomb::Drop(float way, float dt) {
    constexpr float hurry = 1, lying = 0.25f; // seconds before the blast
    const float left = GetRemainingTime();
    if (left > hurry) return;
    constexpr float mostOfWay = 0.6f; // in one step, or it would fall through the ground
    const float speed = std::min(way / std::max(left - lying, dt), mostOfWay * way / dt);
    auto body = get<RigidBody>();
    vec3 velocity = body->velocity();
    velocity.y = std::min(velocity.y, -speed);
    body->setVelocity(velocity);
}

// For a deeper one next door, which the cut doesn't go through: it would burst in solid earth. Into an old shaft he
// leaps after it.
bool ThrownBomb::LeavesHisHole(vec3 middle) const {
    constexpr float soon = 0.2f, deeper = 1.5f, shaft = 8; // seconds; metres below him
    const vec3 next = middle + get<RigidBody>()->velocity() * vec3(soon, 0, soon);
    const float floor = next.y - parentController->get<BombChase>()->DropAt(next);
    const float below = parentController->object().position().y - floor;
    return below > deeper && below < shaft;
}

// Where the earth is cut open, the player's own move as on a stage: beside him, neither before nor behind what he sees.
// When he goes far away they come after him, and when they fall far down he leaps after them.
void ThrownBomb::StayInSight(const EarthCut& earth, float dt) {
    constexpr float pull = 10, most = 8;       // metres a second: for each metre that it is off, and at most
    constexpr float slice = 0.7f;              // metres before and behind him where it lies as it likes
    constexpr float follows = 4, gives = 4.5f; // metres a second: after him, and out of the picture of him
    constexpr vec2 body{1, 1.6f};              // metres beside his middle, and above
    constexpr vec2 picture{6, 3.5f};           // metres from him
    const vec3 toEye = earth.toEye(), along = glm::cross(axisUp, toEye), middle = get<Collider>()->bounds().center();
    const vec3 off = middle - parentController->object().position();
    const float aside = glm::dot(off, along);
    vec3 velocity = get<RigidBody>()->velocity();
    float speed = glm::dot(velocity, along);
    // Pressed against the wall of a narrow hole it would hang there.
    const bool leaves = LeavesHisHole(middle);
    const float before = glm::dot(off, toEye), away = leaves ? before : before - glm::clamp(before, -slice, slice);
    velocity -= toEye * (glm::dot(velocity, toEye) + glm::clamp(pull * away, -most, most)) + along * speed;
    const Ref<BombChase> chase = parentController->get<BombChase>();
    if (chase->ThrowsToHisFeet())
        speed = glm::clamp(follows * (std::copysign(BombAim::besideFeet, aside) - aside), -gives, gives);
    else if (leaves || std::abs(aside) > picture.x || off.y > picture.y)
        speed = std::copysign(follows, -aside);
    else if (std::abs(aside) < body.x && off.y < body.y && std::abs(speed) < gives) {
        const vec3 out = along * std::copysign(1.f, aside);
        const float room = body.x - std::abs(aside) + get<Collider>()->bounds().size().x / 2;
        const bool isFree = !Physics::castRay(middle, out, room, Layers::mask({"Ground", "Terrain"}), &object());
        speed = std::copysign(gives, isFree ? aside : -aside);
    }
    constexpr float rises = 1.2f;  // metres a second, and more: still as it was thrown
    constexpr float weight = 1.2f; // added to its own, or in the large picture it would float like a feather
    if (velocity.y < rises) velocity += Physics::gravity * weight * dt;
    constexpr float keepsUp = 30; // metres a second for each metre: who leaps into a shaft falls fast
    if (off.y > picture.y) velocity.y = std::min(velocity.y, keepsUp * (picture.y - off.y));
    get<RigidBody>()->setVelocity(velocity + along * speed);
    if (off.y < -picture.y) chase->GoAfter(middle);
}

// On the lawn it is seen to leave his raised hands, or he would hide it from who looks over his shoulder.
vec3 ThrownBomb::FromHands() const {
    constexpr float high = 0.9f, time = 0.3f; // metres over where it begins; seconds
    const float since = parentController ? parentController->ExplosionDelay() - GetRemainingTime() : time;
    return axisUp * high * clamp01(1 - since / time);
}

// In a hole it is drawn upon the earth, so that neither its rim nor the player hides it, and where one sees that hole:
// before the cut it goes on, and a bomb that lies there would hang on solid earth.
vec3 ThrownBomb::SeenIn(EarthCut& earth) const {
    constexpr float before = 0.2f, hollow = 0.75f; // metres; round it, where no hole is seen near it
    const Bounds ball = get<Collider>()->bounds();
    const vec3 seen = earth.seenOnCut(ball.center(), before);
    const std::optional<vec3> inHole = earth.inHole(seen, ball.size().y / 2);
    if (!inHole) earth.hollow(seen, hollow);
    return inHole.value_or(seen) - ball.center();
}

void ThrownBomb::onAfterFrame() {
    if (!isLit) return;
    const Ref<EarthCut> earth = CutEarth();
    const vec3 shift = earth ? SeenIn(*earth) : FromHands();
    bombEffect->object().setPosition(object().position() + shift + Hop());
}

void ThrownBomb::onFrame() {
    if (!isLit) return;
    if (GetRemainingTime() <= 0) return Explode();
    if (GetRemainingTime() <= flashStartWindow) bombEffect->StartEffect(GetRemainingTime(), loudness);
}

void ThrownBomb::StopFuse() {
    if (asFuse) asFuse->Stop();
    asFuse = nullptr;
}

// The first dearer bombs reach hardly further: their fire shows at once that they are stronger.
static float MoreThanReach(float grown) { return grown > 1 ? (1 + std::sqrt(grown - 1)) / grown : 1; }

void ThrownBomb::Explode() {
    if (!std::exchange(isLit, false)) return;
    bombEffect->StopEffect();
    fuse->setActive(false);
    StopFuse();
    const vec3 place = object().position();
    constexpr float others = 0.7f; // part, or they steal the player's show
    const float grown = parentController ? parentController->HoleRadius() / parentController->plainBomb : 1;
    const float size = grown * (!parentController || IsPlayers() ? 1 : others);
    constexpr float behind = 1.6f; // metres for a plain bomb: he falls after it, and its cloud would hide him
    const Ref<EarthCut> earth = CutEarth();
    const vec3 seen = earth ? earth->onCut(place) - earth->toEye() * behind * size : place;
    if (parentController && parentController->IsCelebrated()) {
        Impact::play(partyBlast, seen);
    } else {
        Impact::play("blast", seen, {.tint = TerrainRenderer::dustAt(place), .size = size, .loudness = loudness});
        Impact::play(explosionEffect, seen, {.size = size * MoreThanReach(grown), .loudness = loudness});
        if (auto sound = AudioManager::Play(explosionSound, place, false)) sound->audioSource()->volume *= loudness;
    }
    auto reach = get<RangeDetector>();
    reach->cast();
    if (parentController && !reach->colliders().empty()) {
        parentController->PerformExplosion(place);
        parentController->OnBombExploded();
    }
    Despawn();
}

void ThrownBomb::Despawn() {
    isLit = false;
    SpawnPool::Despawn(&object());
}

} // namespace BombMode::Bomb
