#include "game/bubblegum/player/Counters.h"

#include "engine/ui/UiTweens.h"
#include "game/toolkit/extensions/Numbers.h"

using namespace Jorrin::JorrinFramework::ExtensionMethods;

namespace Game::Pelodrin::PlayerData {

DESCRIBE(Counter) {
    NEEDED(countText, icon, container)
    FIELDS(popDuration, popScale, popEase, highlightColor)
}
DESCRIBE(BubbleCountUIUpdater) {
    NEEDED(bubbleMaxCountText, infinityVisual)
    OPERATIONS(UpdateBubbleCountDisplay, PlayBubbleCountAnimation)
}
DESCRIBE(ItemCounter) { NEEDED(itemSO) }
DESCRIBE(CoinCountUIUpdater) { OPERATIONS(UpdateCoinDisplay, PlayCoinCountAnimation) }
DESCRIBE(GemCountUIUpdater) { OPERATIONS(UpdateGemDisplay, PlayGemCountAnimation) }

void Counter::onCreate() {
    _originalTextColor = countText->color();
    _originalIconColor = icon->color();
    _originalScale = container->localScale();
}

void Counter::onFirstFrame() {
    _playerDataManager = PlayerDataManager::Instance();
    if (!_playerDataManager) logError("PlayerDataManager not found!");
}

void Counter::onDisable() {
    _animationSequence.kill();
    container->setLocalScale(_originalScale);
}

std::string Counter::NumberText(int64_t count) {
    return count > 100'000 ? ToShorthand(count, 1) : SeparateNumberWithComma(count);
}

void Counter::Pop() {
    _animationSequence.kill();
    const float d = popDuration;
    _animationSequence = sequence()
                             .append(scaleTo(container, _originalScale * popScale, d / 2).ease(popEase))
                             .append(scaleTo(container, _originalScale, d / 2))
                             .join(colorTo(countText, highlightColor, 0.3f * d))
                             .insert(d, colorTo(countText, _originalTextColor, 0.7f * d))
                             .insert(d, colorTo(icon, highlightColor, 0.3f * d))
                             .insert(1.3f * d, colorTo(icon, _originalIconColor, 0.7f * d));
}

void BubbleCountUIUpdater::onFirstFrame() {
    Counter::onFirstFrame();
    if (!_playerDataManager) return;
    auto show = [this] { UpdateBubbleCountDisplay(_playerDataManager->CurrentBubbleCount()); };
    _playerDataManager->OnBubbleStorageChanged.add(this, show);
    show();
}

void BubbleCountUIUpdater::UpdateBubbleCountDisplay(int64_t bubbleCount) {
    Show(bubbleCount);
    if (!_playerDataManager || !_playerDataManager->CurrentBubbleStorage()) return;
    int most = _playerDataManager->MaxBubbleStorage();
    bool unlimited = most == BubbleStorageSO::unlimited;
    infinityVisual->setActive(unlimited);
    bubbleMaxCountText->object().setActive(!unlimited);
    bubbleMaxCountText->setText("/" + (most < 100'000 ? NumberText(most) : ToShorthand(most, 1)));
}

void ItemCounter::onFirstFrame() {
    Counter::onFirstFrame();
    UpdateDisplay(itemSO->ID());
}

void ItemCounter::UpdateDisplay(const std::string& itemID) {
    if (!_playerDataManager || itemID != itemSO->ID()) return;
    Show(_playerDataManager->GetItemCount(*itemSO));
    Pop();
}

} // namespace Game::Pelodrin::PlayerData
