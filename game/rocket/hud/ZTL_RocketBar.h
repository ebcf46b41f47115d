// How many rockets the player holds. Beside it stands the offer to double each new one, or how long that still lasts.
#pragma once
#include "game/hub/wallet/CurrencyBar.h"

class ZTL_RocketBar : public CurrencyBar {
    COMPONENT(ZTL_RocketBar, CurrencyBar)
public:
    // Given, and not called by the game yet
    void ForceUpdate(double value) { ForceUpdateValue(value); }

private:
    void onFirstFrame() override;
    void onAfterFrame() override { ShowDouble(); }
    CValue<double>& _value() const override;
    void ShowDouble();
    void Hop();

    Ref<SceneObject> _goAdd, _goX2;
    Ref<Text> _txtX2TimeLeft;
    int _shown = -2; // seconds; nothing yet
    Tween _hop;
};
