// How digging and flying sound where the digger has no sounds of his own.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

namespace DiggerMode {

struct GroundFootstepAudio {
    RECORD(GroundFootstepAudio)
    std::string groundLayerName;
    std::vector<Ref<AudioConfig>> footstepSounds;
};

class DiggerAudioFactory : public AssetSingleton<DiggerAudioFactory> {
    ASSET(DiggerAudioFactory, Asset)
public:
    // They go before those that the world has for the layer. None without an entry of exactly this name.
    static const std::vector<Ref<AudioConfig>>& GetFootstepSounds(const std::string& layerName);
    static Ref<AudioConfig> LandSound() { return all().landSound; }
    static Ref<AudioConfig> DigSound() { return all().digSound; }
    static Ref<AudioConfig> GroundBreakSound() { return all().groundBreakSound; }
    static Ref<AudioConfig> WindFallSound() { return all().windFallSound; }
    static Ref<AudioConfig> StartFlySound() { return all().startFlySound; }
    static Ref<AudioConfig> FlySound() { return all().flySound; }
    static Ref<AudioConfig> EnergyDepletedSound() { return all().energyDepletedSound; }

    // Given, and not called by the game yet
    static Ref<AudioConfig> JumpSound() { return all().jumpSound; }

private:
    static DiggerAudioFactory& all() { return only<DiggerAudioFactory>(); }

    std::vector<GroundFootstepAudio> groundFootstepAudios;
    Ref<AudioConfig> jumpSound, landSound;
    Ref<AudioConfig> digSound, groundBreakSound; // the pickaxe swings; what it loosened tumbles
    Ref<AudioConfig> windFallSound, flySound, energyDepletedSound, startFlySound;
};

} // namespace DiggerMode
