// What popups and views have in common.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"

class CanvasGroup;
class Graphic;

// Fades and locks all that belongs to the object; made when content has none.
Ref<CanvasGroup> ownCanvasGroup(SceneObject& object);

// Darkens what lies behind an object, and takes its touches.
class Backdrop : public Component, public PointerClickHandler {
    COMPONENT(Backdrop, Component)
public:
    // Over the whole parent of the object; clear at first.
    static Ref<Backdrop> Spawn(SceneObject& front, Color color, const Sprite& sprite = {});
    TweenStep FadeIn(float duration) const;

    Event<> onClick; // not of the second tap of those that have opened it

private:
    void onEnable() override;
    void onPointerClick(const PointerEvent&) override;

    Ref<Graphic> picture;
    float alpha = 1;
    double shownAt = 0; // unscaled seconds
};
