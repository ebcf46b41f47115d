/*
 * Small components that each adjust one thing on their object: a layout, a scroll position, a
 * picture part, anchors or a rotation. References that content left empty are looked up on first
 * use, and where nothing is found, nothing is done.
 */
#include "game/core/widgets/UILayouts.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/layout/ScrollView.h"

DESCRIBE(UILayoutOptimize) {
    FIELDS(_waitForFrameCount, _layoutGroup)
    OPERATIONS(HandleOptimize)
}
DESCRIBE(UIScrollViewRestore) {
    FIELDS(_scrollRect)
    OPERATIONS(Restore)
}
DESCRIBE(UIRawImageScroller) { FIELDS(_image, _x, _y) }
DESCRIBE(UISafeArea) {
    FIELDS(_conformX, _conformY, _refreshOnUpdate)
    OPERATIONS(Refresh)
}
DESCRIBE(UILookAtCamera) {}

void UILayoutOptimize::HandleOptimize() {
    // An earlier run still waiting would switch the layout off in the middle of this one.
    _routine.stop();
    _routine = routine(optimize());
}
void UILayoutOptimize::onDisable() {
    _routine.stop();
    // A stopped routine doesn't reach its last line, so the layout has to be switched off here.
    if (_layoutGroup) _layoutGroup->setEnabled(false);
}
Task<> UILayoutOptimize::optimize() {
    if (!_layoutGroup) _layoutGroup = get<Layout>();
    if (!_layoutGroup) co_return;
    _layoutGroup->setEnabled(true);
    for (int i = 0; i < _waitForFrameCount; i++) co_await endOfFrame();
    _layoutGroup->layOutNow(); // its own turn would come after the end of the frame
    _layoutGroup->setEnabled(false);
}

void UIScrollViewRestore::Restore() {
    if (!_scrollRect) _scrollRect = object().getBelow<ScrollView>();
    // The start is 0 for a horizontal list and 1 for any other.
    if (_scrollRect) _scrollRect->setPosition(_scrollRect->isHorizontal() ? 0 : 1);
}

void UIRawImageScroller::onFrame() {
    if (!_image) _image = get<RawImage>();
    if (!_image) return;
    vec2 by = vec2(_x, -_y) * gameClock.deltaTime;
    // Both corners move by the same amount, so the part keeps its size and only its place in the
    // picture changes.
    _image->setPart({_image->part().min + by, _image->part().max + by});
}

void UISafeArea::onFrame() {
    if (_refreshOnUpdate) Refresh();
}
void UISafeArea::Refresh() {
    vec4 insets = Interface::safeInsets(); // left, top, right, bottom
    vec2 screen = Interface::screenSize();
    Ref<Rect> rect = get<Rect>();
    // Compares the insets as they came, which is why they are stored before the unwanted
    // directions are set to 0 below.
    if (!rect || (insets == _lastInsets && screen == _lastScreen)) return;
    _lastInsets = insets;
    _lastScreen = screen;
    if (!_conformX) insets.x = insets.z = 0;
    if (!_conformY) insets.y = insets.w = 0;
    // Anchors count from the bottom left, so the bottom inset goes into min and the top one into
    // max. On a screen of 1000 by 2000 with 100 taken at the top and 50 at the bottom, y runs from
    // 0.025 to 0.95.
    vec2 min = vec2(insets.x, insets.w) / screen, max = 1.0f - vec2(insets.z, insets.y) / screen;
    // Dividing by a size of 0 gives infinity or no number at all, and neither passes for both
    // corners.
    if (glm::all(glm::greaterThanEqual(vec4(min, max), vec4(0)))) rect->setAnchors(min, max); // not without a screen
}

void UILookAtCamera::onFirstFrame() {
    // Looked up once; without a main camera at the first frame the object is never turned.
    if (Ref<Camera> camera = Camera::main()) _trans = &camera->object();
}
void UILookAtCamera::onFrame() {
    if (_trans) object().setRotation(lookRotation(object().position() - _trans->position()));
}
