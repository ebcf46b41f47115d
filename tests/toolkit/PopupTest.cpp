/*
 * Tests windows, scene transitions and buttons through templates written as text and simulated
 * time. The templates bind events to Diary.write(), so the order of starts and ends can be read
 * back as one string; read() empties it, and an expectation covers what came since the last.
 * Checks shortly before and after an animation's end pin down its length.
 */
#include "game/toolkit/ui/Buttons.h"
#include "game/toolkit/ui/GumPopupManager.h"
#include "game/toolkit/ui/SceneTransition.h"
#include "tests/ui/UiTest.h"

using namespace Jorrin::JorrinFramework::UI;

namespace {
struct Diary : Component {
    COMPONENT(Diary, Component)
public:
    void write(std::string line) { lines += line + "; "; }
    std::string read() { return std::exchange(lines, {}); }

private:
    std::string lines;
};
// Makes write callable by name from template text, as in Diary.write(shows).
DESCRIBE(Diary) { OPERATIONS(write) }

struct PopupTest : UiTest {
    // Builds a window whose Body starts inactive. Its four events write to the diary, which open()
    // puts on the screen's root.
    static std::string window(const std::string& name) {
        return "/" + name + R"(: {
            PopupScaleAnimator: {
                canvasGroup: /)" +
               name + R"(/Body
                onShowStart: Diary.write(shows), onShowFinished: Diary.write(shown)
                onHideStart: Diary.write(hides), onHideFinished: Diary.write(hidden)
            }
            /Body: { active: false, Rect: {}, CanvasGroup: {} }
        }
        )";
    }
    void open(const std::string& windows) {
        show("Diary: {}\nPopupManager.blackBackgroundPrototype: templates/ui/dim\n" + windows);
        diary = screen->get<Diary>();
    }
    Ref<PopupAnimator> popup(const char* name) { return screen->find(name)->get<PopupAnimator>(); }
    // Names the children in sibling order, which shows where windows and their backgrounds were
    // put.
    std::string children() {
        std::string names;
        for (Ref<SceneObject> child : screen->children()) names += child->name() + " ";
        return names;
    }
    Ref<Diary> diary;
};
} // namespace

TEST_F(PopupTest, AWindowTellsWhatItDoesEvenWhenItIsInterrupted) {
    open(window("Shop"));
    Ref<PopupAnimator> shop = popup("Shop");
    Ref<SceneObject> body = screen->find("Shop/Body");
    shop->Show(true);
    // Showing ends between 0.28 and 0.32 s; hiding, below, between 0.4 and 0.47 s.
    run(0.28);
    EXPECT_EQ(diary->read(), "shows; ");
    run(0.04);
    EXPECT_EQ(diary->read(), "shown; ");

    shop->Hide(true);
    run(0.4);
    // A second Hide() neither writes "hides" again nor restarts the animation.
    shop->Hide(true); // it is on its way
    EXPECT_EQ(diary->read(), "hides; ");
    run(0.07);
    EXPECT_EQ(diary->read(), "hidden; ");
    EXPECT_FALSE(body->active());

    shop->Show(true);
    shop->Hide(true);
    shop->Show(true);
    // An interrupted animation first reports its end, so starts and ends stay in pairs. The last
    // Show() is still under way, so its "shown" is missing.
    EXPECT_EQ(diary->read(), "shows; shown; hides; hidden; shows; ");
    run(0.32);
    EXPECT_TRUE(body->active());
    // The interrupted animations must leave no half-finished scale behind.
    EXPECT_EQ(body->localScale(), vec3(1));
    // Without animation, start and end are reported within the call.
    shop->Hide(false);
    EXPECT_EQ(diary->read(), "shown; hides; hidden; ");
}

TEST_F(PopupTest, EachOpenWindowLiesOnABackgroundOfItsOwn) {
    open(window("A") + window("B") + window("C"));
    popup("B")->Show(true);
    popup("A")->Show(true);
    // Open windows come first in the order they were opened, each right after its own background.
    // The closed C stays behind them.
    EXPECT_EQ(children(), "dim B dim A C ");
    run(0.4);
    // Child 2 is the background of A: dim, B, dim.
    EXPECT_NEAR(screen->child(2)->get<Graphic>()->alpha(), 0.62f, 0.01f);
    popup("A")->Hide(true);
    EXPECT_TRUE(PopupManager::IsAnyOpen());
    run(0.5);
    // A closed window loses its background and goes to the end of the row.
    EXPECT_EQ(children(), "dim B C A ");
    popup("B")->Hide(true);
    // A window counts as closed once it begins to hide, though it is still to be seen.
    EXPECT_FALSE(PopupManager::IsAnyOpen()) << "it only goes";
    run(0.5);
    EXPECT_EQ(children(), "C A B ");
}

TEST_F(PopupTest, AWindowThatSlidesWaitsBeyondItsEdge) {
    open(R"(/Note: {
        Rect: { anchor: Fill, size: 0 }
        PopupSlideAnimator: { canvasGroup: /Note/Body, canvasRect: ., rectTransform: /Note/Body }
        /Body: { Rect.size: [300, 200], CanvasGroup: {} }
    })");
    Ref<SceneObject> body = screen->find("Note/Body");
    // The body is already put beyond the edge when the screen opens, before the first Show().
    EXPECT_EQ(body->localPosition(), vec3(0, -1280, 0));
    popup("Note")->Show(true);
    run(0.32);
    EXPECT_EQ(body->localPosition(), vec3(0));
}

TEST_F(PopupTest, AJourneyIsHiddenWhenTheBackgroundHasClosed) {
    open(R"(/Journey: {
        SceneTransition: {
            transitionScreen: /Journey/All, backgroundColor: /Journey/All, logo: /Journey/All/Logo
            showRotation: 720, hidePosition: [0, 900]
            onShowAnimationComplete: Diary.write(closed), onHideAnimationComplete: Diary.write(open)
        }
        /All: { Rect: {}, CanvasGroup: {}, Shape: {}, /Logo: { Rect: {} } }
    })");
    Ref<SceneTransition> journey = screen->find("Journey")->get<SceneTransition>();
    EXPECT_FALSE(screen->find("Journey/All")->active());
    journey->Show();
    // The background needs about 1.5 s to close and, after Hide(), about 1.75 s to open. Neither
    // event may come early, since a scene change would be seen.
    run(1.47);
    EXPECT_EQ(diary->read(), "");
    run(0.05);
    EXPECT_EQ(diary->read(), "closed; ");
    journey->Hide();
    run(1.72);
    EXPECT_EQ(diary->read(), "");
    run(0.05);
    EXPECT_EQ(diary->read(), "open; ");
    // The screen is switched off again after opening.
    EXPECT_FALSE(screen->find("Journey/All")->active());
}

TEST_F(UiTest, AButtonInAListIsPressedByOneFingerThatStays) {
    show(R"(/List: {
        Rect.size: 400, TouchArea: {}, ScrollView.content: /List/All
        /All: { Rect.size: [400, 900], /Card: { Rect.size: 200, Shape: {}, CustomButton: { visual: ., onClick: /Done.setActive(true) }, /Word: { Text: {} } } }
    }
    /Done: { active: false })");
    const vec2 middle(960, 540);
    Ref<SceneObject> done = screen->find("Done"), card = screen->find("List/All/Card");
    touch(middle);
    run(0.12);
    EXPECT_EQ(card->localScale(), vec3(0.85f));
    // The finger moves 60 away and returns to where it began. The movement between still counts as
    // scrolling, so letting go is no click.
    Input::feedMove(1, middle + vec2(0, 60)), frame();
    Input::feedMove(1, middle), frame();
    touch(middle, false);
    EXPECT_FALSE(done->active()); // it has pulled the list
    // A second finger rests outside the list, and while it does a tap on the card presses nothing.
    touch({100, 100}, true, 2);
    tap(middle);
    EXPECT_FALSE(done->active());
    touch({100, 100}, false, 2);
    Ref<CustomButton> button = card->get<CustomButton>();
    button->DisableButton();
    // A disabled button ignores the tap; enabling it again is enough for the next one to work.
    tap(middle);
    EXPECT_FALSE(done->active());
    button->EnableButton();
    tap(middle);
    EXPECT_TRUE(done->active());
    run(0.12);
    // The pressed card was shrunk to 0.85 and must return to full size after release.
    EXPECT_EQ(card->localScale(), vec3(1));
}
