/*
 * Kills a character that drops too far below where it last stood, and lets it fall through the
 * ground on request. Stable ground or a ladder renews the reference height in each frame;
 * otherwise the drop is measured against it. FallThrough only starts the fall, and the same
 * measurement in onFrame ends it.
 */
#include "game/character/life/CharacterFallDetector.h"

#include "engine/base/Random.h"
#include "engine/base/StaticBus.h"
#include "game/character/base/CharacterEvents.h"
#include "game/character/look/CharacterAnimator.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"

DESCRIBE(CharacterFallDetector) { FIELDS(_threshold, sfx) }

Ref<CharacterFallDetector> CharacterBase::FallDetector() const { return object().getBelow<CharacterFallDetector>(); }

void CharacterFallDetector::onCreate() {
    _groundY = object().position().y;
    Character()->EventRevive.add(this, [this] {
        _groundY = object().position().y;
        StopSound();
    });
    StaticBus<Event_Character_Fall>::Subscribe(this, [this](Event_Character_Fall& event) {
        if (event.Character == Character()) FallThrough();
    });
}

void CharacterFallDetector::onFrame() {
    const Ref<CharacterBase> character = Character();
    const float y = object().position().y;
    // With the last ground at 12 and a threshold of 10, the character dies below 2. A jump doesn't
    // raise the reference, and the state check spares one already in Death from another Kill.
    if (character->IsStableOnGround() || character->IsClimbingLadder())
        _groundY = y;
    else if (_groundY - y > _threshold && !character->IsState("Death"))
        character->Kill();
    if (_asFall) _asFall->object().setPosition(object().position());
}

void CharacterFallDetector::FallThrough() {
    const Ref<CharacterBase> character = Character();
    const Ref<KinematicMotor> motor = character->Motor();
    character->Animator()->SetFalling(true);
    motor->solveMovement = motor->solveGround = false;
    // IsStableOnGround reads this, so a stale ground would go on renewing the reference height.
    motor->ground = {};
    motor->forceUnground();
    delayedCall(0.5f, [motor] {
        // The motor may be gone after half a second.
        if (motor) motor->solveMovement = motor->solveGround = true;
    });
    StopSound();
    if (!sfx.empty()) _asFall = AudioManager::Play(effectRandom.pick(sfx), object().position(), false);
}

void CharacterFallDetector::StopSound() {
    if (_asFall) std::exchange(_asFall, {})->Stop();
}
