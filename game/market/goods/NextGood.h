// On the sign of a stall stands what the player may buy there next, over its price.
#pragma once
#include "engine/assets/AssetLoad.h"

class Good;
class GoodsList;
class SavedUp;
class Text;

class NextGood : public Component {
    COMPONENT(NextGood, Component)
private:
    void onCreate() override;
    void onFrame() override;
    void Look() { _isOld = true; }
    void Show(const Ref<Good>& good);
    void Appear(Ref<SceneObject> model);

    Ref<GoodsList> _goods;
    Ref<SceneObject> _place; // where it stands
    Ref<SavedUp> _price;
    Ref<Text> _txtCost;

    bool _isOld = true; // what it shows
    Ref<Good> _shown;
    ModelSlot _model;
};
