// A place where bubbles become coins: all of them when the player comes in, and those that he chews while he stays.
#pragma once
#include "engine/physics/Collider.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Selling {

class BubbleSellingGameLogic : public Component, public TriggerListener {
    COMPONENT(BubbleSellingGameLogic, Component)
public:
    static bool IsPlayerAtAny() { return _visited && _visited->_isPlayerInSellingArea; }
    static bool WasPlayerAtAny() { return bool(_visited); }                             // since he came to the islands
    static int CoinsPerBubble() { return _visited ? _visited->coinsPerBubble : 1; }     // where he has sold last
    Ref<SceneObject> Goal() const { return goal ? goal : Ref<SceneObject>(&object()); } // for arrows that lead here

private:
    void onFirstFrame() override;
    void onDisable() override { _isPlayerInSellingArea = false; } // nobody tells of who leaves meanwhile
    void onTriggerEnter(Ref<Collider> other) override { onTriggerStay(other); }
    void onTriggerStay(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void SellBubbles();

    Ref<SceneObject> goal; // none: this
    Ref<Items::ItemSO> coinSO;
    int coinsPerBubble = 1;
    float sellingDelay = 0.5f;                                 // seconds from one sale to the next
    SceneEventWith<int64_t> onBubblesSold;                     // how many
    SceneEventWith<Ref<Items::ItemSO>, int64_t> onCoinsEarned; // the coin, and how many

    inline static Ref<BubbleSellingGameLogic> _visited; // the last one
    bool _isPlayerInSellingArea = false;
    double _nextSellTime = 0; // of the game
    Ref<PlayerData::PlayerDataManager> _playerDataManager;
};

} // namespace Game::Pelodrin::Selling
