/*
 * Shows a sale as a burst in the colour of the current gum, and a camera shake that grows with the
 * bubbles sold.
 */
#include "game/bubblegum/chewing/BubbleSellingVisual.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(BubbleSellingVisual) {
    NEEDED(bubbleEffectParent, bubblePopEffect, bubbleParent, cameraShake)
    OPERATIONS(ShowBubblePopEffect, Shake)
}

void BubbleSellingVisual::ShowBubblePopEffect() {
    // Works even after the balloon is hidden, as hiding leaves its scale alone.
    bubbleEffectParent->setLocalScale(bubbleParent->localScale());
    bubblePopEffect->setTint(PlayerData::PlayerDataManager::Instance()->CurrentChewingGum()->Juice());
    bubblePopEffect->play();
}

void BubbleSellingVisual::Shake(int64_t bubblesCount) {
    // 50 bubbles give 5; from 100 on it stays at 10.
    cameraShake->TriggerShake(std::clamp(float(bubblesCount) * 0.1f, 0.1f, 10.0f), 0.2f, 0.3f);
}

} // namespace Game::Pelodrin::Selling
