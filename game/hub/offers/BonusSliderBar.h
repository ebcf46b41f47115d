// A pointer that runs to and fro over factors: whoever stops it gets the one below it.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioConfig.h"

class AudioScript;
class Text;

class BonusSliderBar : public Component {
    COMPONENT(BonusSliderBar, Component)
public:
    float GetCurrentMultiple() const;
    void Stop();
    Event<float> eventMultipleChanged; // at every step of the pointer

private:
    void onFirstFrame() override;
    void onDestroy() override { Stop(); }
    int GetSplitIndex() const;

    Ref<SceneObject> _pointer;
    float _spinRange = 0;    // units from one end to the other; the pointer's middle is at x = 0
    float _spinDuration = 0; // seconds for one way
    Ease _spinEase = Ease::Linear;
    std::vector<Ref<Text>> _txtMultiples;
    std::vector<float> _splitMultiple, _splitSize; // factor and width of each segment, from the left
    Ref<AudioConfig> _sfxSpin;
    Tween _tweenSpin;
    Ref<AudioScript> _asSpin;
};
