// Who falls too deep doesn't survive it.
#pragma once
#include "game/character/base/CharacterComponent.h"
#include "game/core/audio/AudioConfig.h"

class AudioScript;

class CharacterFallDetector : public CharacterComponent {
    COMPONENT(CharacterFallDetector, CharacterComponent)
    void onCreate() override;
    void onFrame() override;
    void onDestroy() override { StopSound(); }
    void FallThrough();
    void StopSound();

    float _threshold = 10;             // metres below where it last stood
    std::vector<Ref<AudioConfig>> sfx; // one of them, while it falls through the ground

    Ref<AudioScript> _asFall;
    float _groundY = 0;
};
