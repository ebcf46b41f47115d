#include "game/market/rewards/WeekPopup.h"

#include "engine/base/Format.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"

DESCRIBE(WeekPopup) { FIELDS(_items) }

void WeekPopup::onCreate() {
    RewardPopup::onCreate();
    for (int day = 0; day < int(_items.size()); day++)
        _items[size_t(day)]->Clicked.add(this, [this, day] { Claim(day); });
    UpdateGUI();
}

void WeekPopup::UpdateGUI() {
    WeekCalendar& calendar = Calendar();
    for (int day = 0; day < int(_items.size()); day++) {
        RewardCard& card = *_items[size_t(day)];
        Ref<Reward> reward = calendar.Day(day);
        card.object().setActive(bool(reward));
        if (!reward) continue;
        if (calendar.IsClaimed(day))
            card.Show(*reward, format("Day {0}", day + 1), RewardState::Claimed);
        else if (!calendar.IsToday(day))
            card.Show(*reward, format("Day {0}", day + 1), RewardState::Waiting);
        else if (calendar.IsReadyToClaim())
            card.Show(*reward, "Today", RewardState::Ready);
        else
            card.Show(*reward, "Next Day", RewardState::Waiting);
    }
}

void WeekPopup::Claim(int day) {
    WeekCalendar& calendar = Calendar();
    if (calendar.IsClaimed(day)) return;
    if (!calendar.IsToday(day) || !calendar.IsReadyToClaim())
        return UINotificationText::Push(GameConstants::ComeBackTomorrow);
    Ref<Reward> reward = calendar.Day(day);
    if (!calendar.ClaimToday()) return;
    UpdateGUI();
    OnClaimed(*reward);
    if (reward->Pet) CloseAndShow(reward->Pet);
}
