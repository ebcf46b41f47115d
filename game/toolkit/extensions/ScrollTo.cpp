/*
 * Scrolls a list along its one axis until the target's position lies mid-window.
 */
#include "game/toolkit/extensions/ScrollTo.h"

namespace Jorrin::JorrinFramework::ExtensionMethods {

void ScrollViewExtension::ScrollTo(ScrollView& scrollView, Ref<Rect> target) {
    // The sizes and positions read below must be current.
    scrollView.layOutNow();
    const int axis = scrollView.isHorizontal() ? 0 : 1;
    const Ref<Rect> content = scrollView.content();
    const float window = scrollView.viewport()->size()[axis], rest = content->size()[axis] - window;
    if (rest <= 0) return;
    const float place = content->object().toLocal(target->object().position())[axis] - content->box().min[axis];
    // With a window of 100, content of 300 and a place of 150, this is (150 - 50) / 200 = 0.5.
    scrollView.setPosition((place - window / 2) / rest);
}

} // namespace Jorrin::JorrinFramework::ExtensionMethods
