/*
 * Opens popups from template text and follows them through opening, closing, locking and the loss
 * of their screen. The listeners added by open() write a letter for each stage into told, so one
 * string shows which stages came and in what order. PopupManager keeps its list in static state
 * that outlives a test, which is why TearDown closes what is left.
 */
#include "engine/base/Clock.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "tests/ui/UiTest.h"

namespace {
struct PopupsTest : UiTest {
    std::string told; // what happened, a letter each
    void SetUp() override {
        UiTest::SetUp();
        show("/Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }");
    }
    void TearDown() override {
        gameClock.timeScale = 1;
        UiTest::TearDown();
        PopupManager::CloseAll();
    }

    Ref<Popup> open(const std::string& settings = "") {
        // Create has already begun the opening when it returns, so these listeners miss the first
        // onOpenStart. An 'o' appears only when the popup is opened again.
        Ref<Popup> popup = PopupManager::Create(Template::fromText("dialog", "Popup: { " + settings + " }"));
        popup->onOpenStart.add([this] { told += 'o'; });
        popup->onOpenEnd.add([this] { told += 'O'; });
        popup->onCloseStart.add([this] { told += 'c'; });
        popup->onCloseEnd.add([this] { told += 'C'; });
        return popup;
    }
    void pressBack() {
        // Press and release fall in separate frames, so the next call is seen as a new press.
        Input::feedKey(Key::Escape, true);
        frame(0.01);
        Input::feedKey(Key::Escape, false);
        frame(0.01);
    }
};

TEST_F(PopupsTest, OpensAndClosesInItsTimeAgainAndAgain) {
    Ref<Popup> popup = open(R"(openDuration: 0.5, closeDuration: 0.25, deactiveOnClosed: true, ignoreTimeScale: true
        animations: [PopupAnimationBackground, PopupAnimationFade, { PopupAnimationScale: { durationRange: [0.5, 1] } }])");
    // Game time stands still; the popup moves all the same because it ignores the time scale.
    gameClock.timeScale = 0;
    for (int round = 0; round < 2; round++) {
        EXPECT_EQ(popup->object().parent()->childCount(), 2u); // it has a background
        run(0.24);
        EXPECT_GT(popup->canvasGroup()->alpha(), 0.5f);
        // The scale animation covers the second half of the 0.5 s, so at 0.24 s it has not yet
        // left its starting value, while the fade is well under way.
        EXPECT_FLOAT_EQ(popup->object().localScale().x, 0.3f);
        run(0.24);
        // Closing is refused until the opening is complete: at 0.52 s the popup is open and no 'c'
        // has been told.
        popup->Close(); // still opening
        EXPECT_EQ(told, round ? "o" : "");
        run(0.04);
        EXPECT_EQ(told, round ? "oO" : "O");
        EXPECT_FLOAT_EQ(popup->object().localScale().x, 1);
        popup->Close();
        // It stops taking input as soon as it begins to close, before the 0.25 s are over.
        EXPECT_FALSE(popup->canvasGroup()->interactable());
        run(0.22);
        EXPECT_TRUE(popup->object().active());
        run(0.05);
        EXPECT_EQ(told, round ? "oOcC" : "OcC");
        EXPECT_FALSE(popup->object().active());
        // The background is a separate child in front of it in the list and has to be hidden with
        // it.
        EXPECT_FALSE(popup->object().parent()->child(0)->active());
        EXPECT_EQ(PopupManager::Count(), 0);
        told.clear();
        // A popup that is kept after closing opens again when it is activated. The text is cleared
        // first because 'o' is told right here.
        popup->object().setActive(true);
    }
}

TEST_F(PopupsTest, BackKeyClosesTheTopOne) {
    Ref<Popup> below = open(), top = open();
    // Neither an opening popup nor a locked one is closed by the key, and the key does not pass on
    // to the one below.
    pressBack(); // while it opens
    run(0.2);
    EXPECT_EQ(PopupManager::Count(), 2);
    top->setIsLocked(true);
    pressBack();
    run(0.2);
    EXPECT_EQ(PopupManager::Count(), 2);
    top->setIsLocked(false);
    pressBack();
    run(0.2);
    EXPECT_TRUE(below && !top);
    pressBack();
    run(0.2);
    EXPECT_FALSE(below);
}

TEST_F(PopupsTest, LowerOnesAndLockedOnesGoQuietly) {
    int closed = 0;
    // The event is static and the listener refers to a local variable, so it has to be removed
    // before the test ends.
    auto token = PopupManager::eventPopupClosed.add([&] { closed++; });
    Ref<Popup> below = open(), top = open();
    run(0.2);
    below->Close();
    run(0.2);
    EXPECT_EQ(PopupManager::Count(), 1);
    pressBack();
    run(0.2);
    EXPECT_FALSE(top);
    // Two popups have closed, but just one closing was announced.
    EXPECT_EQ(closed, 1);

    Ref<Popup> first = open(), locked = open("isLocked: true"), last = open();
    run(0.2);
    PopupManager::CloseAll();
    EXPECT_EQ(PopupManager::Count(), 0);
    run(0.2);
    // CloseAll empties the list and announces nothing. The locked popup survives it, though it is
    // no longer counted.
    EXPECT_TRUE(!first && locked && !last);
    EXPECT_EQ(closed, 1);
    told.clear();
    // A forced close ignores the lock and tells both stages before it returns, without a frame.
    locked->CloseForced(true);
    EXPECT_EQ(told, "cC");
    EXPECT_FALSE(locked);
    PopupManager::eventPopupClosed.remove(token);
}

TEST_F(PopupsTest, CanCloseAsSoonAsItIsOpen) {
    Ref<Popup> popup = open();
    // By the time onOpenEnd is raised the popup already counts as open, so unlike a Close during
    // the opening this one is obeyed.
    popup->onOpenEnd.add([popup] { popup->Close(); });
    run(0.15);
    ASSERT_TRUE(popup);
    EXPECT_FALSE(popup->canvasGroup()->interactable());
    run(0.1);
    EXPECT_FALSE(popup);
}

TEST_F(PopupsTest, OpensAndClosesWhateverItsListenersDo) {
    Ref<Popup> popup = open("deactiveOnClosed: true");
    run(0.2);
    popup->Close();
    run(0.2);
    // Added after a first round of opening and closing, since the start of the first opening
    // passes before a listener can be added.
    popup->onOpenStart.add([popup] { popup->Close(); }); // too early, like all through the opening
    // A listener that throws is logged and must not stop the popup from changing its state.
    for (SceneEvent Popup::* event : {&Popup::onOpenStart, &Popup::onOpenEnd, &Popup::onCloseStart, &Popup::onCloseEnd})
        ((*popup).*event).add([] { throw std::runtime_error("expected"); });
    popup->object().setActive(true);
    run(0.2);
    EXPECT_TRUE(popup->canvasGroup()->interactable());
    pressBack();
    run(0.2);
    EXPECT_FALSE(popup->object().active());
    EXPECT_NE(log.errors(), "");
}

TEST_F(PopupsTest, HiddenWhileItOpensItOpensLater) {
    Ref<Popup> popup = open();
    popup->object().setActive(false);
    run(0.2);
    // Hiding it in the middle of the opening tells the end at once, without the start of a
    // closing. Activating it later runs a whole opening.
    EXPECT_EQ(std::exchange(told, ""), "C");
    popup->object().setActive(true);
    run(0.2);
    EXPECT_EQ(told, "oO");
}

TEST_F(PopupsTest, TapBesideItClosesIt) {
    Ref<Popup> popup = open("animations: [PopupAnimationBackground]");
    run(0.3);
    tap({20, 20});
    // For a short time after opening, a tap on the background is ignored.
    EXPECT_TRUE(popup->canvasGroup()->interactable()) << "the second tap of whoever has opened it";
    run(0.3);
    popup->setIsLocked(true);
    tap({20, 20});
    EXPECT_TRUE(popup->canvasGroup()->interactable());
    popup->setIsLocked(false);
    tap({20, 20});
    run(0.2);
    EXPECT_FALSE(popup);
    // The background goes together with the popup.
    EXPECT_EQ(screen->find("Popups")->childCount(), 0u);
}

TEST_F(PopupsTest, NoneFollowsOnAnEndingScreen) {
    // next starts out filled, so the check at the end proves that the listener ran and got
    // nothing.
    Ref<Popup> last = open(), next = last;
    // The root is remembered now; the listener then asks for a popup on a root that is just being
    // destroyed.
    last->onCloseEnd.add([&, root = PopupManager::root()] {
        next = PopupManager::Create(Template::fromText("next", "Popup: {}"), root);
        UINotificationText::Push("No ads");
    });
    World::destroy(screen->find("Popups"));
    frame();
    EXPECT_FALSE(next);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(PopupsTest, ToastGivesWayToTheTitle) {
    UINotificationText::Push("Dig in the field!");
    run(0.5);
    Ref<Rect> pill = World::find<UINotificationText>()->object().child(0)->get<Rect>();
    EXPECT_GT(pill->anchoredPosition().y, 0);
    open();
    run(0.5);
    // The toast moves to the other side of its anchor to make room, but stays visible.
    EXPECT_LT(pill->anchoredPosition().y, 0);
    EXPECT_TRUE(pill->object().active());
}

TEST_F(PopupsTest, AlwaysFindsAPlace) {
    World::destroy(screen->find("Popups"));
    frame();
    EXPECT_EQ(open()->object().parent(), screen); // no setter: the canvas
    show("/Other: { PopupRootSetter: {} }");
    EXPECT_EQ(open()->object().parent(), screen->find("Other"));

    Ref<Template> plain = Template::fromText("plain", "name: Plain");
    // A template without a Popup and a missing template both give null and a line in the log, and
    // neither throws.
    EXPECT_FALSE(PopupManager::Create(plain));
    EXPECT_FALSE(PopupManager::Create(nullptr));
    EXPECT_EQ(log.errors(), "'plain' is no popup\na popup without a template was asked for\n");
}
} // namespace
