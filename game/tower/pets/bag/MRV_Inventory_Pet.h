// All places of the bag. A touch chooses a pet; whoever holds one can mark several, to delete them together.
#pragma once
#include "engine/ui/elements/Text.h"
#include "engine/ui/layout/ScrollView.h"

class Button;
class MRV_Inventory_Pet_Preview;
class MRV_Inventory_Slot_Pet_Item;
class Template;

class MRV_Inventory_Pet : public Component {
    COMPONENT(MRV_Inventory_Pet, Component)
public:
    Event<> ItemClicked, DeleteAsked;
    Ref<Rect> FromEnd(int number); // pulls the list to its end; 1 is the last place

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void UpdateGUI();
    void Select(const std::string& uuid);
    void Item_OnClick(const MRV_Inventory_Slot_Pet_Item& item);
    void ToggleDeleteMode();
    void ButtonDelete_OnClick();
    void AskToDelete(const std::string& uuid);
    void DeleteMarked();

    Ref<ScrollView> _scrollRect;
    Ref<Text> _txtEquipped, _txtSlotCount;
    Ref<Template> _item; // carries a MRV_Inventory_Slot_Pet_Item
    Ref<Button> _btnEquipBest, _btnDelete;
    Ref<MRV_Inventory_Pet_Preview> _preview;

    std::vector<Ref<MRV_Inventory_Slot_Pet_Item>> _items; // in the order of the bag
    std::string _selectedUUID;
    std::set<std::string> _marked;
    bool _isDeleteMode = false;
    bool _isOld = false; // something has changed in this frame
};
