#include "game/bubblegum/shop/RoomAhead.h"

#include "engine/base/Clock.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/goods/SavedUp.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(RoomAhead) {
    NEEDED(card, storage, island, price, saved)
    OPERATIONS(ShowForAWhile)
}

void RoomAhead::onFirstFrame() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    player->onItemAdded.add(this, &RoomAhead::Refresh);
    player->onItemRemoved.add(this, &RoomAhead::Refresh);
    player->OnBubbleStorageChanged.add(this, &RoomAhead::Refresh);
    player->onBubbleCountChanged.add(this, [this](int64_t bubbles) {
        if (bubbles) _chewedAt = gameClock.time;
    });
    Refresh();
}

static Ref<SceneObject> onScreen; // one of them, that he was shown

void RoomAhead::ShowForAWhile() {
    constexpr float toBeSeen = 4.5f; // seconds
    const Ref<SceneObject> shown = onScreen = &object();
    _showing.kill();
    shown->setActive(true);
    shown->setLocalScale(vec3(0));
    _showing = sequence()
                   .append(scaleTo(shown, 1, 0.4f).ease(Ease::OutBack))
                   .interval(toBeSeen)
                   .append(scaleTo(shown, 0, 0.3f).ease(Ease::InBack))
                   .onComplete([shown] { shown->setActive(false); });
}

// One thing calls at a time, and no bubbles fly across it.
void RoomAhead::onFrame() {
    constexpr float calm = 0.25f;  // seconds
    constexpr double flight = 1.5; // seconds, of a bubble
    const bool isBusy =
        Tutorial_Arrow_Manager::IsPointing() || gameClock.time < _chewedAt + flight || (onScreen && onScreen->active());
    const bool standsBack = isBusy && !_showing.active();
    _seen = moveTowards(_seen, standsBack ? 0 : 1, gameClock.deltaTime / calm);
    card->setLocalScale(vec3(_seen));
    if (_showing.active() && card->activeSelf()) UINotificationText::Postpone(); // or it would lie over the card
}

void RoomAhead::Refresh() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const Ref<Chewing::BubbleStorageSO> next = NextSteps::LargerStorage(), goal = NextSteps::StorageForNextIsland();
    card->setActive(bool(next));
    if (!next) return;
    storage->setSprite(next->IconSprite());
    price->setText(GetPriceText(next->Price()));
    saved->ShowPart(player->SavedFor(next->Price()));
    island->object().setActive(bool(goal));
    if (goal) ShowIsland(*goal, goal == next);
}

void RoomAhead::ShowIsland(const Chewing::BubbleStorageSO& goal, bool isReached) {
    constexpr float faint = 0.45f, small = 0.72f;
    island->setSprite(goal.Reaches()->IconSprite());
    island->setColor(Color(1, 1, 1, isReached ? 1 : faint));
    island->object().setLocalScale(vec3(isReached ? 1 : small));
}

} // namespace Game::Pelodrin::Shop
