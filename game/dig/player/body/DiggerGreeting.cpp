/*
 * Sets an animation flag on the first frame and twists the figure's body towards the camera for as
 * long as it holds. The flag is the state both halves share: Stop clears it after the first of
 * several events, and onFrame reads it to choose between following the camera and unwinding. Once
 * unwound, the component switches itself off.
 */
#include "game/dig/player/body/DiggerGreeting.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/hub/walking/Leaning.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerGreeting) { NEEDED(_figure) }

void DiggerGreeting::onFirstFrame() {
    _figure->setBool("IsWaving", true);
    get<Movement::DiggerCharacterMotor>()->OnStartMoving.addOnce(this, [this] { Stop(); });
    get<Movement::FlyController>()->OnFlyStart.addOnce(this, [this] { Stop(); });
    get<Movement::IDigController>()->OnDigAnimationStart.addOnce(this, [this] { Stop(); }); // also without a finger
    // A world without this handler still ends the greeting through the three events above.
    if (auto taps = World::find<DigClickHandler>(true)) taps->pressAction.addOnce(this, [this] { Stop(); });
}

void DiggerGreeting::onFrame() {
    constexpr float back = 1000; // degrees a second
    Ref<Camera> camera = Camera::main();
    Ref<Leaning> body = _figure->get<Leaning>();
    if (!camera || !body) return;
    const vec3 toEye = camera->object().position() - object().position();
    const bool isWaving = _figure->getBool("IsWaving");
    // The twist is measured from the object's own heading, the short way round: from 350 to 10
    // degrees it is 20, not 340.
    body->aside = isWaving ? shortestAngle(object().euler().y, yawOf(toEye))
                           : moveTowards(body->aside, 0, back * gameClock.deltaTime);
    // Switching off as soon as the waving ends would leave the body twisted. moveTowards stops
    // exactly at its goal, so the test against 0 does come true.
    setEnabled(isWaving || body->aside != 0);
}

void DiggerGreeting::Stop() { _figure->setBool("IsWaving", false); }

} // namespace DiggerMode::Character
