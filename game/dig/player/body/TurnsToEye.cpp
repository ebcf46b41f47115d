/*
 * Decides each frame whether the digger should face the camera, from how long he has rested and
 * what he is doing. The time at rest is updated first, because both the turn and the pose in
 * flight depend on it.
 */
#include "game/dig/player/body/TurnsToEye.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/dig/DigController.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/walking/TurnToEye.h"

namespace DiggerMode::Character {

DESCRIBE(TurnsToEye) { NEEDED(_figure) }

void TurnsToEye::onCreate() {
    pickaxe = get<Movement::DigController>();
    motor = get<Movement::DiggerCharacterMotor>();
}

void TurnsToEye::onFrame() {
    Ref<Camera> camera = Camera::main();
    if (!camera) return;
    const Ref<EarthCut> earth = EarthCut::present();
    constexpr float patience = 1.5f; // seconds
    rests = motor->IsMoving() ? 0 : rests + gameClock.deltaTime;
    const bool isLookedAt = pickaxe->IsDigging() || Moment::isOn() || (earth && earth->isOpen());
    // Whoever digs or is celebrated in flight doesn't count as aloft, and so turns his face
    // instead of his side.
    const bool isAloft = motor->IsFlying() && !isLookedAt;
    // Once turned he stays so even when the dig or moment ends. A step sets rests to 0 and undoes
    // it in the same frame.
    isTurned = !isAloft && rests > 0 && (isTurned || isLookedAt || rests > patience);
    const vec3 toEye = camera->object().position() - object().position();
    // True when the camera stands steeper than 45 degrees above him: 3 up and 2 across will do, 2
    // up and 3 across won't.
    _figure->setBool("LooksUp", isTurned && toEye.y > glm::length(vec2(toEye.x, toEye.z)));
    constexpr float aside = 145; // degrees: so one sees both jets, and where he looks
    if (isTurned) turnToEye(object());
    if (isAloft && rests > 0) turnToEye(object(), aside);
}

} // namespace DiggerMode::Character
