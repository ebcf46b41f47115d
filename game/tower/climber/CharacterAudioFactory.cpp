/*
 * Chooses the shared list of footsteps that belongs to a surface.
 */
#include "game/tower/climber/CharacterAudioFactory.h"

namespace RiridAzaDuvu::Character::Audio {

DESCRIBE(CharacterAudioFactory) {
    FIELDS(_footstepConcrete, _footstepGrass, _footstepWood, _footstepMetal, _windFallSound, _jumpSound, _landSound,
           _climbJumpSound, _climbLadderSounds, _climbRopeSounds)
}
DESCRIBE(SurfaceTypeComponent) { FIELDS(_surfaceType) }

const std::vector<Ref<AudioConfig>>& CharacterAudioFactory::GetFootstepSounds(SurfaceType surface) {
    switch (surface) {
    case SurfaceType::Grass: return FootstepGrass();
    case SurfaceType::Wood: return FootstepWood();
    case SurfaceType::Metal: return FootstepMetal();
    // Concrete has no case of its own and comes here, as does any value added to the enum without
    // a case above.
    default: return FootstepConcrete();
    }
}

} // namespace RiridAzaDuvu::Character::Audio
