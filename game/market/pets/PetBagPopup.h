// All places of a bag with pets, and a PetBagPreview for the chosen one. A touch chooses a pet; whoever holds one can
// mark several, to delete them together.
//
//   class ZTL_Inventory : public PetBagPopup {
//       COMPONENT(ZTL_Inventory, PetBagPopup)
//       BagKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
//       void onCreate() override { ... StaticBus<Event_ZTL_Inventory_Pet_Updated>::Subscribe(..., Refresh) ... }
//   };
//
// Its template extends market/pet_bag_popup.
#pragma once
#include "engine/ui/elements/Text.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/market/goods/MarketPopup.h"

class Button;
class PetBagCard;
class PetBagPreview;
class BagKeeper;
class Template;

class PetBagPopup : public MarketPopup {
    COMPONENT(PetBagPopup, MarketPopup)
public:
    Event<> ItemClicked, DeleteAsked;
    Ref<Rect> FromEnd(int number); // pulls the list to its end; 1 is the last place

protected:
    virtual BagKeeper& Pets() const = 0;
    virtual bool CanMarkSeveral() const { return true; }
    virtual bool KeepsMarking() const { return false; } // when those that were marked are gone
    void onCreate() override;                           // classes that override it call it first
    void Refresh() { _isOld = true; }

private:
    void onFirstFrame() override;
    void onFrame() override;
    void UpdateGUI();
    void Select(const std::string& uuid);
    void Item_OnClick(const PetBagCard& item);
    void ToggleDeleteMode();
    void ButtonDelete_OnClick();
    void AskToDelete(const std::string& uuid);
    void DeleteMarked();

    Ref<ScrollView> _scrollRect;
    Ref<Text> _txtEquipped, _txtSlotCount;
    Ref<Template> _item; // carries a PetBagCard
    Ref<Button> _btnEquipBest, _btnDelete;
    Ref<PetBagPreview> _preview;
    Ref<SceneObject> _goEmpty; // says where pets come from

    std::vector<Ref<PetBagCard>> _items; // in the order of the bag
    std::string _selectedUUID;
    std::set<std::string> _marked;
    bool _isDeleteMode = false;
    bool _isOld = false; // something has changed in this frame
};
