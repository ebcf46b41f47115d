// Where a prize of one kind flies to when it is taken: a bright copy of its wallet, or of the button behind which it
// lives, over the dark of the windows. It goes when all have arrived.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"
#include "game/bubblegum/items/ItemSO.h"

class CanvasGroup;
class Text;

namespace Game::Pelodrin::DailyReward {

class PrizeHome : public Component {
    COMPONENT(PrizeHome, Component)
public:
    // Waits for what is shown, if it is at home here.
    void Await(const Items::ItemAmounts& prize);
    // False for others. The player has it already; here it is counted when it arrives.
    bool Take(const Ref<Items::ItemSO>& item, int64_t amount);

private:
    bool IsHomeOf(const Ref<Items::ItemSO>& item) const;
    void ShowCount(float count);

    Ref<Items::ItemSO> itemSO; // none: pets
    Ref<CanvasGroup> home;
    Ref<Text> countText; // or none
    SceneEventWith<Ref<Items::ItemSO>, int64_t> onTaken;
    float flight = 1; // seconds until it is there
    float _count = 0; // shown
    Tween _tween;
};

} // namespace Game::Pelodrin::DailyReward
