// On a bar beside a price: it fills with what the player has in his wallet. In the world the thing hops as soon as that
// is enough.
#pragma once
#include "engine/tween/Tween.h"
#include "game/hub/shared/CurrencyType.h"

class Image;

class SavedUp : public Component {
    COMPONENT(SavedUp, Component)
public:
    void Show(CurrencyType currency, double cost);
    void ShowPart(double saved); // of a price that nobody pays from a wallet; 1: all of it

private:
    void onCreate() override;
    void onEnable() override;
    void Refresh();
    void ShowSource();

    Ref<SceneObject> _thing;    // that is sold; maybe none
    Ref<SceneObject> _goSource; // shows how to come by the coins that he lacks, ...
    Ref<Image> _source;         // ... which he earns with this

    CurrencyType _currency = CurrencyType::Coin;
    double _cost = 0; // 0: not known yet
    vec3 _ground{0};  // that it hops from
    Tween _hops;
};
