#include "game/dig/bots/Dwellers.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/dig/bots/Burrows.h"
#include "game/dig/buried/FindsOnCut.h"
#include "game/dig/player/body/Dawdling.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::NPC {

DESCRIBE(Dweller) { FIELDS(_impact, _flies, _from) }
DESCRIBE(Dwellers) {
    FIELDS(_rest, _alternates, _below, _after)
    d.order(3); // after the earth was cut, before rivals look for room
}

void Dweller::Expect() const {
    ModelRenderer::expect(get<ModelRenderer>()->model());
    Impact::expect(_impact);
    Impact::expect("burrow");
}

void Dweller::MoveIn(vec2 middle, float newSize) {
    constexpr float waits = 0.25f; // seconds: until a rival who was there has filled his burrow
    home = middle;
    size = newSize;
    flight = -1;
    age = -waits;
    visits++;
    get<ModelRenderer>()->setGivesWay(true);
    object().setActive(true);
}

void Dweller::Live(EarthCut& earth, float hops) {
    if (flight >= 0) return Hop(earth);
    constexpr float digs = 0.35f;                  // seconds
    constexpr float floor = 0.85f, before = 0.08f; // metres
    age += gameClock.deltaTime;
    const float now = size * ease(Ease::OutBack, clamp01(age / digs));
    const vec3 middle = earth.placeOf(home);
    if (now > 0) earth.hollow(middle, hollow * now);
    auto swing = [](double pace) { return float(std::sin(pace * gameClock.time)); };
    const float hop = hops * std::abs(swing(11)), breath = 0.03f * swing(3);
    object().setPosition(middle + axisUp * (hop - floor) * now + earth.toEye() * before);
    object().setRotation(lookRotation(earth.toEye()) * angleAxis(8 * swing(1.3), axisUp));
    object().setLocalScale(vec3(1 - breath, 1 + breath, 1 - breath) * now);
}

void Dweller::FlyOut(const EarthCut& earth) {
    if (flight >= 0) return;
    flight = 0;
    get<ModelRenderer>()->setGivesWay(false);        // is seen before the cut, too
    constexpr float toPlayer = 0.45f, inHole = 0.7f; // part of the way; metres: earth before or behind would hide it
    Impact::play(_impact, lerp(earth.placeOf(home), earth.point(), toPlayer) - earth.toEye() * inHole);
    if (!_flies) object().setActive(false);
}

// Head over heels across the hole, and in on its other side.
void Dweller::Hop(const EarthCut& earth) {
    constexpr float lasts = 0.95f;                           // seconds
    constexpr float rise = 0.9f, wall = 2.5f, before = 0.4f; // metres; from the player to the wall
    constexpr float behind = 2;                              // metres: past his back, so that he stays in sight
    flight += gameClock.deltaTime;
    const float way = std::min(flight / lasts, 1.f);
    const vec2 player = earth.strewnAt(earth.point());
    const float side = home.x < player.x ? -1.f : 1.f;
    const vec2 there = glm::mix(home, player - vec2(side * wall, 0), way) + vec2(0, rise * std::sin(pi * way));
    object().setPosition(earth.placeOf(there) + earth.toEye() * (before - behind * size * std::sin(pi * way)));
    object().setRotation(lookRotation(earth.toEye()) * angleAxis(side * 360 * way, axisForward));
    constexpr float inWall = 0.8f; // of his way
    object().setLocalScale(vec3(size * std::min(1.f, (1 - way) / (1 - inWall))));
    if (way < 1) return;
    Impact::play("burrow", object().position(), {.tint = TerrainRenderer::dustAt(object().position())});
    object().setActive(false);
}

void Dwellers::onFirstFrame() {
    player = World::findByTag("Player");
    tool = player ? player->get<Character::Movement::IDigController>() : nullptr;
    finds = World::find<FindsOnCut>();
    burrows = World::find<Burrows>();
    all = object().getAllBelow<Dweller>(true);
    for (const Ref<Dweller>& one : all) one->Expect();
    if (!tool) return;
    tool->OnDigPerformed.add(this, &Self::Feel);
    dawdling = player->get<Character::Dawdling>();
    dawdling->OnBored.add(this, &Self::ComeToSee);
}

void Dwellers::Measure(const EarthCut& earth) {
    hole = earth.radiusOn(latest, tool->HoleRadius());
    middle = earth.strewnAt(latest);
}

void Dwellers::Feel(vec3 place) {
    const Ref<EarthCut> earth = EarthCut::present();
    latest = place;
    if (!earth || !earth->isWide()) return;
    Measure(*earth);
    if (present) {
        // Metres of earth between the hole and a home that gives way; stores are touchy.
        const float shaken = present->IsStore() ? 1.6f : 0.5f;
        if (!present->IsAtHome() || glm::distance(middle, present->Home()) > hole + present->Room() + shaken) return;
        present->FlyOut(*earth);
        if (present->IsStore()) OnStoreOpened(*present, place);
    } else if (holes++ >= _rest) {
        delayedCall(_after, [this] {
            const Ref<EarthCut> earth = EarthCut::present();
            if (!present && earth && earth->isWide()) Invite(*earth);
        }).endWith(this);
    }
}

void Dwellers::ComeToSee() {
    constexpr float near = 4; // metres from him to the latest hole
    const Ref<EarthCut> earth = EarthCut::present();
    if (present || !earth || !earth->isWide()) return;
    Measure(*earth); // he may have fallen into it from the lawn
    if (glm::distance(middle, earth->strewnAt(player->position())) < near) Invite(*earth);
}

// Metres on the cut from the picture's middle to its side.
static float HalfPicture(const EarthCut& earth) {
    const Ref<Camera> camera = Camera::main();
    if (!camera) return INFINITY;
    const View eye = camera->view();
    return eye.heightAt(earth.before(eye.position)) * eye.aspect() / 2;
}

bool Dwellers::IsFree(const EarthCut& earth, vec2 home, float room) const {
    constexpr float whole = 0.8f, toFind = 1.6f; // metres of earth round his middle; to the last coin beside a treasure
    constexpr float hall = 8;                    // metres over the bottom: nobody lives under its stage
    const vec3 place = earth.placeOf(home);
    return earth.depthOf(home.y) < earth.depth() - hall && earth.toHole(place) >= whole &&
           !(finds && finds->HasClaimed(place, room + toFind)) && !(burrows && burrows->HasClaimed(home.x, room));
}

// Where the next one reaches him.
void Dwellers::Invite(const EarthCut& earth) {
    constexpr float crust = 0.25f;                   // metres of earth between the hole and him
    constexpr float deeper = 0.45f, steepest = 0.8f; // parts of the way to him; further down in narrow pictures
    // Wider holes are seen from further off.
    const float size = std::sqrt(tool->HoleRadius() / tool->plainBomb);
    const float room = Dweller::hollow * size, way = hole + crust + room;
    const Ref<Camera> camera = Camera::main();
    const vec3 picture = camera ? camera->view().position : player->position();
    const float hero = earth.strewnAt(player->position()).x;
    const float side = earth.strewnAt(picture).x > hero ? 1.f : -1.f; // where he sees more, and throws next
    const float half = HalfPicture(earth);
    const float aside = std::min(std::sqrt(1 - deeper * deeper), std::max(half - 1.5f * room, 0.f) / way);
    const float down = _below ? 1 : std::min(std::sqrt(1 - aside * aside), steepest);
    std::optional<vec2> home;
    for (const float part : {down, deeper}) {
        const vec2 there = middle + vec2(side * std::sqrt(1 - part * part), -part) * way;
        if (!home && IsFree(earth, there, room)) home = there;
    }
    if (!home) return;
    present = Next(earth.depthOf(home->y));
    if (!present) return;
    present->MoveIn(*home, size);
    Impact::play("burrow", earth.placeOf(*home), {.tint = TerrainRenderer::dustAt(player->position())});
    holes = 0;
}

Ref<Dweller> Dwellers::Next(float depth) {
    effectRandom.shuffle(all);
    const auto turn = [&](const Ref<Dweller>& one) {
        return std::pair(_alternates && one->IsStore() == wasStore, one->Turn());
    };
    Ref<Dweller> next;
    for (const Ref<Dweller>& one : all)
        if (one->LivesAt(depth) && (!next || turn(one) < turn(next))) next = one;
    wasStore = next && next->IsStore();
    return next;
}

float Dwellers::Hops() const {
    constexpr float afraid = 0.3f, beckons = 0.2f, pace = 1.8f; // metres; radians a second
    if (tool->IsDigging() || tool->ComingBlast()) return afraid;
    return dawdling->IsOn() ? beckons * std::max(0.f, float(std::sin(pace * gameClock.time))) : 0;
}

void Dwellers::onAfterFrame() {
    if (!present) return;
    constexpr float seen = 7; // times his room, from the player
    const Ref<EarthCut> earth = EarthCut::present();
    const bool isSeen = earth && earth->isWide() &&
                        glm::distance(present->Home(), earth->strewnAt(player->position())) < seen * present->Room();
    isSeen ? present->Live(*earth, Hops()) : present->object().setActive(false);
    if (!present->object().activeSelf()) present = nullptr;
    if (finds && AtHome()) finds->KeepFree(earth->placeOf(present->Home()));
}

} // namespace DiggerMode::NPC
