/*
 * Answers which good is in use, which is the best owned and which can be bought next, by walking
 * the configs in shop order. OnInitialize must run first: it fills the id lookup that Find and
 * PlaceOf use, and the current good is found through it by the id in the save block.
 */
#include "game/market/goods/GoodsList.h"

#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "game/core/popups/PopupManager.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/OfferDialog.h"

DESCRIBE(GoodsList) { FIELDS(_configs, _viewNextCount, _shopPopup, _confirmPopup) }

void GoodsList::OnInitialize() {
    // Cleaned before indexing, since _orders keeps positions in _configs, and the loops below call
    // the goods without a null check.
    std::erase_if(_configs, [](const Ref<Good>& good) { return !good || good->ID.empty(); });
    for (size_t i = 0; i < _configs.size(); i++) {
        // With ids a, b, a the map holds a at 0 and b at 1; the third stays in _configs, but Find
        // gives the first.
        if (_orders.try_emplace(_configs[i]->ID, int(i)).second) continue;
        const std::string& file = _configs[i]->address();
        Content::complain({{.file = &file, .line = 1, .column = 1}, "it is never sold: a good before it has its ID"});
    }
}

Ref<Good> GoodsList::GetCurrent() const { return Find(Owned().Current().value()); }
Ref<Good> GoodsList::Find(const std::string& ID) const {
    auto found = _orders.find(ID);
    return found == _orders.end() ? nullptr : _configs[size_t(found->second)];
}
int GoodsList::PlaceOf(const std::string& ID) const {
    if (ID.empty()) return -1;
    auto found = _orders.find(ID);
    return found == _orders.end() ? 0 : found->second;
}
Ref<Good> GoodsList::BestOwned() const {
    // Without a current good the result stays null, whatever else is unlocked.
    Ref<Good> best = GetCurrent();
    for (const Ref<Good>& good : _configs)
        if (best && good->IsUnlocked() && best->IsWorseThan(*good)) best = good;
    return best;
}
Ref<Good> GoodsList::NextToBuy() const {
    for (const Ref<Good>& good : _configs)
        if (!good->IsUnlocked() && good->PaidWith() == UnlockType::Coin && good->IsViewNext() && !good->IsWorse())
            return good;
    return nullptr;
}
Ref<Good> GoodsList::BestToBuy() const {
    const auto best = std::ranges::find_if(_configs, &Good::IsBestToBuy);
    return best == _configs.end() ? nullptr : *best;
}
Ref<Good> GoodsList::GetRandom() const { return _configs.empty() ? nullptr : gameRandom.pick(_configs); }
Ref<Popup> GoodsList::CreateShop() const { return PopupManager::Create(_shopPopup); }
Ref<OfferDialog> GoodsList::GetConfirm() const { return PopupManager::Create<OfferDialog>(_confirmPopup); }
std::string GoodsList::Default() const { return _configs.empty() ? std::string() : _configs.front()->ID; }
