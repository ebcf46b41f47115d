/*
 * Makes the surface behind a view: a picture as large as the parent that fades in and passes
 * clicks on once it has been up for a moment.
 */
#include "game/core/widgets/Backdrop.h"

#include "engine/base/Clock.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/extensions/ExtensionsUI.h"

DESCRIBE(Backdrop) {}

// Adds a group only when the object has none, so repeated calls give the same one.
Ref<CanvasGroup> ownCanvasGroup(SceneObject& object) {
    Ref<CanvasGroup> group = object.get<CanvasGroup>();
    return group ? group : object.add<CanvasGroup>();
}

Ref<Backdrop> Backdrop::Spawn(SceneObject& front, Color color, const Sprite& sprite) {
    Ref<SceneObject> object = SceneObject::create(front.name() + " Background", front.parent());
    // Takes the front's own place among its siblings, so that it comes beneath the front and not
    // last, over it.
    object->setSiblingIndex(front.siblingIndex());
    ExtensionsRectTransform::StretchByParent(object->add<Rect>());

    Ref<Backdrop> backdrop = object->add<Backdrop>();
    if (sprite) {
        Ref<Image> image = object->add<Image>();
        image->setSprite(sprite);
        backdrop->picture = image;
    } else
        backdrop->picture = object->add<Shape>();
    // Starts clear and keeps the wanted alpha for FadeIn: a colour with alpha 0.8 fades from 0 to
    // 0.8.
    backdrop->picture->setColor(color.withAlpha(0));
    backdrop->alpha = color.a;
    return backdrop;
}

void Backdrop::onEnable() { shownAt = gameClock.unscaledTime; }
void Backdrop::onPointerClick(const PointerEvent&) {
    constexpr double hasty = 0.5; // seconds
    // If it was shown at 10.0, a click at 10.3 is dropped and one at 10.5 counts. Unscaled time
    // keeps this working while the game is paused.
    if (gameClock.unscaledTime - shownAt >= hasty) onClick();
}

TweenStep Backdrop::FadeIn(float duration) const { return fadeTo(picture, alpha, duration).ease(Ease::Linear); }
