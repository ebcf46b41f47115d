// On the sign of a stall stands what the player may buy there next, over its price.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/market/goods/GoodsWatch.h"

class Good;
class SavedUp;
class Text;

class NextGood : public GoodsWatch {
    COMPONENT(NextGood, GoodsWatch)
    void onCreate() override;
    void Look() override;
    void Show(const Ref<Good>& good);
    void Appear(Ref<SceneObject> model);

    Ref<SceneObject> _place; // where it stands
    Ref<SavedUp> _price;
    Ref<Text> _txtCost;

    Ref<Good> _shown;
    ModelSlot _model;
};
