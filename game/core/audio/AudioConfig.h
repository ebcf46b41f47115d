// How a sound is to be played. One that only a single place needs is written there:
//
//   sfxOpen: { clip: sounds/window_open }
#pragma once
#include "engine/scene/Asset.h"

class AudioClip;

ENUM(AudioType, Sound, Music) // which of the player's two volumes it obeys
ENUM(AudioGroupType, None, Master, BGM, SfxUI, SfxGameplay, Voice, Ambience)

class AudioConfig : public Asset {
    ASSET(AudioConfig, Asset)
public:
    const std::shared_ptr<AudioClip>& clip() const { return _clip; }
    AudioType audioType() const { return _type; }
    bool is3D() const { return _is3D; }
    vec2 distance() const { return _distance; }
    float volumeScale() const { return _volumeScale; }
    AudioGroupType Group() const { return _group; }
    void Construct(std::shared_ptr<AudioClip> clip) { _clip = std::move(clip); }

private:
    std::shared_ptr<AudioClip> _clip;
    AudioType _type = AudioType::Sound;
    bool _is3D = false;    // heard from its place in the world
    vec2 _distance{1, 10}; // metres: full volume up to the first, none from the second on
    float _volumeScale = 1;
    AudioGroupType _group = AudioGroupType::None;
};
