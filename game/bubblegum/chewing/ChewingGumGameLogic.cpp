/*
 * Gates chewing by a cooldown in game time and by room in the storage, and tells listeners what
 * came of it. Single chews and the repeating coroutine both go through TryToChew, so they share
 * one cooldown stamp. Only PerformSingleChew reports a full storage; the coroutine tries on in
 * silence.
 */
#include "game/bubblegum/chewing/ChewingGumGameLogic.h"

#include "engine/base/Clock.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewingGumGameLogic) {
    FIELDS(chewCooldown, onBubbleSpawned, onStorageFull)
    OPERATIONS(PerformSingleChew, StartContinuousChew, StopContinuousChew, IsCoolDownReady, IsStorageFull)
    d.ignored("debugChewing"); // lines in the log
}

void ChewingGumGameLogic::onFirstFrame() {
    _playerDataManager = PlayerData::PlayerDataManager::Instance();
    if (!_playerDataManager) logError("PlayerDataManager not found!");
}

// By the same sum as waits end, so that a wait as long as the cooldown never ends just before it.
bool ChewingGumGameLogic::IsCoolDownReady() const { return gameClock.time >= _lastChewTime + double(chewCooldown); }

float ChewingGumGameLogic::GetCooldownProgress() const {
    // A cooldown of zero or less counts as done, which also avoids dividing by zero; 0.2 seconds
    // into 0.5 give 0.4.
    return chewCooldown <= 0 ? 1 : clamp01(float(gameClock.time - _lastChewTime) / chewCooldown);
}

float ChewingGumGameLogic::GetRemainingCooldownTime() const {
    return std::max(float(_lastChewTime + double(chewCooldown) - gameClock.time), 0.f);
}

bool ChewingGumGameLogic::TryToChew() {
    if (!IsCoolDownReady() || IsStorageFull()) return false;
    Chew();
    _lastChewTime = gameClock.time;
    return true;
}

void ChewingGumGameLogic::PerformSingleChew() {
    // A chew that fills the storage isn't reported here, as it succeeded. A refused one is
    // whenever the storage is full, even if the cooldown alone would have refused it.
    if (!TryToChew() && IsStorageFull()) onStorageFull();
}

void ChewingGumGameLogic::Chew() {
    if (!_playerDataManager) return;
    int bubbles = _playerDataManager->BubblesPerChew() + _playerDataManager->GetTotalBubbleCountBuff();
    if (!_playerDataManager->AddBubbles(bubbles) && _playerDataManager->CurrentBubbleCount() <= 0) return;
    Ref<ChewingGumSO> gum = _playerDataManager->CurrentChewingGum();
    onBubbleSpawned({.bubbleCount = bubbles, .bubbleIcon = gum ? gum->IconSprite() : Sprite()});
}

void ChewingGumGameLogic::StartContinuousChew() {
    if (!_continuousChewCoroutine.running()) _continuousChewCoroutine = routine(ChewOn());
}
void ChewingGumGameLogic::StopContinuousChew() { _continuousChewCoroutine.stop(); }

Task<> ChewingGumGameLogic::ChewOn() {
    while (true) {
        TryToChew();
        co_await seconds(chewCooldown);
    }
}

} // namespace Game::Pelodrin::Chewing
