// How the grounds of the towers sound below one's soles.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

namespace RiridAzaDuvu::Character::Audio {

ENUM(SurfaceType, Concrete, Grass, Wood, Metal)

class CharacterAudioFactory : public AssetSingleton<CharacterAudioFactory> {
    ASSET(CharacterAudioFactory, Asset)
public:
    static const std::vector<Ref<AudioConfig>>& GetFootstepSounds(SurfaceType surface);
    static const std::vector<Ref<AudioConfig>>& FootstepConcrete() {
        return only<CharacterAudioFactory>()._footstepConcrete;
    }
    static const std::vector<Ref<AudioConfig>>& FootstepGrass() { return only<CharacterAudioFactory>()._footstepGrass; }
    static const std::vector<Ref<AudioConfig>>& FootstepWood() { return only<CharacterAudioFactory>()._footstepWood; }
    static const std::vector<Ref<AudioConfig>>& FootstepMetal() { return only<CharacterAudioFactory>()._footstepMetal; }

private:
    std::vector<Ref<AudioConfig>> _footstepConcrete, _footstepGrass, _footstepWood, _footstepMetal;
};

// What something is made of, with all below it.
class SurfaceTypeComponent : public Component {
    COMPONENT(SurfaceTypeComponent, Component)
public:
    SurfaceType surfaceType() const { return _surfaceType; }
    void SetSurfaceType(SurfaceType type) { _surfaceType = type; }

private:
    SurfaceType _surfaceType = SurfaceType::Concrete;
};

} // namespace RiridAzaDuvu::Character::Audio
