// Fills while the digger rests, and names the ground that is being dug. It is also the clock of that rest, and says so
// when somebody taps too soon.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"

namespace DiggerMode::Character::UI {

class DigProgressBar : public Component {
    COMPONENT(DigProgressBar, Component)
public:
    Event<> OnDigProgressComplete;

    void StartDigProgress(float duration, const std::string& layerName); // nothing while it fills
    void StopDigProgress();                                              // before its end, which nobody hears of
    void SetLayerName(const std::string& layerName);
    bool IsDigging() const { return isDigging; }
    float DigProgress() const; // 0 to 1

    // Given, and not called by the game yet
    void SetFadeInDuration(float seconds) { fadeInDuration = seconds; }
    void SetFadeOutDuration(float seconds) { fadeOutDuration = seconds; }

private:
    void onCreate() override;
    void onFrame() override;
    void Show();
    void Wobble();
    void Fade(float alpha, float duration);

    // Its own, and the first text below, when not given.
    Ref<Slider> progressSlider;
    Ref<CanvasGroup> canvasGroup;
    Ref<Text> percentageText, layerNameText;
    float fadeInDuration = 0.2f, fadeOutDuration = 0.3f; // seconds

    bool isDigging = false;
    float digDuration = 0, currentDigTime = 0; // seconds
    std::string restingText = "Resting...";
    Tween fade, wobble;
};

} // namespace DiggerMode::Character::UI
