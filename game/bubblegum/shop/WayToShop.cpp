/*
 * Decides when the way to a stand is due, from bubble changes, the trigger around the stand and
 * what NextSteps offers. WayToShop judges the moment, and the class below it judges whether the
 * walk is worth it. OnLeft notes what was on offer, and IsWorthIt compares later offers with that.
 */
#include "game/bubblegum/shop/WayToShop.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(WayToShop) {}
DESCRIBE(WayToGums) { NEEDED(refused) }

void WayToShop::onFirstFrame() {
    FirstVisit::onFirstFrame();
    PlayerDataManager::Instance()->onBubbleCountChanged.add(this, [this](int64_t bubbles) {
        if (!bubbles) return void(_pops++); // that is when he looks for what to do next
        // Counts pops only within one stretch of chewing: a new bubble after two idle seconds
        // starts again from 0.
        if (HasRested()) _pops = 0;
        _chewedAt = gameClock.time;
    });
}

void WayToShop::onTriggerEnter(Ref<Collider> other) { _isHere |= other->object().tag() == "Player"; }
void WayToShop::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == "Player" && std::exchange(_isHere, false)) OnLeft();
}

bool WayToShop::HasRested() const {
    constexpr double rest = 2; // seconds
    return gameClock.time >= _chewedAt + rest;
}
bool WayToShop::IsDue() const {
    constexpr int many = 8; // he stands at the machine and chews on
    // Without a rest it takes the ninth pop, as 8 > 8 fails.
    return !_isHere && (HasRested() || _pops > many) && IsWorthIt();
}

void WayToGums::onFirstFrame() {
    WayToShop::onFirstFrame();
    refused->OnEventRaised.add(this, [this] {
        // With 0 noted, a storage of any size above it counts again at once.
        if (PlayerDataManager::Instance()->IsStorageFull()) _storageLeft = 0;
    });
}

static int sizeOf(const Ref<Chewing::ChewingGumSO>& gum) { return gum ? gum->BubblesPerChew() : 0; }
static int sizeOf(const Ref<Chewing::BubbleStorageSO>& storage) { return storage ? storage->MaxBubbles() : 0; }

bool WayToGums::IsWorthIt() const {
    constexpr double patience = 45; // seconds: who still hasn't got it may not have known how
    if (gameClock.time > _leftAt + patience) return NextSteps::Storage() || NextSteps::Gum();
    // If he left a storage for 50 behind, 50 stays quiet and 80 calls him.
    return sizeOf(NextSteps::Storage()) > _storageLeft || sizeOf(NextSteps::Gum()) > _gumLeft;
}
void WayToGums::OnLeft() {
    _storageLeft = sizeOf(NextSteps::Storage());
    _gumLeft = sizeOf(NextSteps::Gum());
    _leftAt = gameClock.time;
}

} // namespace Game::Pelodrin::Shop
