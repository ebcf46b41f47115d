// What a good costs, on a button or in a list. Coins are red while the wallet holds less, and something pulses once it
// is enough.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Text.h"
#include "game/market/goods/Good.h"

class Image;
class Shape;

class PriceTag : public Component {
    COMPONENT(PriceTag, Component)
public:
    void Show(const Ref<Good>& good);

private:
    void onEnable() override;
    void onDisable() override;
    void Refresh();
    void Pulse(bool pulses);

    Ref<Image> _icon;
    Ref<Text> _txtCost;
    StyleName _style{"button"}, _styleTooDear{"button_too_dear"};
    Ref<Shape> _button; // purple when the price is a video
    Ref<SceneObject> _pulsing;
    float _pulseScale = 1.2f;

    Ref<Good> _good;
    Tween _pulse;
};
