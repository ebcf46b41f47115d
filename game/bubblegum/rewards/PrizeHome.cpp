/*
 * Shows a prize arriving at its place. Await fades the home in if something in the prize belongs
 * here and hides it if not; Take then waits for the flight, counts up and fades it out. Both use
 * the one _tween, so each kills what was running before it starts its own.
 */
#include "game/bubblegum/rewards/PrizeHome.h"

#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "game/bubblegum/player/Counters.h"

namespace Game::Pelodrin::DailyReward {

DESCRIBE(PrizeHome) {
    NEEDED(home)
    FIELDS(itemSO, countText, onTaken, flight)
}

bool PrizeHome::IsHomeOf(const Ref<Items::ItemSO>& item) const {
    return itemSO ? item == itemSO : bool(refCast<Pets::PetSO>(item));
}

void PrizeHome::Await(const Items::ItemAmounts& prize) {
    _tween.kill();
    bool comes = false;
    for (auto& [item, amount] : prize) comes |= IsHomeOf(item);
    home->object().setActive(comes);
    if (!comes) return;
    // Take counts on from this number and doesn't ask the inventory again, which has the prize by
    // then.
    if (itemSO) ShowCount(float(PlayerData::PlayerDataManager::Instance()->GetItemCount(*itemSO)));
    home->setAlpha(0);
    _tween = tween(fadeTo(home, 1, 0.3f)).endWith(this);
}

bool PrizeHome::Take(const Ref<Items::ItemSO>& item, int64_t amount) {
    if (!IsHomeOf(item)) return false;
    onTaken(item, amount);
    constexpr float counts = 0.5f, stays = 0.6f, goes = 0.3f; // seconds
    _tween.kill(true);
    _tween = sequence().interval(flight);
    // With 120 shown and 30 taken, it runs from 120 to 150 in half a second, and the punch joined
    // below lasts just as long.
    _tween.append(numberTo(this, _count, _count + float(amount), counts, [this](float count) { ShowCount(count); }));
    _tween.join(punchScale(&home->object(), vec3(0.12f), counts, 4));
    _tween.interval(stays).append(fadeTo(home, 0, goes));
    _tween.onComplete([this] { home->object().setActive(false); }).endWith(this);
    return true;
}

void PrizeHome::ShowCount(float count) {
    _count = count;
    // The tween passes through fractions: 120.6 is written as 121.
    if (countText) countText->setText(PlayerData::Counter::NumberText(std::lround(count)));
}

} // namespace Game::Pelodrin::DailyReward
