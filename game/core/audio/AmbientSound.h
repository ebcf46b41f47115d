// What a place sounds like, for as long as its object is there: a sound that goes on, or one that comes now and then.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"

class AudioScript;

class AmbientSound : public Component {
    COMPONENT(AmbientSound, Component)
    void onFirstFrame() override;
    void onDestroy() override;
    void PlayLater();

    Ref<AudioConfig> _sound;
    vec2 _pause{0}; // seconds from one to the next, least and most; 0: it goes on without end
    Ref<AudioScript> _playing;
};
