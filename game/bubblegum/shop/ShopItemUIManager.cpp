/*
 * Runs the shop window: it loads gums and storages, builds a line for each, and keeps lines, hints
 * and preview in step with the player. A tapped line raises a static event, which is answered here
 * by selecting the line, filling the preview and then updating all states. Changes to the player's
 * items or equipment lead to the same update. The two lists load independently, so until one is
 * built its lines are simply empty and the update passes over them.
 */
#include "game/bubblegum/shop/ShopItemUIManager.h"

#include "engine/scene/Template.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/ShopItemPreview.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/toolkit/extensions/ScrollTo.h"

namespace Game::Pelodrin::Shop {

using Chewing::BubbleStorageSO;
using Chewing::ChewingGumSO;
using PlayerData::PlayerDataManager;

DESCRIBE(ShopItemUIManager) {
    NEEDED(chewingGumAssetLabel, bubbleStorageAssetLabel, chewingGumShopItemPrototype, bubbleStorageShopItemPrototype)
    NEEDED(chewingGumContainer, bubbleStorageContainer, chewingGumTitle, bubbleStorageTitle, itemPreview)
    NEEDED(chewingGumNews, bubbleStorageNews, tabs)
    FIELDS(autoGenerateShopItems)
    OPERATIONS(TriggerAutoSelectAndScroll, UpdateAllButtonStates, UpdateShopTitle, GenerateShopItems)
    d.ignored("scrollView"); // the ones around its lists
}

// The listeners are added before the loading starts and whether or not the lists are generated, so
// lines built later through the public methods are served as well.
void ShopItemUIManager::onFirstFrame() {
    ChewingGumShopItemUIUpdater::OnChewingGumPreviewRequested.add(this,
                                                                  &ShopItemUIManager::OnChewingGumPreviewRequested);
    BubbleStorageShopItemUIUpdater::OnBubbleStoragePreviewRequested.add(
        this, &ShopItemUIManager::OnBubbleStoragePreviewRequested);
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    player->onItemAdded.add(this, &ShopItemUIManager::UpdateAllButtonStates);
    player->OnChewingGumChanged.add(this, &ShopItemUIManager::UpdateAllButtonStates);
    player->OnBubbleStorageChanged.add(this, &ShopItemUIManager::UpdateAllButtonStates);
    if (!autoGenerateShopItems) return;
    LoadChewingGums().forget();
    LoadBubbleStorages().forget();
}

// ---- the lists ----

Task<> ShopItemUIManager::LoadChewingGums() {
    _chewingGumList = co_await Items::LoadItems<ChewingGumSO>(chewingGumAssetLabel, "chewing gums");
    GenerateChewingGumShopItems();
}
Task<> ShopItemUIManager::LoadBubbleStorages() {
    _bubbleStorageList = co_await Items::LoadItems<BubbleStorageSO>(bubbleStorageAssetLabel, "bubble storages");
    GenerateBubbleStorageShopItems();
}

void ShopItemUIManager::GenerateChewingGumShopItems() {
    // The old lines go together with the whole record, including previousSelected; otherwise
    // Select would later deselect a button that has been destroyed.
    ExtensionsTransform::DestroyChildren(chewingGumContainer);
    _chewingGums = {};
    // Equal strengths keep the order in which they were loaded. The lines are added in sorted
    // order, and ShowNextBuy depends on that.
    std::ranges::stable_sort(_chewingGumList, {}, [](Ref<ChewingGumSO> gum) { return gum->BubblesPerChew(); });
    for (Ref<ChewingGumSO> gum : _chewingGumList)
        AddLine<ChewingGumShopItemUIUpdater>(_chewingGums, gum, chewingGumShopItemPrototype, chewingGumContainer)
            ->SetChewingGumData(gum);
    logInfo(format("Generated {0} chewing gum shop items", _chewingGumList.size()));
}
void ShopItemUIManager::GenerateBubbleStorageShopItems() {
    ExtensionsTransform::DestroyChildren(bubbleStorageContainer);
    _bubbleStorages = {};
    std::ranges::stable_sort(_bubbleStorageList, {},
                             [](Ref<BubbleStorageSO> storage) { return storage->MaxBubbles(); });
    for (Ref<BubbleStorageSO> storage : _bubbleStorageList)
        AddLine<BubbleStorageShopItemUIUpdater>(_bubbleStorages, storage, bubbleStorageShopItemPrototype,
                                                bubbleStorageContainer)
            ->SetBubbleStorageData(storage);
    logInfo(format("Generated {0} bubble storage shop items", _bubbleStorageList.size()));
}

// The prototype has to carry both a tab button and the given widget. The widget is returned still
// without data, so that the caller can fill it through the setter of its own kind.
template<class Widget>
Ref<Widget> ShopItemUIManager::AddLine(List& list, Ref<Items::ItemSO> item, Ref<Template> prototype,
                                       Ref<SceneObject> container) {
    Ref<SceneObject> line = World::instantiate(prototype, container);
    Ref<Widget> widget = line->get<Widget>();
    list.lines[item] = {line->get<TabButtonBase>(), widget};
    return widget;
}

void ShopItemUIManager::UpdateAllButtonStates() {
    for (const List* list : {&_chewingGums, &_bubbleStorages})
        for (auto& [item, line] : list->lines) line.widget->UpdateButtonState();
    const Ref<ChewingGumSO> gum = NextSteps::Gum();
    const Ref<BubbleStorageSO> storage = NextSteps::Storage();
    // The preview must be refreshed before IsPayable is read, or the answer would date from before
    // the purchase or the tap that led here.
    itemPreview->UpdateCurrentDisplay();
    const bool hasChosen = itemPreview->IsPayable(); // a hand at its button is enough
    // With a payable item in the preview both lists get null. No line has a null item, so all
    // their hands vanish; the news at the tabs stay, as they don't depend on the preview.
    ShowNextBuy(_chewingGums, hasChosen ? nullptr : gum);
    ShowNextBuy(_bubbleStorages, hasChosen ? nullptr : storage);
    chewingGumNews->setActive(bool(gum));
    bubbleStorageNews->setActive(bool(storage));
}

void ShopItemUIManager::ShowNextBuy(const List& list, const Ref<Items::ItemSO>& next) {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    // Turns true only after the equipped line, so that line and the weaker ones are never wanted.
    // With A, B, C, D in the list, B equipped and D owned, only C can be marked, and only if he
    // can pay for it. If nothing in the list is equipped, no line is marked.
    bool isBetter = false;
    for (auto& [item, line] : list.lines) { // the weakest first
        const bool isWanted = isBetter && !player->GetItemCount(*item);
        line.widget->SetWorth(isWanted && player->CanAfford(item->Price()), item == next);
        // Must follow the judgement of the line: set earlier, it would count the equipped item as
        // better than itself.
        isBetter |= line.widget->IsEquipped();
    }
}

void ShopItemUIManager::UpdateShopTitle() {
    const bool showsGums = chewingGumContainer->active();
    // With neither list open the titles stay as they were.
    if (!showsGums && !bubbleStorageContainer->active()) return;
    chewingGumTitle->setActive(showsGums);
    bubbleStorageTitle->setActive(!showsGums);
}

// ---- what is selected ----

Task<> ShopItemUIManager::OpenTabToBuyFrom() {
    co_await nextFrame(); // opened for the first time, they begin with their first tab
    if (NextSteps::Storage())
        tabs->OpenAt(1);
    else if (NextSteps::Gum())
        tabs->OpenAt(0);
}

Task<> ShopItemUIManager::AutoSelectAndScroll() {
    co_await nextFrame();
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const bool showsGums = chewingGumContainer->active();
    if (!player || (!showsGums && !bubbleStorageContainer->active())) co_return;
    const Ref<Items::ItemSO> inUse = showsGums ? Ref<Items::ItemSO>(player->CurrentChewingGum())
                                               : Ref<Items::ItemSO>(player->CurrentBubbleStorage());
    // Finds nothing while the list is still loading or when nothing of this kind is in use; then
    // neither selection nor scroll position changes.
    const Line* line = (showsGums ? _chewingGums : _bubbleStorages).lines.find(inUse);
    if (!line) co_return;
    // Takes the same path as a tap. It changes states but adds or removes no lines, so the pointer
    // to the line still holds for the scrolling below.
    showsGums ? OnChewingGumPreviewRequested(player->CurrentChewingGum())
              : OnBubbleStoragePreviewRequested(player->CurrentBubbleStorage());
    Ref<SceneObject> container = showsGums ? chewingGumContainer : bubbleStorageContainer;
    Jorrin::JorrinFramework::ExtensionMethods::ScrollTo(*container->getAbove<ScrollView>(), line->button->get<Rect>());
}

// The preview gets its item before the update, since the update asks it whether that item is
// payable and places the hands by the answer.
void ShopItemUIManager::OnChewingGumPreviewRequested(Ref<ChewingGumSO> gum) {
    Select(_chewingGums, gum);
    itemPreview->DisplayChewingGum(gum);
    UpdateAllButtonStates();
}
void ShopItemUIManager::OnBubbleStoragePreviewRequested(Ref<BubbleStorageSO> storage) {
    Select(_bubbleStorages, storage);
    itemPreview->DisplayBubbleStorage(storage);
    UpdateAllButtonStates();
}

// Each list remembers its own selection, so choosing a storage leaves the selected gum alone.
void ShopItemUIManager::Select(List& list, Ref<Items::ItemSO> item) {
    const Line* line = list.lines.find(item);
    if (!line) return;
    // Deselecting comes first: when the same line is tapped twice, both calls reach one button,
    // and the reverse order would leave it deselected.
    if (list.previousSelected) list.previousSelected->InstantlyDeselect();
    list.previousSelected = line->button;
    line->button->InstantlySelect();
}

} // namespace Game::Pelodrin::Shop
