// Toast, buttons, touch detector and canvases.
#include "engine/base/Clock.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/extensions/UtilsGUI.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UIButtons.h"
#include "game/core/ui/UINotificationText.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"
#include "game/core/widgets/UITouchDetector.h"
#include "game/core/widgets/WorldCanvas.h"
#include "tests/ui/UiTest.h"

namespace {
using LayersTest = UiTest;

TEST_F(LayersTest, NewToastTakesThePlaceOfTheOld) {
    // PopupRootSetter makes this object the place where toasts and popups go.
    show("/Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }");
    UINotificationText::Push("One");
    run(0.3);
    UINotificationText::Push("Not enough gems!");
    // The second push takes over while the first toast is still showing, and it starts again from
    // alpha 0.
    Ref<UINotificationText> toast = World::find<UINotificationText>();
    EXPECT_EQ(toast->object().parent(), screen->find("Popups"));
    EXPECT_EQ(toast->object().getBelow<Text>()->text(), "Not enough gems!");
    // The picture is chosen from the words: a text that speaks of gems gets the gem.
    EXPECT_EQ(toast->object().getBelow<Image>()->sprite().name, "gem");
    EXPECT_EQ(toast->get<CanvasGroup>()->alpha(), 0);
    run(0.6);
    EXPECT_EQ(toast->get<CanvasGroup>()->alpha(), 1);
    // The toast lives about 1.8 s, counted from the second push: still there at 1.78 s, gone at
    // 1.83 s.
    run(1.18);
    EXPECT_TRUE(toast->object().active());
    run(0.05);
    EXPECT_FALSE(toast->object().active());

    World::destroy(screen);
    // A frame passes so that the old screen is gone before the new one is shown. Without a setter
    // the toast then falls back to the canvas itself.
    frame();
    show("");
    UINotificationText::Push("Three");
    EXPECT_EQ(World::find<UINotificationText>()->object().parent(), screen);
}

TEST_F(LayersTest, WhatAClipMovesIsDrawnAnew) {
    Content::provide("animations/growing", R"(AnimationMachine: {
        layers: [{ states: { Grow: { clip: Grow } } }]
        clips: { Grow: { keys: { Text.size: [[0, 20], [1, 200]] } } }
    })");
    show("/Word: { Rect: {}, Text: { text: Wow }, Animator.machine: animations/growing }");
    Ref<Text> word = screen->getBelow<Text>();
    // Both values are taken before the clip has had time to work, to compare with later.
    const vec2 size = word->preferredSize();
    const uint32_t looks = word->looks();
    run(0.5);
    EXPECT_NE(word->looks(), looks);
    // Halfway between the keys the size is about 110, far more than twice the 20 it starts from.
    // The changed looks make the text be drawn with the new size.
    EXPECT_GT(word->preferredSize().x, 2 * size.x);
}

// Counts its clicks; its Button sits on a child, and the base class must find it there.
struct Counting : UIButtonBase {
    COMPONENT(Counting, UIButtonBase)
    void Button_OnClick() override { clicks++; }

public:
    int clicks = 0;
};
DESCRIBE(Counting) {}

TEST_F(LayersTest, ButtonsMayLieBelowTheirComponent) {
    show("/A: { Rect: { size: 200 }, Counting: {}, /B: { Shape: {}, Button: {} } }\n/Views: { ViewContainer: {} }");
    tap({960, 540});
    EXPECT_EQ(screen->getBelow<Counting>()->clicks, 1);
}

TEST_F(LayersTest, SecondClickWhileAViewLoadsGetsNone) {
    // The slow load leaves time for a second tap before the view has come.
    Assets::setDelay("templates/views/no_internet", 0.2);
    show("/A: { Rect: { size: 200 }, Shape: {}, Button: {}, UIButtonOpenView.view: templates/views/no_internet }\n"
         "/Views: { ViewContainer: {} }");
    std::string got;
    screen->getBelow<UIButtonOpenView>()->eventViewOpened.add(
        [&](Ref<UI::View> view) { got += view ? "view " : "none "; });
    tap({960, 540});
    tap({960, 540});
    run(0.3);
    // The second tap is answered first, at once and with no view; the first gets its view when the
    // load ends after 0.2 s.
    EXPECT_EQ(got, "none view ");
    // The delay outlives the test and would slow the view for those that follow.
    Assets::setDelay("templates/views/no_internet", 0);
}

TEST_F(LayersTest, DragIsNoClick) {
    show("/A: { Rect: { size: 400 }, Shape: {}, UITouchDetector: {} }");
    Ref<UITouchDetector> detector = screen->getBelow<UITouchDetector>();
    std::string got;
    detector->eventPointerDown.add([&] { got += 'd'; });
    detector->eventPointerUp.add([&] { got += 'u'; });
    detector->eventPointerClick.add([&] { got += 'c'; });
    detector->eventBeginDrag.add([&] { got += 'B'; });
    detector->eventDrag.add([&] { got += 'D'; });
    detector->eventEndDrag.add([&] { got += 'E'; });
    tap({960, 540});
    EXPECT_EQ(std::exchange(got, ""), "duc");
    // Moving 40 units with the finger down turns the touch into a drag, so the release gives an up
    // and an end of the drag but no click.
    touch({960, 540}), touch({1000, 540}), touch({1000, 540}, false);
    EXPECT_EQ(got, "dBDuE");
}

TEST_F(LayersTest, PlacesOfTheWorldAndTheScreen) {
    show("/A: { Rect: { at: [100, 50], size: 10 } }");
    Ref<Rect> rect = screen->find("A")->get<Rect>();
    // Both are static and may still hold the canvas and camera of an earlier test; empty, they are
    // found anew.
    UtilsGUI::Canvas = nullptr;
    UtilsGUI::Camera = nullptr;
    World::instantiate(Template::fromText("eye", "tag: MainCamera\nposition: [0, 0, -10]\nCamera: {}"));
    // The layout counts y downwards and anchored points count it upwards, so 50 becomes -50.
    EXPECT_EQ(UtilsGUI::RectTransformToAnchoredPoint(rect), vec2(100, -50));
    EXPECT_EQ(UtilsGUI::ScreenToAnchoredPoint({960, 540, 0}), vec2(0));
    EXPECT_LT(length(UtilsGUI::WorldToAnchoredPoint(vec3(0))), 0.01f);
    Ray ray = UtilsGUI::RectTransformToRay(rect);
    // Any point along the ray must fall back on the rect it came from: 960 + 100 and 540 - 50.
    EXPECT_LT(length(UtilsGUI::WorldToScreenPoint(ray.origin + 5.0f * ray.direction) - vec2(1060, 490)), 0.1f);

    Ref<SceneObject> label = SceneObject::create("Label");
    WorldCanvasUtility::Push(label);
    EXPECT_EQ(label->parent(), WorldCanvasManager::Root);
    EXPECT_EQ(label->parent()->name(), "CanvasWorld");
    EXPECT_EQ(label->parent()->get<Rect>()->size(), vec2(1280, 720));
    // The label takes the scale of the canvas: 1280 by 720 at 0.01 is 12.8 by 7.2 units in the
    // world.
    EXPECT_FLOAT_EQ(label->scale().x, 0.01f);
}
} // namespace
