/*
 * Shortcuts for sizing, moving and measuring interface rectangles, and for scrolling a list to one
 * of its entries. The setters for a single axis pass that axis on, and the Translate methods all
 * end in TranslateXY, which adds to the present anchored position.
 */
#include "game/core/extensions/ExtensionsRect.h"

#include "engine/ui/Rect.h"
#include "engine/ui/layout/ScrollView.h"

void ExtensionsRectTransform::SetWidth(Ref<Rect> rect, float width) { rect->setSize(0, width); }
void ExtensionsRectTransform::SetHeight(Ref<Rect> rect, float height) { rect->setSize(1, height); }
void ExtensionsRectTransform::SetAnchoredPositionX(Ref<Rect> rect, float x) { rect->setAnchoredX(x); }
void ExtensionsRectTransform::SetAnchoredPositionY(Ref<Rect> rect, float y) { rect->setAnchoredY(y); }
void ExtensionsRectTransform::TranslateX(Ref<Rect> rect, float x) { TranslateXY(rect, x, 0); }
void ExtensionsRectTransform::TranslateY(Ref<Rect> rect, float y) { TranslateXY(rect, 0, y); }
void ExtensionsRectTransform::TranslateXY(Ref<Rect> rect, float x, float y) {
    rect->setAnchoredPosition(rect->anchoredPosition() + vec2(x, y));
}

float ExtensionsRectTransform::GetPixelPerUnit(Ref<Rect> rect) { return 1 / GetUnitPerPixel(rect); }
// Corner 0 is bottom left and corner 2 top right, so this is the width on the screen over the
// rectangle's own. If 100 units cover 200, it gives 2, and GetPixelPerUnit 0.5. The rectangle's
// width must not be zero.
float ExtensionsRectTransform::GetUnitPerPixel(Ref<Rect> rect) {
    auto corners = rect->worldCorners();
    return (corners[2].x - corners[0].x) / rect->size().x;
}
vec2 ExtensionsRectTransform::ToScreen(Ref<Rect> rect) { return vec2(rect->object().position()); }

void ExtensionsRectTransform::SetWorldCornors(Ref<Rect> rect, const std::vector<vec3>& corners) {
    Ref<SceneObject> above = rect->object().parent();
    Ref<Rect> parent = above ? above->get<Rect>() : nullptr;
    // Nothing changes unless there are exactly four corners and a parent rectangle, whose space
    // they are converted to.
    if (corners.size() != 4 || !parent) return;
    std::array<vec2, 4> local;
    for (size_t i = 0; i < 4; i++) local[i] = parent->toLocal(vec2(corners[i]));
    rect->setAnchoredPosition((local[0] + local[2]) * 0.5f);
    SetWidth(rect, std::abs(local[3].x - local[0].x));
    SetHeight(rect, std::abs(local[1].y - local[0].y));
}

void ExtensionsScrollRect::ScrollTo(Ref<ScrollView> scrollRect, Ref<Rect> target, bool isVertical) {
    // The layout has to be up to date before the content's box and the target's position are read.
    scrollRect->layOutNow();
    if (!scrollRect->content() || !target) return;
    Box content = scrollRect->content()->box();
    // The target's place as a share of the content, on each axis. In a content from -800 to 0, a
    // target at -200 gives 0.75.
    vec2 share = (vec2(target->object().localPosition()) - content.min) / (content.max - content.min);
    scrollRect->setPosition(isVertical ? share.y : share.x);
}
