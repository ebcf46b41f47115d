// On the landing pad: how much of the next egg the flight has brought him.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"

class Image;
class SavedUp;
class Text;
class ZTL_ShowRoom_Gacha_Egg;

class EggAhead : public ShownWhenUseful {
    COMPONENT(EggAhead, ShownWhenUseful)
    void onFirstFrame() override;
    void onFrame() override;
    bool IsUseful() const override;
    void Choose(); // once the flight has paid

    Ref<ZTL_ShowRoom_Gacha_Egg> _next;
    Ref<SavedUp> _price;
    Ref<Image> _egg;
    Ref<Text> _txtCost;
    Ref<SceneObject> _enough;      // as soon as this flight has brought the last of it
    double _cost = 1, _before = 0; // coins
    float _time = 0;               // seconds since the landing
};
