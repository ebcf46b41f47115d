// All places of a bag with pets. A touch chooses a pet, which a PetBagPreview shows; whoever holds one can mark
// several, to delete them together.
//
//   class ZTL_Inventory_Pet : public PetBagGrid {
//       COMPONENT(ZTL_Inventory_Pet, PetBagGrid)
//       BagKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
//   };
//
// Its popup extends market/pet_bag_popup.
#pragma once
#include "engine/scene/Component.h"

class BagKeeper;
class Button;
class PetBagCard;
class Rect;
class ScrollView;
class Template;
class Text;

class PetBagGrid : public Component {
    COMPONENT(PetBagGrid, Component)
public:
    Event<> DeleteAsked;
    Ref<Rect> FromEnd(int number); // pulls the list to its end; 1 is the last place

protected:
    virtual BagKeeper& Pets() const = 0;
    virtual bool CanMarkSeveral() const { return true; }
    virtual bool KeepsMarking() const { return false; } // when those that were marked are gone

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void Refresh() { _isOld = true; }
    void UpdateGUI();
    void UpdateButton();
    void EquipBest();
    void ButtonDelete_OnClick();
    void DeleteMarked();

    Ref<ScrollView> _scrollRect;
    Ref<Text> _txtEquipped, _txtSlotCount;
    Ref<Template> _item; // carries a PetBagCard
    Ref<Button> _btnEquipBest, _btnDelete;
    Ref<SceneObject> _goEmpty; // says where pets come from

    std::vector<Ref<PetBagCard>> _items; // in the order of the bag
    bool _isOld = false;                 // something has changed in this frame
    std::string _grown;                  // the pet that has become big in it
};
