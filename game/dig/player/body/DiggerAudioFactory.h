// How digging and flying sound, whatever the layer.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

namespace DiggerMode {

class DiggerAudioFactory : public AssetSingleton<DiggerAudioFactory> {
    ASSET(DiggerAudioFactory, Asset)
public:
    static Ref<AudioConfig> DigSound() { return all().digSound; }
    static Ref<AudioConfig> GroundBreakSound() { return all().groundBreakSound; }
    static Ref<AudioConfig> WindFallSound() { return all().windFallSound; }
    static Ref<AudioConfig> StartFlySound() { return all().startFlySound; }
    static Ref<AudioConfig> FlySound() { return all().flySound; }
    static Ref<AudioConfig> EnergyDepletedSound() { return all().energyDepletedSound; }

private:
    static DiggerAudioFactory& all() { return only<DiggerAudioFactory>(); }

    Ref<AudioConfig> digSound, groundBreakSound; // the pickaxe swings; what it loosened tumbles
    Ref<AudioConfig> windFallSound, startFlySound, flySound, energyDepletedSound;
};

} // namespace DiggerMode
