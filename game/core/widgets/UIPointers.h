// Elements that answer a finger by a change of size.
// Given, and not called by the game yet
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/core/components/CachedComponent.h"

class Button;

// Gets smaller under a finger.
class UIGraphicPressable : public CachedComponent,
                           public PointerDownHandler,
                           public PointerUpHandler,
                           public PointerEnterHandler,
                           public PointerExitHandler {
    COMPONENT(UIGraphicPressable, CachedComponent)
public:
    void ScaleUp();   // to the pressed size ...
    void ScaleDown(); // ... and back

protected:
    virtual bool pressable() { return true; }

private:
    void onCreate() override;
    void onDisable() override;
    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override;
    void onPointerEnter(const PointerEvent&) override;
    void onPointerExit(const PointerEvent&) override;
    Tween& scaling();

    Ref<SceneObject> _tfTarget; // the own object when not given
    vec2 _scaleValue{1, 0.9f};  // at rest, pressed
    float _scaleSpeed = 1;      // a second
    bool _isDown = false;
    Tween _tween;
};

// The same for a button, while it can be pressed.
class UIGraphicScale : public UIGraphicPressable {
    COMPONENT(UIGraphicScale, UIGraphicPressable)
    bool pressable() override;
    Ref<Button> _button;
};
