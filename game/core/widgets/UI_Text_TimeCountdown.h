// Texts that count down to zero, then disappear.
// Given, and not called by the game yet
#pragma once
#include "game/core/widgets/UITextBase.h"

class UI_Text_TimeCountdown : public UITextBaseComponent {
    COMPONENT(UI_Text_TimeCountdown, UITextBaseComponent)
public:
    void Construct(float timeLeft); // seconds; begins to count
    void SetEnabled(bool enabled);
    float TimeRemain() const { return _timeRemain; }
    Event<> EventTimeUp;

protected:
    void Tick() override;
    virtual void UpdateTimeDisplay(float time) {}

private:
    bool _unscaledTime = true;
    float _timeRemain = 0;
};

// "01:01:02". Begins a second above, so that it never shows zero while time is left.
class UI_Text_TimeCountdownHMS : public UI_Text_TimeCountdown {
    COMPONENT(UI_Text_TimeCountdownHMS, UI_Text_TimeCountdown)
    static constexpr std::string_view s_format = "{0:00}:{1:00}:{2:00}";
    void UpdateTimeDisplay(float time) override;
    std::string _textFormat;
};

// "02:05"
class UI_Text_TimeCountdownMS : public UI_Text_TimeCountdown {
    COMPONENT(UI_Text_TimeCountdownMS, UI_Text_TimeCountdown)
    static constexpr std::string_view s_format = "{0:00}:{1:00}";
    void UpdateTimeDisplay(float time) override;
    std::string _textFormat;
};
