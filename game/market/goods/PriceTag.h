// What a good costs, on a button or in a list. Coins are red while the wallet holds less; once it is enough, something
// pulses. The price of what is better than the one in use may look like a button then.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ThemeNames.h"
#include "game/market/goods/Good.h"

class HandHint;
class Image;
class SavedUp;
class Shape;
class Text;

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
    Ref<Shape> _button;  // purple when the price is a video, grey while it is too dear
    Ref<Shape> _payable; // lies behind the price of what is worth buying, which has a style of its own then
    StyleName _stylePayable{"button"};
    Ref<SceneObject> _pulsing;
    float _pulseScale = 1.2f;
    Ref<SavedUp> _saved; // while it is too dear
    Ref<HandHint> _hand; // shows newcomers how to pay, once it is worth it

    Ref<Good> _good;
    Tween _pulse;
};
