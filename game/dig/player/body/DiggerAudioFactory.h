// How digging, walking and flying sound down in the ground.
#pragma once
#include "engine/terrain/TerrainGround.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

namespace DiggerMode {

struct GroundAudio {
    RECORD(GroundAudio)
    GroundKind ground = GroundKind::Topsoil;
    std::vector<Ref<AudioConfig>> footstepSounds;
    Ref<AudioConfig> strikeSound; // a pickaxe goes into it
};

class DiggerAudioFactory : public AssetSingleton<DiggerAudioFactory> {
    ASSET(DiggerAudioFactory, Asset)
public:
    // None where content names none.
    static const std::vector<Ref<AudioConfig>>& FootstepSounds(GroundKind ground) { return of(ground).footstepSounds; }
    static Ref<AudioConfig> StrikeSound(GroundKind ground) { return of(ground).strikeSound; }

    static Ref<AudioConfig> DigSound() { return all().digSound; }
    static Ref<AudioConfig> GroundBreakSound() { return all().groundBreakSound; }
    static Ref<AudioConfig> WindFallSound() { return all().windFallSound; }
    static Ref<AudioConfig> StartFlySound() { return all().startFlySound; }
    static Ref<AudioConfig> FlySound() { return all().flySound; }
    static Ref<AudioConfig> EnergyDepletedSound() { return all().energyDepletedSound; }

private:
    static DiggerAudioFactory& all() { return only<DiggerAudioFactory>(); }
    static const GroundAudio& of(GroundKind ground);

    std::vector<GroundAudio> groundAudios;
    Ref<AudioConfig> digSound, groundBreakSound; // the pickaxe swings; what it loosened tumbles
    Ref<AudioConfig> windFallSound, startFlySound, flySound, energyDepletedSound;
};

} // namespace DiggerMode
