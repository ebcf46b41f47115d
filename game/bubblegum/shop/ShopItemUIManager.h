// The shop window: a list of gums, a list of storages, and the preview of what was tapped in them.
#pragma once
#include "game/bubblegum/shop/ShopItemUIUpdater.h"
#include "game/toolkit/extensions/Singleton.h"
#include "game/toolkit/ui/TabButtons.h"

namespace Game::Pelodrin::Shop {

class ShopItemPreview;

class ShopItemUIManager : public Jorrin::JorrinFramework::Singleton<ShopItemUIManager> {
    COMPONENT(ShopItemUIManager, Singleton)
public:
    void TriggerAutoSelectAndScroll() { AutoSelectAndScroll().forget(); } // to what is in use, of the list that is open
    void UpdateAllButtonStates();
    void UpdateShopTitle();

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
    void Generate(List& list, const std::vector<Ref<Items::ItemSO>>& items, Ref<Template> line,
                  Ref<SceneObject> container);
    Task<> AutoSelectAndScroll();
    void OnChewingGumPreviewRequested(Ref<Chewing::ChewingGumSO> gum);
    void OnBubbleStoragePreviewRequested(Ref<Chewing::BubbleStorageSO> storage);
    void Select(List& list, Ref<Items::ItemSO> item);

    std::string chewingGumAssetLabel, bubbleStorageAssetLabel; // folders of content
    Ref<Template> chewingGumShopItemPrototype, bubbleStorageShopItemPrototype;
    Ref<SceneObject> chewingGumContainer, bubbleStorageContainer; // each in a scroll view; only one is active
    Ref<SceneObject> chewingGumTitle, bubbleStorageTitle;
    Ref<ShopItemPreview> itemPreview;
    List _chewingGums, _bubbleStorages;
};

} // namespace Game::Pelodrin::Shop
