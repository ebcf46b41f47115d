/*
 * Adds the sounds of landing and throwing to the jetpack's, played on events of the motor and the
 * bomb controller, and joins the throwing flag to the animation state of the digger.
 */
#include "game/bomb/player/BombBody.h"

#include "engine/base/Random.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace BombMode::Character {

namespace Audio {
DESCRIBE(BombCharacterAudioController) {
    FIELDS(bombThrowSound, bombThrowVolume)
    d.ignored("bombController", "playerMovement"); // the ones beside it
}

void BombCharacterAudioController::onCreate() {
    JetpackSounds::onCreate();
    if (motor) motor->OnGrounded.add(this, [this] { Play(landSound); });
    if (auto bombs = Part<Movement::BombController>("BombController"))
        bombs->OnBombThrown.add(this, [this] { Play(bombThrowSound, bombThrowVolume); });
}

int BombCharacterAudioController::GetRandomIndex(int length, int& lastIndex) {
    // With a single sound there is no other to find, and the loop below would not end once
    // lastIndex is 0. Otherwise it draws until the index differs: of two sounds, 1 follows 0.
    if (length <= 1) return 0;
    const int before = lastIndex;
    while (lastIndex == before) lastIndex = effectRandom.range(0, length);
    return lastIndex;
}

} // namespace Audio

namespace Animation {

DESCRIBE(BombAnimationIntegrator) {
    OPERATIONS(SetThrowAnimationBlendTime, ForceUpdateAnimations)
    d.ignored("throwAnimationBlendTime"); // clips blend by their own times
}

BombAnimationIntegrator::BombStateInfo BombAnimationIntegrator::GetAnimationStateInfo() const {
    return {DiggerAnimationIntegrator::GetAnimationStateInfo(), IsCurrentlyThrowing()};
}

} // namespace Animation
} // namespace BombMode::Character
