/*
 * Tries small widgets on screens written as text: countdowns, frame animations, fading groups,
 * press scaling, safe areas and lists. A test builds its screen with show, finds components
 * through on, lets time pass with run and compares what is visible. Where events matter, listeners
 * append words to story, so a single comparison checks their number and order.
 */
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/core/widgets/UIGroup.h"
#include "game/core/widgets/UIImageAnimated.h"
#include "game/core/widgets/UILayouts.h"
#include "game/core/widgets/UIPointers.h"
#include "game/core/widgets/UI_Text_TimeCountdown.h"
#include "tests/ui/UiTest.h"

namespace {
class WidgetsTest : public UiTest {
protected:
    // Looks the object up anew at each call, so it also serves after show has been called again.
    template<class T> Ref<T> on(const char* name) { return screen->find(name)->get<T>(); }
    std::string story;
};

TEST_F(WidgetsTest, CountdownsShowTheTimeThatIsLeft) {
    show("/Long: { Text: {}, UI_Text_TimeCountdownHMS: {} }\n/Short: { Text: {}, UI_Text_TimeCountdownMS: {} }\n"
         "/Own: { Text: {}, UI_Text_TimeCountdownMS: { textFormat: \"{0}m {1}s\" } }");
    // Seconds are rounded up before they are split: 59.5 becomes 60 and reads 00:01:00, 3599.2
    // becomes a full hour, and 0.5 still shows one second. Thus zero appears only when no time is
    // left, and then the text is switched off as well. A format of one's own gets bare numbers,
    // "2m 5s" instead of "02:05".
    struct {
        const char* countdown;
        float time;
        const char* text;
    } const cases[] = {{"Long", 3661, "01:01:02"},    {"Long", 0.5f, "00:00:01"}, {"Long", 59.5f, "00:01:00"},
                       {"Long", 3599.2f, "01:00:00"}, {"Long", 0, "00:00:00"},    {"Short", 59.2f, "01:00"},
                       {"Short", 125, "02:05"},       {"Own", 125, "2m 5s"}};
    for (auto& c : cases) {
        on<UI_Text_TimeCountdown>(c.countdown)->Construct(c.time);
        EXPECT_EQ(on<Text>(c.countdown)->text(), c.text);
        EXPECT_EQ(on<Text>(c.countdown)->enabled(), c.time > 0);
    }
    auto countdown = on<UI_Text_TimeCountdown>("Short");
    countdown->EventTimeUp.add(this, [&] { story += "up "; });
    // The time runs out early in the wait. The event must come once, and what remains must be
    // exactly 0, not a little below.
    countdown->Construct(0.035f);
    run(0.1);
    EXPECT_EQ(story, "up ");
    EXPECT_EQ(countdown->TimeRemain(), 0);
    EXPECT_FALSE(on<Text>("Short")->enabled());
}

TEST_F(WidgetsTest, PicturesMoveFrameByFrame) {
    // The film starts inactive so that the listeners are there before it plays; otherwise "1/4"
    // would be missed.
    show("/Film: { active: false, Image: {}, UIImageAnimated: { fps: 10, frames: [coin, gem, cup, star] } }");
    auto film = on<UIImageAnimated>("Film");
    auto shown = [&] { return on<Image>("Film")->sprite().name; };
    film->OnAnimated.add(this, [&](int number, int count) { story += format("{}/{} ", number, count); });
    film->OnStop.add(this, [&] { story += "stop "; });
    screen->find("Film")->setActive(true);
    // At 10 fps a picture lasts 0.1 s: coin at 0.05 s, gem at 0.15 s, and at 0.45 s the film is
    // past its fourth and stays on star.
    run(0.05);
    EXPECT_EQ(shown(), "coin");
    run(0.1);
    EXPECT_EQ(shown(), "gem");
    run(0.3);
    EXPECT_EQ(shown(), "star");
    EXPECT_EQ(story, "1/4 2/4 3/4 4/4 stop ");
    film->PlayReverse();
    // Backwards it shows star, cup, then gem from 0.2 to 0.3 s. Once it is through, the object is
    // switched off, unlike after playing forwards.
    run(0.25);
    EXPECT_EQ(shown(), "gem");
    run(0.3);
    EXPECT_FALSE(film->object().active());
}

TEST_F(WidgetsTest, AGroupFadesInFromWhereItIs) {
    show("/Panel: { CanvasGroup: { alpha: 0.5 }, UIGroup: {} }");
    auto group = on<UIGroup>("Panel");
    group->OnShowComplete.add(this, [&] { story += "shown "; });
    group->OnHideComplete.add(this, [&] { story += "hidden "; });
    group->Show();
    run(0.17);
    EXPECT_EQ(story, "shown ");
    group->Hide(false);
    // Input stops at the moment of the call, while the object stays active until the fade is over.
    EXPECT_FALSE(on<CanvasGroup>("Panel")->interactable());
    run(0.1);
    EXPECT_TRUE(group->object().active());
    run(0.12);
    EXPECT_EQ(story, "shown hidden ");
    EXPECT_FALSE(group->object().active());
    // A group that is already hidden does not report it a second time.
    group->Hide(true);
    EXPECT_EQ(story, "shown hidden ");
}

TEST_F(WidgetsTest, WhatIsPressedGetsSmaller) {
    show("/Go: { Rect: { size: 300 }, Shape: {}, Button: {}, UIGraphicScale: {} }");
    auto size = [&] { return screen->find("Go")->localScale().x; };
    touch({960, 540});
    run(0.15);
    EXPECT_FLOAT_EQ(size(), 0.9f);
    touch({960, 540}, false);
    run(0.15);
    EXPECT_FLOAT_EQ(size(), 1);
    on<Button>("Go")->setInteractable(false);
    touch({960, 540});
    // The same wait as above, in which an enabled button did shrink, so a size of 1 means that the
    // press was ignored.
    run(0.15);
    EXPECT_FLOAT_EQ(size(), 1);
}

TEST_F(WidgetsTest, ElementsKeepTheirPlace) {
    Interface::setSafeInsets({192, 108, 0, 0});
    show("/Safe: { Rect: { anchor: Fill, size: 0 }, UISafeArea: { conformY: false } }\n"
         "/Row: { Rect: { size: 500 }, RowLayout: {}, UILayoutOptimize: {}, /A: { Rect: { size: 100 } }, /B: { Rect: { "
         "size: 100 } } }");
    // The left inset of 192 moves the anchor to 0.1, a tenth of a width of 1920. The 108 on the
    // other axis has no effect because of conformY: false.
    EXPECT_EQ(on<Rect>("Safe")->anchorMin(), vec2(0.1f, 0));
    EXPECT_EQ(on<Rect>("Safe")->anchorMax(), vec2(1, 1));
    run(0.05);
    // The layout is switched off after it has done its work. B must still stand 100, the width of
    // A, to the right of it.
    EXPECT_FALSE(on<RowLayout>("Row")->enabled());
    EXPECT_EQ(screen->find("Row/B")->localPosition().x - screen->find("Row/A")->localPosition().x, 100);
}

TEST_F(WidgetsTest, ListsBeginAtTheirStart) {
    for (bool horizontal : {false, true}) {
        show(std::string("/List: { Rect: { size: 100 }, UIScrollViewRestore: {}, /All.Rect: { size: 500 } }\n") +
             "/List.ScrollView: { content: /List/All, horizontal: " + (horizontal ? "true }" : "false }"));
        auto list = on<ScrollView>("List");
        list->setPosition(0.5f);
        EXPECT_FLOAT_EQ(list->position(), 0.5f);
        list->object().setActive(false);
        list->object().setActive(true);
        // Switching the list off and on takes it from the middle back to its beginning, which is
        // position 0 for a horizontal list but 1 for a vertical one.
        EXPECT_EQ(list->position(), horizontal ? 0 : 1);
    }
}
} // namespace
