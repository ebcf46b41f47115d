#include "game/bomb/player/BombBody.h"

namespace BombMode::Character {

namespace Audio {
DESCRIBE(BombCharacterAudioController) {}
} // namespace Audio

namespace Animation {

DESCRIBE(BombAnimationIntegrator) {}

BombAnimationIntegrator::BombStateInfo BombAnimationIntegrator::GetAnimationStateInfo() const {
    return {DiggerAnimationIntegrator::GetAnimationStateInfo(), IsCurrentlyThrowing()};
}

} // namespace Animation
} // namespace BombMode::Character
