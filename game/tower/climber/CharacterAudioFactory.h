// How the grounds of the towers sound below one's soles, and what all climbers share.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

namespace RiridAzaDuvu::Character::Audio {

// A new ground needs more than a name here: a list in the factory, a case in GetFootstepSounds,
// and words in surfaceCalled if tags and materials are to lead to it.
ENUM(SurfaceType, Concrete, Grass, Wood, Metal)

class CharacterAudioFactory : public AssetSingleton<CharacterAudioFactory> {
    ASSET(CharacterAudioFactory, Asset)
public:
    // Hands out the factory's own list, not a copy, so a caller mustn't keep the reference longer
    // than the asset lives.
    static const std::vector<Ref<AudioConfig>>& GetFootstepSounds(SurfaceType surface);
    static const std::vector<Ref<AudioConfig>>& FootstepConcrete() {
        return only<CharacterAudioFactory>()._footstepConcrete;
    }
    static const std::vector<Ref<AudioConfig>>& FootstepGrass() { return only<CharacterAudioFactory>()._footstepGrass; }
    static const std::vector<Ref<AudioConfig>>& FootstepWood() { return only<CharacterAudioFactory>()._footstepWood; }
    static const std::vector<Ref<AudioConfig>>& FootstepMetal() { return only<CharacterAudioFactory>()._footstepMetal; }
    static Ref<AudioConfig> WindFallSound() { return only<CharacterAudioFactory>()._windFallSound; }
    static Ref<AudioConfig> JumpSound() { return only<CharacterAudioFactory>()._jumpSound; }
    static Ref<AudioConfig> LandSound() { return only<CharacterAudioFactory>()._landSound; }
    static Ref<AudioConfig> ClimbJumpSound() { return only<CharacterAudioFactory>()._climbJumpSound; }

    // Given, and not called by the game yet
    static const std::vector<Ref<AudioConfig>>& ClimbLadderSounds() {
        return only<CharacterAudioFactory>()._climbLadderSounds;
    }
    static const std::vector<Ref<AudioConfig>>& ClimbRopeSounds() {
        return only<CharacterAudioFactory>()._climbRopeSounds;
    }

private:
    // A list may stay empty: CharacterAudioController then takes the footsteps of its base class
    // for that ground.
    std::vector<Ref<AudioConfig>> _footstepConcrete, _footstepGrass, _footstepWood, _footstepMetal;
    Ref<AudioConfig> _windFallSound, _jumpSound, _landSound, _climbJumpSound;
    std::vector<Ref<AudioConfig>> _climbLadderSounds, _climbRopeSounds;
};

// What something is made of, with all below it.
class SurfaceTypeComponent : public Component {
    COMPONENT(SurfaceTypeComponent, Component)
public:
    // Inside this class the plain name SurfaceType means this method, so the enum has to be
    // written with Audio:: in front.
    Audio::SurfaceType SurfaceType() const { return _surfaceType; }

    // Given, and not called by the game yet
    void SetSurfaceType(Audio::SurfaceType type) { _surfaceType = type; }

private:
    // Counts even if nobody has set it. The detector asks this component before tag and material,
    // so one left as it is makes a ground tagged "grass" sound like concrete.
    Audio::SurfaceType _surfaceType = Audio::SurfaceType::Concrete;
};

} // namespace RiridAzaDuvu::Character::Audio
