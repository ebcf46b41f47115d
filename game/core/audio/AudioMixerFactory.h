// Where each group goes in the mixer.
#pragma once
#include "engine/audio/AudioSource.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

class AudioMixerFactory : public AssetSingleton<AudioMixerFactory> {
    ASSET(AudioMixerFactory, Asset)
public:
    struct GroupMapping {
        RECORD(GroupMapping)
        AudioGroupType type = AudioGroupType::None;
        AudioGroup group = AudioGroup::None;
    };
    static AudioGroup GetGroup(AudioGroupType type); // of several entries the first counts

private:
    std::vector<GroupMapping> _mappings;
};
