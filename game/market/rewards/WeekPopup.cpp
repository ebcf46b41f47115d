/*
 * Puts the days of the current week on the cards and turns a tap on a card into a claim. The week
 * is fetched once in Initialize and kept in _week; after a claim ForceUpdate only draws the same
 * days again. Claim refers to cards and days by the same place, so both lists must stay in step.
 */
#include "game/market/rewards/WeekPopup.h"

#include "engine/input/Input.h"
#include "engine/services/Services.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/rewards/RewardCard.h"

DESCRIBE(WeekPopup) {
    FIELDS(_items)
    OPERATIONS(Initialize, ForceUpdate)
}

void WeekPopup::onCreate() {
    RewardPopup::onCreate();
    // A handler remembers the place and not the day, so Initialize can be called again without new
    // handlers.
    for (int place = 0; place < int(_items.size()); place++)
        _items[size_t(place)]->Clicked.add(this, [this, place] { Claim(place); });
    Initialize();
}

void WeekPopup::Initialize() {
    _week = Table().GetCurrentWeekConfigs(Table().Calendar().DailyRewardIndex().value());
    for (size_t i = 0; i < _items.size(); i++) {
        // Claim looks up _week by place, so a card beyond the week has to be off.
        _items[i]->object().setActive(i < _week.size());
        if (i < _week.size()) _items[i]->Init(_week[i]);
    }
}
void WeekPopup::ForceUpdate() {
    for (size_t i = 0; i < std::min(_items.size(), _week.size()); i++) _items[i]->UpdateDisplay();
}
void WeekPopup::onFrame() {
    if (!services().debugPanel.allowed || !Input::wentDown(Key::T)) return;
    WeekCalendar& calendar = Table().Calendar();
    // Moves the last date back by at least one day, even when nothing was claimed.
    calendar.AddFakeDay(calendar.DailyRewardIndex().value() + 1);
    ForceUpdate();
}

void WeekPopup::Claim(int place) {
    const Ref<WeekDay> day = _week[size_t(place)];
    if (day->IsClaimed()) return;
    if (!day->IsReadyToClaim()) {
        // Once today's reward is taken no day is ready: no card beckons, and only the message
        // comes.
        for (size_t i = 0; i < _week.size(); i++) // today's reward still waits
            if (_week[i]->IsReadyToClaim()) _items[i]->Beckon();
        return UINotificationText::Push(GameConstants::ComeBackTomorrow);
    }
    // The reward wasn't given and the day is still ready, so nothing is shown or told.
    if (!day->Claim()) return;
    ShowClaimed(*day, *_items[size_t(place)]);
    Table().Calendar().TellClaimed(day);
    ForceUpdate();
    if (day->Pet) CloseAndShow(day->Pet);
}
