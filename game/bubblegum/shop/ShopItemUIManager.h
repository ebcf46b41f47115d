// The shop window: a list of gums, a list of storages, and the preview of what was tapped in them.
#pragma once
#include "game/bubblegum/shop/ShopItemUIUpdater.h"
#include "game/toolkit/extensions/Singleton.h"
#include "game/toolkit/ui/TabButtons.h"
#include "game/toolkit/ui/TabSystem.h"

namespace Game::Pelodrin::Shop {

class ShopItemPreview;

class ShopItemUIManager : public Jorrin::JorrinFramework::Singleton<ShopItemUIManager> {
    COMPONENT(ShopItemUIManager, Singleton)
public:
    void TriggerAutoSelectAndScroll() { AutoSelectAndScroll().forget(); } // to what is in use, of the list that is open
    void ShowWhatToBuy() { OpenTabToBuyFrom().forget(); } // more room comes first: it leads to the next island
    void UpdateAllButtonStates();
    void UpdateShopTitle();

    // The lists anew, the weakest first.
    void GenerateChewingGumShopItems();
    void GenerateBubbleStorageShopItems();

    // What was tapped is selected, and shown.
    void OnChewingGumPreviewRequested(Ref<Chewing::ChewingGumSO> gum);
    void OnBubbleStoragePreviewRequested(Ref<Chewing::BubbleStorageSO> storage);

    // Given, and not called by the game yet
    void GenerateShopItems() { GenerateChewingGumShopItems(), GenerateBubbleStorageShopItems(); }

private:
    using TabButtonBase = Jorrin::JorrinFramework::UI::TabButtonBase;
    struct Line {
        Ref<TabButtonBase> button;
        Ref<ShopItemUIUpdater> widget;
    };
    struct List {
        Dictionary<Ref<Items::ItemSO>, Line> lines;
        Ref<TabButtonBase> previousSelected;
    };

    void onFirstFrame() override;
    Task<> LoadChewingGums();
    Task<> LoadBubbleStorages();
    template<class Widget>
    static Ref<Widget> AddLine(List& list, Ref<Items::ItemSO> item, Ref<Template> prototype,
                               Ref<SceneObject> container);
    static void ShowNextBuy(const List& list, const Ref<Items::ItemSO>& next); // with a hand, if there is one
    Task<> OpenTabToBuyFrom();
    Task<> AutoSelectAndScroll();
    void Select(List& list, Ref<Items::ItemSO> item);

    std::string chewingGumAssetLabel, bubbleStorageAssetLabel; // folders of content
    Ref<Template> chewingGumShopItemPrototype, bubbleStorageShopItemPrototype;
    Ref<SceneObject> chewingGumContainer, bubbleStorageContainer; // each in a scroll view; only one is active
    Ref<SceneObject> chewingGumTitle, bubbleStorageTitle;
    Ref<SceneObject> chewingGumNews, bubbleStorageNews; // at a tab, while he should buy something in it
    Ref<Jorrin::JorrinFramework::UI::TabSystem> tabs;   // gums, storages
    Ref<ShopItemPreview> itemPreview;
    bool autoGenerateShopItems = true; // with the scene
    std::vector<Ref<Chewing::ChewingGumSO>> _chewingGumList;
    std::vector<Ref<Chewing::BubbleStorageSO>> _bubbleStorageList;
    List _chewingGums, _bubbleStorages;
};

} // namespace Game::Pelodrin::Shop
