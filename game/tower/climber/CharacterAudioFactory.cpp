#include "game/tower/climber/CharacterAudioFactory.h"

namespace RiridAzaDuvu::Character::Audio {

DESCRIBE(CharacterAudioFactory) { FIELDS(_footstepConcrete, _footstepGrass, _footstepWood, _footstepMetal) }
DESCRIBE(SurfaceTypeComponent) { FIELDS(_surfaceType) }

const std::vector<Ref<AudioConfig>>& CharacterAudioFactory::GetFootstepSounds(SurfaceType surface) {
    const CharacterAudioFactory& all = only<CharacterAudioFactory>();
    switch (surface) {
    case SurfaceType::Grass: return all._footstepGrass;
    case SurfaceType::Wood: return all._footstepWood;
    case SurfaceType::Metal: return all._footstepMetal;
    default: return all._footstepConcrete;
    }
}

} // namespace RiridAzaDuvu::Character::Audio
