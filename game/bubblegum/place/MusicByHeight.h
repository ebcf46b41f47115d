// The place has one music, and from a height on another.
#pragma once
#include "game/toolkit/audio/AudioCue.h"

namespace Game::Pelodrin {

class MusicByHeight : public Component {
    COMPONENT(MusicByHeight, Component)
    void onFrame() override;

    Ref<SceneObject> player;
    float height = 0; // metres
    Ref<Jorrin::JorrinFramework::Audio::AudioCue> below, above, _playing;
};

} // namespace Game::Pelodrin
