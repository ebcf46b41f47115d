/*
 * Builds small screens from text and checks where elements end up, how layouts, lists and bars
 * behave, and that changes reach the drawn picture. A typical test goes from show(), which makes
 * the objects, through a call or a touch that changes them to frame(), which lets the interface
 * catch up; spot() then gives the resulting corners as text. World positions are screen pixels
 * with y upwards, and the expected numbers belong to a screen of 1920 by 1080 unless a test
 * resizes it.
 */
#include "engine/render/gpu/Framebuffer.h"
#include "engine/render/gpu/Picture.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/layout/ScrollView.h"
#include "tests/ui/UiTest.h"

namespace {
// Lower left and upper right corner, rounded to whole pixels: left, bottom, right, top.
std::string spot(const Ref<SceneObject>& object) {
    auto corners = object->get<Rect>()->worldCorners();
    return format("{0:0} {1:0} {2:0} {3:0}", corners[0].x, corners[0].y, corners[2].x, corners[2].y);
}
} // namespace

TEST_F(UiTest, PlacesInTheWorldArePixelsOnEveryScreen) {
    // Here at counts inwards from the anchored edge, and downwards from the middle: Middle is
    // centred at (960 + 10, 540 - 20).
    show("/Corner: { Rect: { anchor: TopRight, at: [40, 30], size: [100, 50] } }\n"
         "/Middle: { Rect: { at: [10, 20], size: 100 } }\n"
         "/Foot: { Rect: { anchor: FillBottom, size: [-200, 60] } }\n"
         "/Safe: { SafeArea: {}, /Stick: { Rect: { anchor: BottomLeft, at: [70, 44], size: 200 } } }");
    struct Case {
        ivec2 size;
        vec4 insets;
        const char *corner, *middle, *foot, *stick;
    };
    // Sizes are meant for 1920 by 1080 and scale by the smaller of the two ratios: 1440 by 1080
    // gives min(0.75, 1), so Corner is 75 wide and ends 40 * 0.75 = 30 from the right, at 1410. An
    // inset shifts what lies in the SafeArea, 100 + 70 = 170 for Stick, while Corner still counts
    // from the edge of the screen.
    const Case cases[] = {
        {{1920, 1080}, vec4(0), "1780 1000 1880 1050", "920 470 1020 570", "100 0 1820 60", "70 44 270 244"},
        {{1280, 720}, vec4(0), "1187 667 1253 700", "613 313 680 380", "67 0 1213 40", "47 29 180 163"},
        {{2340, 1080}, {100, 0, 100, 0}, "2200 1000 2300 1050", "1130 470 1230 570", "100 0 2240 60", "170 44 370 244"},
        {{1440, 1080}, vec4(0), "1335 1020 1410 1058", "690 488 765 563", "75 0 1365 45", "53 33 203 183"},
    };
    for (const Case& c : cases) {
        Screen::resize(c.size);
        Interface::setSafeInsets(c.insets);
        frame(), frame();
        EXPECT_EQ(spot(screen->find("Corner")), c.corner) << c.size.x;
        EXPECT_EQ(spot(screen->find("Middle")), c.middle) << c.size.x;
        EXPECT_EQ(spot(screen->find("Foot")), c.foot) << c.size.x;
        EXPECT_EQ(spot(screen->find("Safe/Stick")), c.stick) << c.size.x;
    }
}

TEST_F(UiTest, ElementsMoveByTheirObjectsAndByTheirAnchors) {
    show("/Panel: { Rect: { size: [400, 200] }, /Icon: { Rect: { anchor: Right, at: [10, 0], size: 50 } } }");
    Ref<Rect> panel = screen->find("Panel")->get<Rect>(), icon = screen->find("Panel/Icon")->get<Rect>();
    // The right edge of Panel is at 1160. The icon ends 10 before it, so its centre lies 10 + 25 =
    // 35 left of the anchor.
    EXPECT_EQ(icon->anchoredPosition(), vec2(-35, 0));
    icon->object().setPosition({960, 540, 0}); // an icon that flies elsewhere keeps its place there
    EXPECT_EQ(icon->anchoredPosition(), vec2(-200, 0));
    frame();
    EXPECT_EQ(spot(&icon->object()), "935 515 985 565");
    panel->setSize(0, 600); // at once, before the next frame
    // Panel now ends at 960 + 300 = 1260, and the icon keeps its -200 from there.
    EXPECT_EQ(spot(&icon->object()), "1035 515 1085 565");
    icon->setAnchors({0, 0}, {1, 1});
    // Stretched over Panel, from (660, 440) to (1260, 640), the offsets act as margins: 660 + 20,
    // 440 + 30, 1260 - 40, 640 - 50.
    icon->setOffsets({20, 30}, {-40, -50});
    EXPECT_EQ(spot(&icon->object()), "680 470 1220 590");
    EXPECT_TRUE(icon->contains({690, 480}));
    EXPECT_FALSE(icon->contains({690, 460}));
}

TEST_F(UiTest, WhatMovesWhileTheScreenChangesStaysWhereItHangs) {
    show("/Panel: { Rect: { anchor: Fill, size: 0 }, /Plain: { /Icon: { Rect: { anchor: TopRight, size: 50 } } } }");
    Ref<SceneObject> icon = screen->find("Panel/Plain/Icon");
    // No frame comes between this move and the resize. The move has to count against the old
    // screen, as 10 and 20 pixels from the corner; taken against the new width, the icon would
    // hang 420 pixels too far in.
    icon->setLocalPosition(icon->localPosition() + vec3(-10, -20, 0));
    Screen::resize({2340, 1080});
    frame();
    EXPECT_EQ(spot(icon), "2280 1010 2330 1060");
}

TEST_F(UiTest, LayoutsPlaceTheirChildrenAndCanBeSwitchedOff) {
    show(
        "/Row: { Rect: { anchor: TopLeft, size: [500, 100] }, RowLayout: { spacing: 10, align: Center }\n"
        "    /A: { Rect: { size: 50 } }, /B: { Rect: { size: [80, 40] } } }\n"
        "/Grid: { Rect: { anchor: TopLeft, size: [230, 10] }, GridLayout: { cell: 100, spacing: 20, fitHeight: true }\n"
        "    /A: { Rect: { size: 100 } }, /B: { Rect: { size: 100 } }, /C: { Rect: { size: 100 } } }");
    // 50 + 10 + 80 = 140 of the 500 are used, so centring starts at 180.
    EXPECT_EQ(spot(screen->find("Row/A")), "180 1005 230 1055");
    EXPECT_EQ(spot(screen->find("Row/B")), "240 1010 320 1050");
    // Two columns fit, as 100 + 20 + 100 = 220 is within 230; C opens the second row, and the
    // height fits itself to 220.
    EXPECT_EQ(spot(screen->find("Grid/C")), "0 860 100 960");
    EXPECT_EQ(screen->find("Grid")->get<Rect>()->size(), vec2(230, 220));

    screen->find("Row")->get<RowLayout>()->setEnabled(false);
    World::destroy(screen->find("Row/A"));
    frame();
    EXPECT_EQ(spot(screen->find("Row/B")), "240 1010 320 1050");
}

TEST_F(UiTest, ListsScrollToWhatIsAsked) {
    show("/List: { Rect: { size: [300, 400] }, ScrollView: { content: /List/Lines }, TouchArea: {}, ClipArea: {}\n"
         "    /Lines: { Rect: { anchor: FillTop, size: [0, 10] }, ColumnLayout: { fitHeight: true } } }");
    Ref<SceneObject> lines = screen->find("List/Lines");
    Ref<ScrollView> list = screen->find("List")->get<ScrollView>();
    EXPECT_EQ(list->position(), 1); // everything fits: the start
    Ref<Template> line = Template::fromText("line", "Rect: { size: [300, 100] }");
    for (int i = 0; i < 10; i++) World::instantiate(line, lines);
    // The new lines are placed at once, without waiting for a frame, so that the height and the
    // positions below are up to date.
    list->layOutNow();
    EXPECT_EQ(lines->get<Rect>()->size().y, 1000);
    EXPECT_EQ(list->position(), 1);
    // Position 1 is the start and 0 the end of the 1000 - 400 = 600 pixels of travel. Child 4 ends
    // 500 below the top, so 100 pixels bring it just into view.
    list->show(lines->child(4)->get<Rect>());
    EXPECT_FLOAT_EQ(list->position(), 1 - 100 / 600.0f);
    list->show(lines->child(3)->get<Rect>()); // seen already
    EXPECT_FLOAT_EQ(list->position(), 1 - 100 / 600.0f);
    list->setPosition(0);
    frame();
    EXPECT_EQ(spot(lines->child(9)), "810 340 1110 440");

    // A finger pulls it, and it never stays beyond its ends.
    touch({960, 600}), touch({960, 560}), touch({960, 500});
    EXPECT_GT(list->position(), 0.05f);
    // This pull goes far past the end, and after the release the list settles back at exactly 0.
    touch({960, 900}), touch({960, 900}, false);
    for (int i = 0; i < 100; i++) frame();
    EXPECT_EQ(list->position(), 0);
}

TEST_F(UiTest, ListsFollowOneFingerAndStopUnderIt) {
    show("/List: { Rect: { size: [300, 400] }, ScrollView: { content: /List/Lines }, TouchArea: {}, ClipArea: {}\n"
         "    /Lines: { Rect: { anchor: FillTop, size: [0, 4000] }, TouchArea: {}, Button: {} } }");
    Ref<SceneObject> lines = screen->find("List/Lines");
    auto height = [&] { return lines->position().y; };
    float start = height();
    touch({960, 400}), touch({960, 400}, true, 2);
    for (float y : {450, 500})
        for (int finger : {1, 2}) touch({960, y}, true, finger);
    // Both fingers moved 100, and the list follows just one of them, so 100 and not 200.
    EXPECT_FLOAT_EQ(height() - start, 100);
    touch({960, 500}, false, 2), touch({960, 550}), touch({960, 600}), touch({960, 600}, false);
    EXPECT_GE(height() - start, 200); // the other one goes on
    float before = height();
    frame();
    EXPECT_GT(height(), before + 5); // it glides
    touch({960, 500});               // on a button in it
    before = height();
    frame();
    EXPECT_EQ(height(), before);
    // While that one rests, another one can't send it away.
    for (float y : {450, 500, 550, 600}) touch({960, y}, true, 2);
    touch({960, 600}, false, 2);
    before = height();
    frame();
    EXPECT_EQ(height(), before);
}

TEST_F(UiTest, AWheelTurnsOnlyTheListOnTop) {
    show("/List: { Rect: { size: [300, 400] }, ScrollView: { content: /List/Lines }, TouchArea: {}\n"
         "    /Lines: { Rect: { anchor: FillTop, size: [0, 4000] } } }\n"
         "/Dim: { active: false, extends: ui/dim }");
    Ref<ScrollView> list = screen->find("List")->get<ScrollView>();
    Input::feedHover({960, 540});
    Input::feedWheel(-1);
    frame();
    float turned = list->position();
    EXPECT_LT(turned, 1);
    // Dim covers the list, so the wheel turns nothing although the pointer still hovers over the
    // same place.
    screen->find("Dim")->setActive(true);
    frame();
    Input::feedWheel(-1);
    frame();
    EXPECT_EQ(list->position(), turned);
    Input::feedHover({-1, -1}); // out of the way of other tests
}

TEST_F(UiTest, BarsNeverGetShorterThanTheyAreHigh) {
    show("/Bar: { extends: ui/bar, Rect: { size: [316, 56] }, Slider: { min: 10, max: 20 } }");
    Ref<Slider> slider = screen->find("Bar")->get<Slider>();
    Ref<SceneObject> fill = screen->find("Bar/Way/Fill");
    // The way is 300 wide. 15 is half of the range from 10 to 20, 99 is cut to 20, and 10.1 would
    // give 3 pixels but gets the height of 40.
    for (auto [value, width] : {std::pair{15.0f, 150.0f}, {99.0f, 300.0f}, {10.1f, 40.0f}}) {
        slider->setValue(value);
        EXPECT_FLOAT_EQ(fill->get<Rect>()->size().x, width) << value;
    }
    slider->setValue(15);
    slider->get<Rect>()->setSize(0, 616);
    frame();
    EXPECT_FLOAT_EQ(fill->get<Rect>()->size().x, 300);
    // At the minimum the fill is hidden, as the smallest width would leave a stub of 40.
    slider->setValue(10);
    EXPECT_FALSE(fill->active());
}

TEST_F(UiTest, WrongNamesInContentAreReportedAndHarmless) {
    show("/Odd: { Rect.anchor: TopLeftt, Shape.candy: leef, Text: { style: buton, text: Hi }, Image.sprite: gemm }");
    // Four mistakes in one text, each with its own report: one doesn't keep the others from being
    // read.
    for (const char* part : {"no candy 'leef'; did you mean 'leaf'?", "no text style 'buton'; did you mean 'button'?",
                             "no icon 'gemm'; did you mean 'gem'?", "'TopLeftt' is no anchor"})
        EXPECT_NE(log.errors().find(part), std::string::npos) << part << "\n" << log.errors();
}

// What stays the same isn't drawn anew: each way to change an element has to say so.
TEST_F(UiTest, EveryChangeIsInTheNextPicture) {
    ASSERT_TRUE(Screen::open({.size = {480, 270}, .hidden = true}));
    show("/Group: { CanvasGroup: {}\n"
         "    /Words: { Rect: { at: [-500, 0], size: 400 }, Text: { text: One, style: title } }\n"
         "    /Icon: { Rect: { at: [0, 0], size: 400 }, Image: { sprite: coin, fill: Up } }\n"
         "    /Body: { Rect: { at: [500, 0], size: 400 }, Shape: { candy: leaf, disabledCandy: sun, lip: 40, fill: Up "
         "} }\n"
         "    /Dots: { Rect: { at: [0, 400], size: 80 }, Dots: {} } }");
    auto words = screen->getBelow<Text>();
    auto icon = screen->getBelow<Image>();
    auto body = screen->getBelow<Shape>();
    // The changes add up, so their order matters: each has to be visible on top of those before
    // it. The tag keeps the word Two and differs only in colour, and the icon is switched off
    // after its own changes are done.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"text", [&] { words->setText("Two"); }},
        {"style", [&] { words->setStyle("number"); }},
        {"tag", [&] { words->setText("<color=#FF0000>Two</color>"); }},
        {"sprite", [&] { icon->setSprite({"gem"}); }},
        {"grey", [&] { icon->setGrey(true); }},
        {"picture's part", [&] { icon->setFillAmount(0.5f); }},
        {"tint", [&] { icon->setTint(Color(0, 1, 0)); }},
        {"alpha", [&] { icon->setAlpha(0.5f); }},
        {"candy", [&] { body->setCandy("gum"); }},
        {"pressed", [&] { body->setPressed(1); }},
        {"disabled", [&] { body->setDisabled(true); }},
        {"shape's part", [&] { body->setFillAmount(0.5f); }},
        {"colours", [&] { body->setColors(Color(1, 0, 0), Color(0, 0, 1)); }},
        {"count", [&] { screen->getBelow<Dots>()->setCount(3); }},
        {"place", [&] { icon->object().setLocalPosition({30, 0, 0}); }},
        {"turn", [&] { icon->object().setLocalEuler({0, 0, 30}); }},
        {"size", [&] { body->get<Rect>()->setSizeDelta(vec2(300)); }},
        {"group", [&] { screen->getBelow<CanvasGroup>()->setAlpha(0.5f); }},
        {"switched off", [&] { icon->object().setActive(false); }},
        {"screen", [&] { Screen::resize({400, 270}); }},
    };
    auto picture = [&] {
        frame();
        bindScreen();
        clearPicture(true, false);
        Interface::draw();
        return Screen::capture().pixels;
    };
    for (const auto& [what, change] : changes) {
        // Two pictures let the screen settle. The next two have to be equal, or a difference after
        // the change would prove nothing.
        picture(), picture();
        const auto before = picture();
        EXPECT_TRUE(picture() == before) << what;
        change();
        EXPECT_FALSE(picture() == before) << what;
    }
    Screen::close();
}
