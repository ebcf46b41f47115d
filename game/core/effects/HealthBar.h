// Bars that show how much health is left: red at once, and yellow behind it for what was just lost.
#pragma once
#include "engine/base/CValue.h"
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"

class Rect;
class Slider;
class Text;

// What a character's health knows of its bar.
class HealthBarBase : public CachedComponent {
    COMPONENT(HealthBarBase, CachedComponent)
public:
    virtual void Init(float maxHp, float hp) = 0;
    virtual void TakeDamage(float damage, bool immediately) = 0;
    virtual void Hide() = 0;
};

// Stands in the world, on a canvas of its own, and jumps a little at each hit.
class HealthBar : public HealthBarBase {
    COMPONENT(HealthBar, HealthBarBase)
public:
    struct HealthBarConfig {
        RECORD(HealthBarConfig)
        vec2 normalSizeDelta{15, 2};  // of a full bar
        float delayToChangeHp = 0.1f; // until the yellow bar follows
        float durationChangeRedHp = 0.1f;
        float durationChangeYellowHp = 0.5f;
        float scaleUp = 1.2f;
        float scaleDuration = 0.25f;
        Ease scaleEase = Ease::Linear;
        bool manuallyInitialize = true; // otherwise it begins with:
        float defaultHp = 100;
    };

    void Init(float maxHp, float hp) override;
    void TakeDamage(float damage, bool immediately) override;
    void Hide() override { object().setActive(false); }
    CValue<float>& MaxHealth() { return _maxHealth; }
    CValue<float>& Health() { return _health; }
    Event<> EventDie;

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onDestroy() override;
    void showText();

    Ref<SceneObject> _root; // jumps
    Ref<Rect> _barFrame, _barYellow, _barRed;
    Ref<Text> _textHP; // may be missing
    HealthBarConfig _config;
    CValue<float> _maxHealth{0}, _health{0};
    Tween _tweenChangeRedHp, _tweenChangeYellowHp, _tweenScale;
};

// Lies on the screen.
class HealthBarUI : public HealthBarBase {
    COMPONENT(HealthBarUI, HealthBarBase)
public:
    struct HealthBarConfig {
        RECORD(HealthBarConfig)
        float delayToChangeHp = 0.1f;
        float durationChangeRedHp = 0.1f;
        float durationChangeYellowHp = 0.5f;
    };

    void Init(float maxHp, float hp) override;
    void TakeDamage(float damage, bool immediately) override;
    void Hide() override { object().setActive(false); }
    Event<> EventDie;

private:
    void onDestroy() override;

    Ref<Slider> _barRed, _barYellow;
    Ref<Text> _textHP;
    HealthBarConfig _config;
    bool _useTextPercent = false; // "25%"
    float _maxHealth = 0, _health = 0;
    Tween _tweenRed, _tweenYellow;
};
