// What popups and views have in common.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/pointer/PointerEvent.h"

// Fades and locks all that belongs to the object; made when content has none.
Ref<CanvasGroup> ownCanvasGroup(SceneObject& object);

// Darkens what lies behind an object, and takes its touches.
class Backdrop : public Component, public PointerClickHandler {
    COMPONENT(Backdrop, Component)
public:
    // Over the whole parent of the object; clear at first.
    static Ref<Backdrop> Spawn(SceneObject& front, Color color, const Sprite& sprite = {});
    TweenStep FadeIn(float duration) const;

    Event<> onClick;

private:
    void onPointerClick(const PointerEvent&) override { onClick(); }
    Ref<Graphic> picture;
    float alpha = 1;
};
