// The numbers at the top of the screen: bubbles, coins and gems. They hop when they change.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::PlayerData {

class Counter : public Component {
    COMPONENT(Counter, Component)
public:
    static std::string NumberText(int64_t count); // "1,234", and "250K" from 100,000 on

protected:
    void onCreate() override;
    void onFirstFrame() override; // classes that override these call them first
    void onDisable() override;
    void Show(int64_t count) { countText->setText(NumberText(count)); }
    void Pop();

    Ref<PlayerDataManager> _playerDataManager;
    Ref<Text> countText;
    Ref<Image> icon;
    Ref<SceneObject> container; // hops

private:
    float popDuration = 0.3f, popScale = 1.2f;
    Ease popEase = Ease::OutBack;
    Color highlightColor{1, 0.92156863f, 0.015686275f};

    Color _originalTextColor, _originalIconColor;
    vec3 _originalScale{1};
    Tween _animationSequence;
};

class BubbleCountUIUpdater : public Counter {
    COMPONENT(BubbleCountUIUpdater, Counter)
public:
    void UpdateBubbleCountDisplay(int64_t bubbleCount);
    void PlayBubbleCountAnimation() { Pop(); }

private:
    void onFirstFrame() override;

    Ref<Text> bubbleMaxCountText;
    Ref<Slider> fullness;            // of the storage; or none
    Ref<SceneObject> infinityVisual; // in its place where there is no limit
};

// How many of one item the player has.
class ItemCounter : public Counter {
    COMPONENT(ItemCounter, Counter)
protected:
    void UpdateDisplay(const std::string& itemID);
    Ref<ItemSO> itemSO;

private:
    void onCreate() override;
    void onFirstFrame() override;
};

class CoinCountUIUpdater : public ItemCounter {
    COMPONENT(CoinCountUIUpdater, ItemCounter)
public:
    // Given, and not called by the game yet
    void UpdateCoinDisplay(std::string itemID) { UpdateDisplay(itemID); }
    void PlayCoinCountAnimation() { Pop(); }
};

class GemCountUIUpdater : public ItemCounter {
    COMPONENT(GemCountUIUpdater, ItemCounter)
public:
    // Given, and not called by the game yet
    void UpdateGemDisplay(std::string gemItemID) { UpdateDisplay(gemItemID); }
    void PlayGemCountAnimation() { Pop(); }
};

} // namespace Game::Pelodrin::PlayerData
