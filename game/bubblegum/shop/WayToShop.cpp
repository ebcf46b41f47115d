#include "game/bubblegum/shop/WayToShop.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(WayToShop) {}
DESCRIBE(FirstGum) { NEEDED(gum) }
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

void BiggerStorage::onFirstFrame() {
    WayToShop::onFirstFrame();
    for (const Ref<Asset>& asset : Asset::loadAll(storages)) _all.push_back(refCast<Chewing::BubbleStorageSO>(asset));
    refused->OnEventRaised.add(this, [this] {
        const Ref<PlayerDataManager> owned = PlayerDataManager::Instance();
        if (owned->IsStorageFull()) _tooSmall = owned->CurrentBubbleStorage();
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
