/*
 * Listens to the thrower's digs and plays a moment when one blast sends enough things flying in
 * sight of the camera. Each dig brings its place, and the radius is asked of the thrower at that
 * time. OnBlast then sorts out what hardly felt it, counts what IsSeen lets through and starts a
 * quiet time.
 */
#include "game/bomb/place/Strike.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/bomb/place/BlownThing.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/moments/Moment.h"

using DiggerMode::Character::Movement::IDigController;

DESCRIBE(Strike) {}

void Strike::onFirstFrame() {
    _thrower = World::findByTag("Player");
    auto thrower = _thrower ? _thrower->get<IDigController>() : nullptr;
    if (thrower)
        thrower->OnDigPerformed.add(this, [this, thrower](vec3 blast) { OnBlast(blast, thrower->DigPower()); });
}

void Strike::OnBlast(vec3 blast, float radius) {
    constexpr float felt = 0.05f, pause = 20; // part of its strength; seconds
    constexpr size_t least = 3, many = 5;
    if (gameClock.time < _quietUntil) return;
    std::vector<Ref<BlownThing>> hit = object().getAllBelow<BlownThing>();
    std::erase_if(hit, [&](const Ref<BlownThing>& thing) { return thing->Felt(blast, radius) <= felt; });
    const size_t seen = size_t(std::ranges::count_if(hit, [this](auto& thing) { return IsSeen(thing->Middle()); }));
    if (seen < least) return;
    // Only a blast that is celebrated starts the pause: one with two things in sight leaves the
    // next its chance.
    _quietUntil = gameClock.time + pause;
    const vec3 between = lerp(_thrower->position(), blast, 0.5f);
    // The words go by all that felt it, seen or not: three in sight and two out of it make a
    // "Strike!".
    Moment::play("strike", {.words = hit.size() >= many ? "Strike!" : "Boom!", .place = between});
}

// What flies up beside the eye is out of the picture at once.
bool Strike::IsSeen(vec3 thing) const {
    const Ref<Camera> camera = Camera::main();
    if (!camera) return true;
    const View eye = camera->view();
    return Frustum(eye).sees(thing, 0) && eye.toScreen(thing).z > eye.toScreen(_thrower->position()).z;
}
