#include "game/tower/place/SkyVisitors.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(SkyVisitors) {
    NEEDED(_top, _greetings)
    FIELDS(_first, _every, _beside)
    OPERATIONS(HasCome)
}

constexpr float comes = 1.4f, stays = 3.6f, goes = 1.2f; // seconds
constexpr float latest = 2.5f;                           // times as high as the first one comes

void SkyVisitors::onFirstFrame() {
    for (const std::string& greeting : _greetings) Impact::expect(greeting);
    _every = std::max(_every, 1.f); // whatever content says
    visitors = object().children();
    for (const Ref<SceneObject>& visitor : visitors) visitor->setActive(false);
    Random dice = gameRandom; // leaves the game's own chance alone
    next = dice.range(0, int(visitors.size()));
    MRV_Static::OnClimbStarted.add(this, [this] {
        const bool isFirst = left < 0; // later on chance decides
        due = _first * (isFirst ? 1 : effectRandom.range(1.f, latest));
    });
}

void SkyVisitors::onFrame() {
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player || visitors.empty()) return;
    if (HasCome()) return Fly();
    constexpr float roof = 20, pause = 8; // metres, which he has for himself; seconds, for who climbs fast
    const Ref<ClimbController> ladder = player->get<ClimbController>();
    const float height = player->object().position().y;
    if (!ladder->IsClimbing() || height < _first || height > _top->position().y - roof) return;
    const bool isWished = height >= due || !ladder->IsActivelyClimbing();
    if (isWished && gameClock.time - left > pause && HasRoom(player->object().position())) Come();
}

// Nobody else climbs or falls there.
bool SkyVisitors::HasRoom(vec3 hero) {
    constexpr float near = 3, below = 5, above = 15; // metres
    return !Physics::castSphere(hero - axisUp * below, near, axisUp, below + above, Layers::mask({"NPC"}));
}

void SkyVisitors::Come() {
    due = MRV_Static::TessarPlayer->object().position().y + _every * effectRandom.range(0.7f, 1.3f);
    time = 0;
    hasGreeted = false;
    const Ref<Camera> eye = Camera::main();
    side = eye && eye->view().position.x < MRV_Static::TessarPlayer->object().position().x ? -1 : 1;
    room = eye ? std::min(eye->aspect() * 9 / 16, 1.f) : 1;
    Fly();
    Visitor()->setActive(true);
}

// Whoever lets go of the ladder is left alone.
void SkyVisitors::Fly() {
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    time += gameClock.deltaTime;
    if (time < comes + stays && !player->get<ClimbController>()->IsClimbing()) time = comes + stays;
    if (time >= comes + stays + goes) return Leave();
    const Ref<SceneObject> visitor = Visitor();
    const vec3 hero = player->object().position(), place = Place();
    visitor->setPosition(hero + place);
    visitor->setRotation(lookRotation(-place * vec3(1, 0, 1)));
    if (time < comes || std::exchange(hasGreeted, true)) return;
    if (const Ref<Animator> rider = visitor->getBelow<Animator>()) rider->setTrigger("Greets");
    Impact::play(_greetings[size_t(next) % _greetings.size()], hero + place + axisUp * 1.4f, {.figure = visitor});
}

void SkyVisitors::Leave() {
    Visitor()->setActive(false);
    next++;
    time = -1;
    left = gameClock.time;
}

// Of the way from the eye up to the player: by it a visitor is as high in the picture as he is, clear of sums and
// stick.
float SkyVisitors::Slope() {
    const Ref<Camera> eye = Camera::main();
    return eye ? normalized(MRV_Static::TessarPlayer->object().position() + axisUp - eye->view().position).y : 0;
}

// Into the picture, and out of it again.
vec3 SkyVisitors::Place() const {
    constexpr float climbs = 1.3f;                // metres, for an eye that looks straight up
    const vec3 from(-12, 4, -4), on(-10, 11, -5); // metres, as _beside counts them
    const float here = ease(Ease::OutCubic, clamp01(time / comes));
    const float gone = ease(Ease::InQuad, clamp01((time - comes - stays) / goes));
    const vec3 sways(0, 0.18f * std::sin(time * 2.6f), 0.2f * std::sin(time * 1.7f));
    const vec3 beside = _beside + axisUp * (climbs * Slope());
    return (mix(mix(from, beside, here), on, gone) + sways) * vec3(side * room, 1, room);
}
