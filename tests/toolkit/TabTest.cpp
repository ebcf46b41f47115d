/*
 * Opens a screen of three tabs from text and checks which events fire, and which content ends up
 * active, as tabs are pressed in and out of turn. open() takes the transition to be tried, press()
 * and run() drive the screen, and TabRecord hears both the system's index event and each tab's own
 * event. Reading the record empties it, so each expectation covers only what came since the last
 * reading.
 */
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "game/toolkit/ui/TabTransitions.h"
#include "tests/ui/UiTest.h"

using namespace Jorrin::JorrinFramework::UI;

namespace {
struct TabRecord : Component {
    COMPONENT(TabRecord, Component)
public:
    // Both operations write to one string, so the order of the two kinds of event is checked too.
    void changed(int index) { lines += std::to_string(index) + " "; }
    void shown(std::string tab) { lines += tab + " "; }
    std::string read() { return std::exchange(lines, {}); }

private:
    std::string lines;
};
DESCRIBE(TabRecord) { OPERATIONS(changed, shown) }

struct TabTest : UiTest {
    void open(const std::string& transition) {
        std::string text = "TabRecord: {}\n/Bar: { Rect: { anchor: Fill, size: 0 }, " + transition + " }\n", tabs;
        for (std::string name : {"A", "B", "C"}) {
            text += "/" + name + ": { Rect: {}, Button: {}, TabButtonSlide: { button: ., buttonIconRect: /" + name +
                    "/Icon }, /Icon: { Rect: {} } }\n/In" + name + ": { Rect: {} }\n";
            tabs += "{ tabButtonComponent: /" + name + ", tabContent: /In" + name +
                    ", onTabSelected: TabRecord.shown(" + name + ") } ";
        }
        show(text + "TabSystem: { transition: /Bar, onTabChanged: TabRecord.changed, tabs: [" + tabs + "] }");
        record = screen->get<TabRecord>();
    }
    void press(const char* name) { screen->find(name)->get<Button>()->_onClick(); }
    std::string active() {
        std::string names;
        // Adding 2 skips the "In", so InA gives "A"; two contents active at once would give "AB".
        for (const char* name : {"InA", "InB", "InC"})
            if (screen->find(name)->active()) names += name + 2;
        return names;
    }
    Ref<TabRecord> record;
};
} // namespace

TEST_F(TabTest, TheChosenTabComesInFromItsSide) {
    open("SlidingTabTransition.canvasRectTransform: .");
    EXPECT_EQ(record->read(), "A A 0 ");
    EXPECT_EQ(active(), "A");
    press("C");
    EXPECT_EQ(record->read(), "2 ");
    // No frame has run since the press: the index event has come, but the content still waits at
    // the side and its own event is due when it arrives.
    EXPECT_EQ(screen->find("InC")->get<Rect>()->anchoredPosition(), vec2(1920, 0));
    // Neither the tab already chosen nor index 3, past the last index of 2, may start anything, so
    // the next reading holds just "C ".
    press("C");
    screen->get<TabSystem>()->SwitchToTab(3);
    run(0.32);
    EXPECT_EQ(record->read(), "C ");
    EXPECT_EQ(active(), "C");
    EXPECT_EQ(screen->find("InA")->get<Rect>()->anchoredPosition(), vec2(0));
    EXPECT_EQ(screen->find("C/Icon")->get<Rect>()->anchoredPosition(), vec2(0, 50));
    EXPECT_EQ(screen->find("A/Icon")->localScale(), vec3(1));
    screen->get<TabSystem>()->NextTab(); // after the last comes the first
    run(0.32);
    EXPECT_EQ(record->read(), "0 A ");
    screen->get<TabSystem>()->PreviousTab();
    EXPECT_EQ(record->read(), "2 ");
}

TEST_F(TabTest, WhoChangesHisMindSeesOnlyTheLastChoice) {
    for (const char* transition : {"FadeTabTransition: {}", "ScaleTabTransition: {}", "InstantTabTransition: {}"}) {
        open(transition);
        press("B");
        run(0.1);
        press("A");
        run(0.1);
        press("C");
        run(0.35);
        EXPECT_EQ(active(), "C") << transition;
        EXPECT_EQ(screen->find("InC")->localScale(), vec3(1)) << transition;
        Ref<CanvasGroup> group = screen->find("InC")->get<CanvasGroup>();
        // A content without a CanvasGroup counts as fully visible.
        EXPECT_TRUE(!group || group->alpha() == 1) << transition;
        World::destroy(screen);
    }
}
