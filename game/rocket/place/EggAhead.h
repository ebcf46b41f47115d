// On the landing pad: how much of the next egg the flight has brought him.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"
#include "game/rocket/eggs/RocketPetStands.h"

class Image;
class SavedUp;
class Text;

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
    Ref<SceneObject> _enough; // as soon as this flight has brought the last of it
    EggSavings _savings;
    float _time = 0; // seconds since the landing
};
