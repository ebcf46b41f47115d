/*
 * Gives a tab's button its selected or its normal look. The four public calls of the base all end
 * in Show, which differs by kind, with one flag for the look and one for whether it is animated.
 * The kinds that tween stop what still runs on their icon first, since an older tween would go on
 * writing over the new values.
 */
#include "game/toolkit/ui/TabButtons.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(TabButtonBase) { NEEDED(button) }
DESCRIBE(TabButtonShowObject) { NEEDED(selectedObject) }
DESCRIBE(TabButtonChangeSprite) { NEEDED(selectedSprite, buttonImage) }
DESCRIBE(TabButtonScale) {
    NEEDED(buttonBackground, buttonIconRect)
    FIELDS(animationDuration)
}
DESCRIBE(TabButtonSlide) {
    NEEDED(buttonIconRect)
    FIELDS(buttonScaleMultiplier, buttonYOffset, animationDuration, scaleEase, moveYEase)
}

void TabButtonChangeSprite::Show(bool selected, bool animate) {
    // The first selection keeps the picture before it is replaced. A deselection that comes
    // earlier has nothing to restore and leaves the button as it is.
    if (selected && !_originalSprite) _originalSprite = buttonImage->sprite();
    if (_originalSprite) buttonImage->setSprite(selected ? selectedSprite : *_originalSprite);
}

void TabButtonScale::Show(bool selected, bool animate) {
    Ref<SceneObject> icon = &buttonIconRect->object();
    const float scale = selected ? 1.2f : 1;
    Tween::killAll(icon);
    if (animate) {
        tween(scaleTo(icon, scale, animationDuration).ease(selected ? Ease::OutBounce : Ease::OutQuad)).unscaled();
    } else {
        icon->setLocalScale(vec3(scale));
        buttonBackground->setAlpha(selected ? 1 : 0.5f);
    }
}

void TabButtonSlide::Show(bool selected, bool animate) {
    Ref<SceneObject> icon = &buttonIconRect->object();
    // The normal look is a scale of 1 and a height of 0, whatever the icon had at first.
    const float scale = selected ? buttonScaleMultiplier : 1, y = selected ? buttonYOffset : 0;
    Tween::killAll(icon);
    // The scale is tweened on the object and the height on the rect, so both have to be stopped.
    Tween::killAll(buttonIconRect);
    if (animate) {
        tween(scaleTo(icon, scale, animationDuration).ease(scaleEase)).unscaled();
        tween(anchoredAxisTo(buttonIconRect, Axis::Y, y, animationDuration).ease(moveYEase)).unscaled();
    } else {
        icon->setLocalScale(vec3(scale));
        buttonIconRect->setAnchoredY(y);
    }
}

} // namespace Jorrin::JorrinFramework::UI
