/*
 * Writes the bubble, coin and gem counts as text and plays a pop on them. The base class remembers
 * colours and scale at creation; a pop ends on them, and disabling puts them back. The bubble
 * counter redraws when the storage changes or when it is called with a count, while item counters
 * hear of all additions and removals and react to their own item's id.
 */
#include "game/bubblegum/player/Counters.h"

#include "engine/ui/UiTweens.h"
#include "game/toolkit/extensions/Numbers.h"

using namespace Jorrin::JorrinFramework::ExtensionMethods;

namespace Game::Pelodrin::PlayerData {

DESCRIBE(Counter) { FIELDS(popDuration, popScale, popEase, highlightColor) }
DESCRIBE(BubbleCountUIUpdater) {
    d.field<Ref<Text>>("bubbleCountText", &Self::countText, true);
    d.field<Ref<Image>>("bubbleIcon", &Self::icon, true);
    d.field<Ref<SceneObject>>("bubbleContainer", &Self::container, true);
    NEEDED(bubbleMaxCountText, infinityVisual)
    FIELDS(fullness)
    OPERATIONS(UpdateBubbleCountDisplay, PlayBubbleCountAnimation)
}
DESCRIBE(ItemCounter) {}
DESCRIBE(CoinCountUIUpdater) {
    d.field<Ref<ItemSO>>("coinSO", &Self::itemSO, true);
    d.field<Ref<Text>>("coinText", &Self::countText, true);
    d.field<Ref<Image>>("coinIcon", &Self::icon, true);
    d.field<Ref<SceneObject>>("coinContainer", &Self::container, true);
    OPERATIONS(UpdateCoinDisplay, PlayCoinCountAnimation)
}
DESCRIBE(GemCountUIUpdater) {
    d.field<Ref<ItemSO>>("gemSO", &Self::itemSO, true);
    d.field<Ref<Text>>("gemText", &Self::countText, true);
    d.field<Ref<Image>>("gemIcon", &Self::icon, true);
    d.field<Ref<SceneObject>>("gemContainer", &Self::container, true);
    OPERATIONS(UpdateGemDisplay, PlayGemCountAnimation)
}

void Counter::onCreate() {
    // Pop and onDisable return to these values, so they have to be read while no animation is
    // changing them.
    _originalTextColor = countText->color();
    _originalIconColor = icon->color();
    _originalScale = container->localScale();
}

void Counter::onFirstFrame() {
    _playerDataManager = PlayerDataManager::Instance();
    if (!_playerDataManager) logError("PlayerDataManager not found!");
}

void Counter::onDisable() {
    // Killed first, or the sequence could go on changing what the next lines put back.
    _animationSequence.kill();
    container->setLocalScale(_originalScale);
    countText->setColor(_originalTextColor);
    icon->setColor(_originalIconColor);
}

std::string Counter::NumberText(int64_t count) {
    // Exactly 100,000 is still written in full with separators; the shorthand begins above it.
    return count > 100'000 ? ToShorthand(count, 1) : SeparateNumberWithComma(count);
}

void Counter::Pop() {
    _animationSequence.kill();
    const float d = popDuration;
    // With d = 0.3 the scale takes 0.15 s up and 0.15 s back. From 0.3 s the text returns to its
    // colour in 0.21 s while the icon takes 0.09 s to the highlight; from 0.39 s the icon fades
    // back, so all ends at 0.6 s, twice popDuration. The targets are the remembered values, so a
    // pop that cuts another short doesn't drift.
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
    // Drawn once by hand, because a storage announced before the subscription went unheard.
    show();
}

void BubbleCountUIUpdater::UpdateBubbleCountDisplay(int64_t bubbleCount) {
    // Before there is a storage only the count is written; the bar and the limit stay as they are.
    if (!_playerDataManager || !_playerDataManager->CurrentBubbleStorage())
        return countText->setText(SeparateNumberWithComma(bubbleCount));
    Show(bubbleCount);
    if (fullness) fullness->setValue(_playerDataManager->FullShare());
    int most = _playerDataManager->MaxBubbleStorage();
    bool unlimited = most == BubbleStorageSO::unlimited;
    infinityVisual->setActive(unlimited);
    bubbleMaxCountText->object().setActive(!unlimited);
    // Unlike in NumberText, a limit of exactly 100,000 is already shortened.
    bubbleMaxCountText->setText("/" + (most < 100'000 ? NumberText(most) : ToShorthand(most, 1)));
}

void ItemCounter::onCreate() {
    Counter::onCreate();
    icon->setSprite(itemSO->IconSprite());
}

void ItemCounter::onFirstFrame() {
    Counter::onFirstFrame();
    if (!_playerDataManager) return;
    _playerDataManager->onItemAdded.add(this, &ItemCounter::UpdateDisplay);
    _playerDataManager->onItemRemoved.add(this, &ItemCounter::UpdateDisplay);
    // Catches up with what was added before the subscription; it also pops once.
    UpdateDisplay(itemSO->ID());
}

void ItemCounter::UpdateDisplay(const std::string& itemID) {
    if (!_playerDataManager || itemID != itemSO->ID()) return;
    Show(_playerDataManager->GetItemCount(*itemSO));
    Pop();
}

} // namespace Game::Pelodrin::PlayerData
