// What the player may buy next stands on the counter of its stall, over a price that fills with his coins. As soon as
// he has enough of them, it hops.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/tween/Tween.h"

class Good;
class GoodsList;
class Slider;
class Text;

class NextGood : public Component {
    COMPONENT(NextGood, Component)
private:
    void onCreate() override;
    void onFrame() override;
    void Look() { _isOld = true; }
    Ref<Good> Find() const;
    void Show(const Ref<Good>& good);
    void Appear(Ref<SceneObject> model);
    void Hop(bool hops);

    Ref<GoodsList> _goods;
    Ref<SceneObject> _place; // on the counter
    Ref<Slider> _saved;      // 1: he has enough
    Ref<Text> _txtCost;

    bool _isOld = true; // what it shows
    Ref<Good> _shown;
    ModelSlot _model;
    vec3 _ground{0}; // that it hops from
    Tween _hops;
};
