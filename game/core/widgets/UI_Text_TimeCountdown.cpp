/*
 * Counts a time down and writes it into a text, in hours, minutes and seconds or without the
 * hours. Construct() sets the time and switches text and component on, or off when nothing is
 * left.
 */
#include "game/core/widgets/UI_Text_TimeCountdown.h"

#include "engine/base/Format.h"

DESCRIBE(UI_Text_TimeCountdown) {
    FIELDS(_unscaledTime, _timeRemain)
    OPERATIONS(Construct, SetEnabled)
}
DESCRIBE(UI_Text_TimeCountdownHMS) { FIELDS(_textFormat) }
DESCRIBE(UI_Text_TimeCountdownMS) { FIELDS(_textFormat) }

void UI_Text_TimeCountdown::Construct(float timeLeft) {
    _timeRemain = timeLeft;
    UpdateTimeDisplay(timeLeft);
    SetEnabled(timeLeft > 0);
}

void UI_Text_TimeCountdown::SetEnabled(bool enabled) {
    if (text()) text()->setEnabled(enabled);
    setEnabled(enabled);
}

void UI_Text_TimeCountdown::Tick() {
    _timeRemain -= _unscaledTime ? gameClock.unscaledDeltaTime : gameClock.deltaTime;
    if (_timeRemain <= 0) {
        // Exactly 0, as the display with hours tests for that value.
        _timeRemain = 0;
        SetEnabled(false);
        UpdateTimeDisplay(0);
        EventTimeUp();
    }
    // Reads the time again, so if a listener has just begun a new countdown, the new time is
    // shown.
    UpdateTimeDisplay(_timeRemain);
}

void UI_Text_TimeCountdownHMS::UpdateTimeDisplay(float time) {
    if (!text()) return;
    if (time == 0) return text()->setText(format(s_format, 0, 0, 0));
    // Adds a second before rounding down, so 59.5 shows 00:01:00 in the usual format; 0 has to be
    // handled above or it would show one second.
    int64_t seconds = int64_t(std::floor(time + 1));
    text()->setText(
        format(_textFormat.empty() ? s_format : _textFormat, seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void UI_Text_TimeCountdownMS::UpdateTimeDisplay(float time) {
    // Rounds up, so 0 appears only when the time is over.
    int64_t seconds = int64_t(std::ceil(time));
    if (text()) text()->setText(format(_textFormat.empty() ? s_format : _textFormat, seconds / 60, seconds % 60));
}
