/*
 * Watches each frame whether the player stands near and has a first good to buy, and starts or
 * stops the arrows when that answer changes. Once he has arrived, _isKnown keeps them off.
 */
#include "game/market/goods/FirstPurchase.h"

#include "engine/scene/World.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(FirstPurchase) { NEEDED(_goods) }

void FirstPurchase::onFirstFrame() { _player = World::findByTag("Player"); }

bool FirstPurchase::IsDue() const {
    const auto& goods = _goods->Configs();
    // One owned good still counts as a beginner's state, two don't. Asking IsUnlocked() also
    // unlocks free goods, so these are counted.
    return std::ranges::count_if(goods, &Good::IsUnlocked) <= 1 &&
           std::ranges::any_of(goods, [](const Ref<Good>& good) {
               return good->Currency() == CurrencyType::Coin && good->CanAfford() && !good->IsUnlocked();
           });
}

bool FirstPurchase::IsPlayerNear() const { // on the market, where those stand who come up
    const vec3 way = _player->position() - object().position();
    return std::abs(way.y) < 2 && glm::length(way) < 5;
}

void FirstPurchase::onFrame() {
    const bool leads = !_isKnown && _player && IsPlayerNear() && IsDue();
    // Arrows are asked for only on a change, not anew in each frame.
    if (leads == std::exchange(_isLeading, leads)) return;
    const Ref<SceneObject> here = &object();
    if (leads)
        Tutorial_Arrow_Manager::PointTo(
            {.Start = _player, .End = here, .ReachedThreshold = 1.2f, .OnReached = [self = Ref<Self>(this)] {
                 self->_isKnown = true;
             }});
    else
        Tutorial_Arrow_Manager::StopLeadingTo(here);
}
