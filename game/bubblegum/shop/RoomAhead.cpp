/*
 * Drives a card that shows the next larger storage, the saved part of its price and the island
 * ahead. Refresh decides what the card holds and whether it is active, and runs at the start and
 * whenever items or the storage in use change. Separately, onFrame shrinks the card while
 * something else wants attention and lets it grow back. The two don't disturb each other, because
 * one switches the card and the other only scales it.
 */
#include "game/bubblegum/shop/RoomAhead.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"
#include "game/market/goods/SavedUp.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(RoomAhead) { NEEDED(card, storage, island, price, saved) }

void RoomAhead::onFirstFrame() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    player->onItemAdded.add(this, &RoomAhead::Refresh);
    player->onItemRemoved.add(this, &RoomAhead::Refresh);
    player->OnBubbleStorageChanged.add(this, &RoomAhead::Refresh);
    // A count that falls to zero doesn't start the wait; any other change restarts it.
    player->onBubbleCountChanged.add(this, [this](int64_t bubbles) {
        if (bubbles) _chewedAt = gameClock.time;
    });
    Refresh();
}

// One thing calls at a time, and no bubbles fly across it.
void RoomAhead::onFrame() {
    constexpr float calm = 0.25f;  // seconds
    constexpr double flight = 1.5; // seconds, of a bubble
    const bool isBusy = Tutorial_Arrow_Manager::IsPointing() || HandHint::IsAnyPointing() || Moment::isOn() ||
                        gameClock.time < _chewedAt + flight;
    // A full change of size takes 0.25 seconds, and one that is interrupted turns round from the
    // size it has reached.
    _seen = moveTowards(_seen, isBusy ? 0 : 1, gameClock.deltaTime / calm);
    card->setLocalScale(vec3(_seen));
}

void RoomAhead::Refresh() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const Ref<Chewing::BubbleStorageSO> next = NextSteps::LargerStorage(), goal = NextSteps::StorageForNextIsland();
    // Without a larger storage the part is 0, which also switches the card off below, before the
    // return that guards the uses of next.
    const double part = next ? player->SavedFor(next->Price()) : 0;
    card->setActive(part > 0 && !NextSteps::Storage() && !NextSteps::Gum()); // or it would mean something else
    if (!next) return;
    storage->setSprite(next->IconSprite());
    price->setText(GetPriceText(next->Price()));
    saved->ShowPart(part);
    island->object().setActive(bool(goal));
    // The island is bright when the very next storage is the one that leads to it. If a further
    // one is needed, it stays faint and small.
    if (goal) ShowIsland(*goal, goal == next);
}

void RoomAhead::ShowIsland(const Chewing::BubbleStorageSO& goal, bool isReached) {
    constexpr float faint = 0.45f, small = 0.72f;
    island->setSprite(goal.Reaches()->IconSprite());
    island->setColor(Color(1, 1, 1, isReached ? 1 : faint));
    island->object().setLocalScale(vec3(isReached ? 1 : small));
}

} // namespace Game::Pelodrin::Shop
