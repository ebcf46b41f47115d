// What the bag teaches: what the first pet is good for, and to delete the weakest ones when it is full.
#pragma once
#include "engine/ui/Rect.h"
#include "game/core/ui/UIButtons.h"

class MRV_Inventory_Pet;

class BagLessons : public Component {
    COMPONENT(BagLessons, Component)
    void onCreate() override;
    void onFirstFrame() override;
    void TeachPets();
    void TeachDeleting(); // one step after the other

    Ref<MRV_Inventory_Pet> _list;
    Ref<Rect> _slotCount, _coinFactor, _maxEquip, _delete;
};

// Shows the way into the bag, on the button that opens it.
class BagButtonLesson : public UIButtonBase {
    COMPONENT(BagButtonLesson, UIButtonBase)
    void onCreate() override;
    void Button_OnClick() override;
    void Show();
};
