// Shows how much of a currency the player has in the minigame that is played now.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

class Rect;
class Text;

class CurrencyBar : public Component {
    COMPONENT(CurrencyBar, Component)
public:
    void UpdateValue();                     // counts to what the wallet holds
    void ForceUpdateValue(double newValue); // shows this at once

    CurrencyType Type() const { return _type; }
    Ref<Rect> BarRectTransform() const { return barRectTransform; }

protected:
    virtual CValue<double>& _value() const;

    Ref<Text> _txtCount;

private:
    void onCreate() override;
    void onFirstFrame() override { ForceUpdateValue(_currentValue); } // nobody has seen it count so far
    void onDestroy() override { _tween.kill(); }
    void Show(double value);

    inline static float s_duration = 0.7f; // seconds of counting

    Ref<Rect> barRectTransform;
    CurrencyType _type = CurrencyType::Coin;
    Tween _tween;
    double _currentValue = 0; // that the text shows or heads for
};

// Stands beside a bar and takes the fly-ins that are meant for it.
class CurrencyBarSpread : public Component {
    COMPONENT(CurrencyBarSpread, Component)
    void onCreate() override;
    void onDestroy() override { _sequence.kill(); }
    void OnSpreadStart(Event_Currency_SpreadStart& event) { Receive(event.Info).forget(); }
    Task<> Receive(Currency_Spread_Info info);
    void Await(float reachEndDelay);

    Ref<SceneObject> _target; // the bar's icon: there the others arrive, and it beats
    Ref<CurrencySpreadConfig> _spreadConfig;
    Ref<Template> _spreadPrototype; // carries CurrencySpread
    float _scaleValue = 1.2f;
    Ease _scaleEase = Ease::OutQuart;
    float _scaleDuration = 0.05f; // seconds of half a beat
    int _scaleCount = 8;          // half-beats
    bool _isOverlay = false;      // takes the fly-ins over everything, or those of the minigame's own view
    Ref<CurrencyBar> _bar;
    Tween _sequence;
};
