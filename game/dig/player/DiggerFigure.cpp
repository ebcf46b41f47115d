/*
 * Turns what the digger does into animation, sound and impacts. Events of the motor, the pickaxe
 * and the taps start the single effects, while onFrame hands the animator smoothed speeds and the
 * states of flying and falling. It only reads the motor and the jetpack and doesn't steer them.
 */
#include "game/dig/player/DiggerFigure.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerFigure) {
    NEEDED(_figure)
    FIELDS(_sfxTap, _sfxSwing, _swingDelay)
}

void DiggerFigure::onCreate() {
    _motor = get<Movement::DiggerCharacterMotor>();
    _jetpack = get<Movement::FlyController>();
    _motor->OnGrounded.add(this, &Self::Land);
    Ref<Movement::DigController> pickaxe = get<Movement::DigController>();
    pickaxe->OnDigAnimationStart.add(this, [this] { _figure->setBool("IsDigging", true); });
    pickaxe->OnDigSequenceComplete.add(this, [this] { _figure->setBool("IsDigging", false); });
    pickaxe->OnDigSoundPlay.add(this, [this] {
        // The sound waits for the swing to get that far; the call is tied to this component
        // because it uses its members.
        delayedCall(_swingDelay, [this] { AudioManager::Play(_sfxSwing, object().position(), false); }).endWith(this);
    });
}

void DiggerFigure::onFirstFrame() {
    if (auto taps = World::find<DigClickHandler>(true)) taps->pressAction.add(this, &Self::AnswerTap);
}

void DiggerFigure::AnswerTap() {
    Squash::hit(_figure->object(), 0.07f, 3, 0.1f);
    AudioManager::Play(_sfxTap, object().position(), false);
}

void DiggerFigure::Land() {
    const float speed = -_motor->Velocity().y;
    // Small steps down, and the -2 that presses him onto the ground, stay without an impact. A
    // landing at 6 gets a strength of 0.75.
    if (speed < 3.5f) return;
    Impact::play(speed < 13 ? "land" : "land_hard", object().toWorld({0, -0.5f, 0}),
                 {.figure = &_figure->object(), .strength = speed < 13 ? speed / 8 : 1});
}

void DiggerFigure::onFrame() {
    // Follows at the same pace at any frame rate: 0.05 seconds cover about 63% of the difference.
    const float nearer = 1 - std::exp(-gameClock.deltaTime / 0.05f);
    _speed += (_motor->GetNormalizedSpeed() - _speed) * nearer;
    _rising += (_motor->Velocity().y - _rising) * nearer;
    _figure->setFloat("Speed", _speed);
    _figure->setFloat("VelocityY", _rising);
    _figure->setBool("IsFlying", _jetpack->IsFlying());
    // Being off the ground has to be asked too, since the velocity is -2 while he stands.
    _figure->setBool("IsFalling", !_motor->IsGrounded() && !_jetpack->IsFlying() && _rising < -1);
}

} // namespace DiggerMode::Character
