/*
 * Raises an element whose lower edge is less than 160 units above its parent's, up to that height.
 */
#include "game/hub/ads/AboveBanner.h"

#include "engine/ui/Rect.h"

DESCRIBE(AboveBanner) {}

void AboveBanner::arrange() {
    constexpr float strip = 90, room = 70;
    Ref<Rect> rect = get<Rect>();
    const float foot = object().localPosition().y + rect->box().min.y - rect->parentBox().min.y;
    // A foot at 100 moves up by 60, while one at 160 or higher stays.
    if (foot < strip + room) rect->setAnchoredY(rect->anchoredPosition().y + strip + room - foot);
}
