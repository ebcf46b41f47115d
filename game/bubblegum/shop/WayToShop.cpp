#include "game/bubblegum/shop/WayToShop.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(WayToShop) {}
DESCRIBE(FirstGum) { NEEDED(gum) }
DESCRIBE(BetterGum) { NEEDED(gums) }
DESCRIBE(BiggerStorage) { NEEDED(storages, refused) }

void WayToShop::onFirstFrame() {
    FirstVisit::onFirstFrame();
    PlayerDataManager::Instance()->onBubbleCountChanged.add(this, [this](int64_t bubbles) {
        if (bubbles) _chewedAt = gameClock.time; // popping them is when he looks for what to do next
    });
}

bool WayToShop::IsDue() const {
    constexpr double rest = 2; // seconds
    return gameClock.time >= _chewedAt + rest && IsWorthIt();
}

bool FirstGum::IsWorthIt() const {
    const Ref<PlayerDataManager> owned = PlayerDataManager::Instance();
    return owned->BubblesPerChew() < gum->BubblesPerChew() && owned->CanAfford(gum->Price());
}

void BetterGum::onFirstFrame() {
    WayToShop::onFirstFrame();
    for (const Ref<Asset>& asset : Asset::loadAll(gums)) _all.push_back(refCast<Chewing::ChewingGumSO>(asset));
    PlayerDataManager::Instance()->onItemAdded.add(this, [this] {
        const int strongest = Strongest();
        if (strongest > _offered) LeadAgain();
        _offered = std::max(_offered, strongest);
    });
}

int BetterGum::Strongest() const {
    constexpr int prices = 2; // of which he keeps one
    const Ref<PlayerDataManager> owned = PlayerDataManager::Instance();
    int strongest = 0;
    for (const Ref<Chewing::ChewingGumSO>& gum : _all)
        if (gum->BubblesPerChew() > owned->BubblesPerChew() && owned->CanAfford(gum->Price(), prices))
            strongest = std::max(strongest, gum->BubblesPerChew());
    return strongest;
}

void BiggerStorage::onFirstFrame() {
    WayToShop::onFirstFrame();
    for (const Ref<Asset>& asset : Asset::loadAll(storages)) _all.push_back(refCast<Chewing::BubbleStorageSO>(asset));
    refused->OnEventRaised.add(this, [this] {
        const Ref<PlayerDataManager> owned = PlayerDataManager::Instance();
        if (!owned->IsStorageFull()) return;
        _tooSmall = owned->CurrentBubbleStorage();
        LeadAgain();
    });
}

bool BiggerStorage::IsWorthIt() const {
    const Ref<PlayerDataManager> owned = PlayerDataManager::Instance();
    return _tooSmall && _tooSmall == owned->CurrentBubbleStorage() &&
           std::ranges::any_of(_all, [&](const auto& storage) {
               return storage->MaxBubbles() > _tooSmall->MaxBubbles() && owned->CanAfford(storage->Price());
           });
}

} // namespace Game::Pelodrin::Shop
