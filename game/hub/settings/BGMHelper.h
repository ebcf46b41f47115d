// The music: one track at a time.
#pragma once
#include "game/core/audio/AudioConfig.h"

namespace BGMHelper {
void PlayBGM(Ref<AudioConfig> config); // the track of the scene, to which FallbackBGM() comes back
// The track that plays already goes on as it is.
void Play(Ref<AudioConfig> config);
void Play(Ref<AudioConfig> config, vec3 position);
void Stop();
void StopTemporarily();
void Continue(); // with the last track, from its beginning
void BackToDefaultBGM();
void StopIf(Ref<AudioConfig> config);
void FallbackBGM();
void SetPitch(float pitch);
float Pitch();
} // namespace BGMHelper

// Plays its scene's music.
class BGMStarter : public Component {
    COMPONENT(BGMStarter, Component)
    void onFirstFrame() override { BGMHelper::PlayBGM(_bgm); }
    void onDestroy() override { BGMHelper::Stop(); }
    Ref<AudioConfig> _bgm;
};
