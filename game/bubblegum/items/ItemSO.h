// Everything that a player of the gum minigame owns is an item: coins, gums, storages, pets, islands. It is counted,
// and known to the save by its id.
#pragma once
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/AssetRef.h"
#include "engine/ui/Sprite.h"

namespace Game::Pelodrin::Items {

class ItemSO;
// Prices and rewards, in the order in which they are written: the first one gives a price its picture.
using ItemAmounts = Dictionary<Ref<ItemSO>, int64_t>;

class ItemSO : public Asset {
    ASSET(ItemSO, Asset)
public:
    const std::string& ID() const { return id; }
    const std::string& ItemName() const { return itemName; }
    virtual std::string Description() const { return description; }
    const Sprite& IconSprite() const { return iconSprite; }
    const ItemAmounts& Price() const { return price; } // empty: it is free

private:
    std::string id, itemName, description;
    Sprite iconSprite;
    ItemAmounts price;
};

// All items of a class below a folder of content, its label; there from the next frame on. None, and an error that
// calls them by `what`, when the folder holds no such thing.
template<class Item> Task<std::vector<Ref<Item>>> LoadItems(std::string label, std::string what) {
    co_await nextFrame();
    std::vector<Ref<Item>> items;
    for (Ref<Asset> asset : Asset::loadAll(label))
        if (Ref<Item> item = refCast<Item>(asset)) items.push_back(item);
    if (items.empty()) logError(format("Failed to load {}: nothing is labelled '{}'", what, label));
    co_return items;
}

} // namespace Game::Pelodrin::Items
