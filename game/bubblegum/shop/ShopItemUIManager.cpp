#include "game/bubblegum/shop/ShopItemUIManager.h"

#include "engine/scene/Template.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/ShopItemPreview.h"
#include "game/toolkit/extensions/ScrollTo.h"

namespace Game::Pelodrin::Shop {

using Chewing::BubbleStorageSO;
using Chewing::ChewingGumSO;
using PlayerData::PlayerDataManager;

DESCRIBE(ShopItemUIManager) {
    NEEDED(chewingGumAssetLabel, bubbleStorageAssetLabel, chewingGumShopItemPrototype, bubbleStorageShopItemPrototype)
    NEEDED(chewingGumContainer, bubbleStorageContainer, chewingGumTitle, bubbleStorageTitle, itemPreview)
    OPERATIONS(TriggerAutoSelectAndScroll, UpdateShopTitle)
}

void ShopItemUIManager::onFirstFrame() {
    ChewingGumShopItemUIUpdater::OnChewingGumPreviewRequested.add(this,
                                                                  &ShopItemUIManager::OnChewingGumPreviewRequested);
    BubbleStorageShopItemUIUpdater::OnBubbleStoragePreviewRequested.add(
        this, &ShopItemUIManager::OnBubbleStoragePreviewRequested);
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    player->onItemAdded.add(this, &ShopItemUIManager::UpdateAllButtonStates);
    player->OnChewingGumChanged.add(this, &ShopItemUIManager::UpdateAllButtonStates);
    player->OnBubbleStorageChanged.add(this, &ShopItemUIManager::UpdateAllButtonStates);
    LoadChewingGums().forget();
    LoadBubbleStorages().forget();
}

// ---- the lists ----

Task<> ShopItemUIManager::LoadChewingGums() {
    auto gums = co_await Items::LoadItems<ChewingGumSO>(chewingGumAssetLabel, "chewing gums");
    std::ranges::stable_sort(gums, {}, [](Ref<ChewingGumSO> gum) { return gum->BubblesPerChew(); });
    Generate(_chewingGums, {gums.begin(), gums.end()}, chewingGumShopItemPrototype, chewingGumContainer);
    logInfo(format("Generated {0} chewing gum shop items", gums.size()));
}
Task<> ShopItemUIManager::LoadBubbleStorages() {
    auto storages = co_await Items::LoadItems<BubbleStorageSO>(bubbleStorageAssetLabel, "bubble storages");
    std::ranges::stable_sort(storages, {}, [](Ref<BubbleStorageSO> storage) { return storage->MaxBubbles(); });
    Generate(_bubbleStorages, {storages.begin(), storages.end()}, bubbleStorageShopItemPrototype,
             bubbleStorageContainer);
    logInfo(format("Generated {0} bubble storage shop items", storages.size()));
}

void ShopItemUIManager::Generate(List& list, const std::vector<Ref<Items::ItemSO>>& items, Ref<Template> line,
                                 Ref<SceneObject> container) {
    for (const Ref<Items::ItemSO>& item : items) {
        Ref<SceneObject> copy = World::instantiate(line, container);
        Line& made = list.lines[item] = {copy->get<TabButtonBase>(), copy->get<ShopItemUIUpdater>()};
        made.widget->SetData(item);
    }
}

void ShopItemUIManager::UpdateAllButtonStates() {
    for (const List* list : {&_chewingGums, &_bubbleStorages})
        for (auto& [item, line] : list->lines) line.widget->UpdateButtonState();
    itemPreview->UpdateCurrentDisplay();
}

void ShopItemUIManager::UpdateShopTitle() {
    const bool showsGums = chewingGumContainer->active();
    if (!showsGums && !bubbleStorageContainer->active()) return;
    chewingGumTitle->setActive(showsGums);
    bubbleStorageTitle->setActive(!showsGums);
}

// ---- what is selected ----

Task<> ShopItemUIManager::AutoSelectAndScroll() {
    co_await nextFrame();
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const bool showsGums = chewingGumContainer->active();
    if (!player || (!showsGums && !bubbleStorageContainer->active())) co_return;
    const Ref<Items::ItemSO> inUse = showsGums ? Ref<Items::ItemSO>(player->CurrentChewingGum())
                                               : Ref<Items::ItemSO>(player->CurrentBubbleStorage());
    const Line* line = (showsGums ? _chewingGums : _bubbleStorages).lines.find(inUse);
    if (!line) co_return;
    showsGums ? OnChewingGumPreviewRequested(player->CurrentChewingGum())
              : OnBubbleStoragePreviewRequested(player->CurrentBubbleStorage());
    Ref<SceneObject> container = showsGums ? chewingGumContainer : bubbleStorageContainer;
    Jorrin::JorrinFramework::ExtensionMethods::ScrollTo(*container->getAbove<ScrollView>(), line->button->get<Rect>());
}

void ShopItemUIManager::OnChewingGumPreviewRequested(Ref<ChewingGumSO> gum) {
    Select(_chewingGums, gum);
    itemPreview->DisplayChewingGum(gum);
}
void ShopItemUIManager::OnBubbleStoragePreviewRequested(Ref<BubbleStorageSO> storage) {
    Select(_bubbleStorages, storage);
    itemPreview->DisplayBubbleStorage(storage);
}

void ShopItemUIManager::Select(List& list, Ref<Items::ItemSO> item) {
    const Line* line = list.lines.find(item);
    if (!line) return;
    if (list.previousSelected) list.previousSelected->InstantlyDeselect();
    list.previousSelected = line->button;
    line->button->InstantlySelect();
}

} // namespace Game::Pelodrin::Shop
