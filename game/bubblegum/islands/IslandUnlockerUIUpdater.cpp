#include "game/bubblegum/islands/IslandUnlockerUIUpdater.h"

#include "engine/base/Clock.h"
#include "engine/tween/TweenSteps.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/moments/Moment.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandUnlockerUIUpdater) {
    NEEDED(islandNameText, islandTextContainer, home)
    FIELDS(onShow)
    OPERATIONS(Show, Hide)
}

void IslandUnlockerUIUpdater::onFirstFrame() {
    _isReady = true;
    if (Moment::isFirst("island " + home->ID())) Moment::play("new_islands", {.words = home->ItemName()});
}

void IslandUnlockerUIUpdater::Show(Ref<Items::ItemSO> island) {
    if (!_isReady) return;
    if (!island) return logWarning("There is no island to greet the player on.");
    logInfo(format("Showing island unlock UI for: {}", island->ItemName()));
    islandNameText->setText(island->ItemName());
    Hide();
    _staying = routine(Stay(island));
}

// On the way up there are other islands to be seen, and it would name the wrong one. So it would for who has only
// touched it, and falls back to the one below: he is greeted when he stands there.
Task<> IslandUnlockerUIUpdater::Stay(Ref<Items::ItemSO> island) {
    constexpr float lower = 12, settles = 0.3f; // metres: he is on another island; seconds
    const auto walker = World::findByTag<PhysicsCharacterController::CharacterManager>("Player");
    const float lowest = walker ? walker->object().position().y - lower : 0;
    co_await until([walker, lowest, last = gameClock.time]() mutable {
        const bool stands = walker && walker->GetGrounded() && !walker->IsJumping();
        if (walker && !(stands && walker->object().position().y > lowest)) last = gameClock.time;
        return !walker || gameClock.time > last + settles;
    });
    if (Moment::isFirst("island " + island->ID())) Moment::play("new_island");
    islandTextContainer->setActive(true);
    islandTextContainer->setLocalScale(vec3(0));
    onShow();
    _growing = tween(scaleTo(islandTextContainer, 1, 0.5f).ease(Ease::OutBack));
    co_await seconds(5);
    _growing = tween(scaleTo(islandTextContainer, 0, 0.5f).ease(Ease::InBack));
    _growing.onComplete([this] { Hide(); });
}

void IslandUnlockerUIUpdater::Hide() {
    _growing.kill();
    _staying.stop();
    islandTextContainer->setActive(false);
}

void IslandUnlockerUIUpdater::onFrame() {
    if (!islandTextContainer->activeSelf()) return;
    if (Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) return Hide();
    UINotificationText::Postpone(); // or it would lie over the name
}

} // namespace Game::Pelodrin::Island
