/*
 * Opens views from small templates and checks how they cover, hide, fade and close one another.
 * The fixture's push publishes a template, loads it through ViewHelper and hooks listeners to the
 * new view, which write words such as "A.open " into told. The tests let time pass with run, then
 * compare told, which takeTold also empties, and look at alpha, activity and interactability. A
 * view must exist before its events can be recorded, so what it raises during loading is not told.
 */
#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Element.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"
#include "tests/ui/UiTest.h"

namespace {
using UI::View;

struct ViewsTest : UiTest {
    std::string told; // "A.openStart B.hideEnd "

    void SetUp() override {
        UiTest::SetUp();
        Content::provide("templates/plain", "name: Plain");
        show("/Views: { ViewContainer: {} }");
        // With the game clock standing still, fades that followed game time would never end.
        // TearDown sets it going again for the tests that follow.
        gameClock.timeScale = 0; // views don't care
    }
    void TearDown() override {
        gameClock.timeScale = 1;
        UiTest::TearDown();
        // Time passes after the screen is torn down, and then no load may be open: a view that
        // kept its template would fail here.
        run(0.1);
        EXPECT_EQ(Assets::openLoads(), 0u);
    }
    Ref<View> push(const std::string& name, const std::string& settings) {
        // The number is static and never starts over, so two views called A in different tests
        // still get different addresses.
        std::string address = "templates/" + name + std::to_string(++made);
        Content::provide(address, "CanvasGroup: { alpha: 0 }\nView: { " + settings + " }");
        Ref<View> result;
        // The lambda captures nothing, because captures would die with it at the end of the
        // statement, while parameters live on in the coroutine. It writes into a local of push, so
        // the load has to be done within the frame below.
        [](AssetRef asset, Ref<View>* result)
            -> Task<> { *result = co_await ViewHelper::PushAsync(asset); }({address}, &result).forget();
        frame(0.01);
        const std::pair<SceneEvent View::*, const char*> events[] = {
            {&View::onOpenEnd, "open"},  {&View::onCloseStart, "closing"}, {&View::onCloseEnd, "closed"},
            {&View::onShowEnd, "shown"}, {&View::onHideStart, "hiding"},   {&View::onHideEnd, "hidden"}};
        // Listeners outlive this call, hence the copies of name and word. An empty result gets
        // none.
        for (auto& [event, word] : events)
            if (result) ((*result).*event).add([this, name, word = word] { told += name + "." + word + " "; });
        return result;
    }
    std::string takeTold() { return std::exchange(told, ""); }
    static inline int made = 0;
};

TEST_F(ViewsTest, UpperViewsHideThoseBelowAndGiveThemBack) {
    Ref<View> a = push("A", "hideOnBlock: true");
    run(0.2);
    EXPECT_TRUE(a->interactable());
    Ref<View> b = push("B", "");
    // While B is still opening, neither view takes input.
    EXPECT_FALSE(a->interactable() || b->interactable());
    run(0.2);
    EXPECT_FALSE(a->object().active());
    EXPECT_TRUE(b->interactable());
    EXPECT_EQ(takeTold(), "A.open A.hiding A.hidden B.open ");
    b->Close();
    // Closing twice must count once: a single "B.closing" is expected below.
    b->Close();
    run(0.3);
    EXPECT_FALSE(b);
    EXPECT_TRUE(a->object().active() && a->interactable());
    EXPECT_FLOAT_EQ(a->canvasGroup()->alpha(), 1);
    EXPECT_EQ(takeTold(), "B.closing B.closed A.shown ");
    // A's template is still held, B's was given back with the view.
    EXPECT_EQ(Assets::openLoads(), 1u);
}

TEST_F(ViewsTest, CoveredViewCanCloseByItself) {
    // Declarators are evaluated from left to right, so A lies at the bottom and C on top.
    Ref<View> a = push("A", ""), b = push("B", ""), c = push("C", "hideOnBlock: true");
    run(0.2);
    takeTold();
    b->Close();
    run(0.2);
    EXPECT_EQ(takeTold(), "B.closing B.closed ");
    EXPECT_EQ(ViewContainer::Instance()->GetTopView(), c);
    // C still covers A, so the end of B between them changes nothing for A.
    EXPECT_FALSE(a->interactable());
    c->Close();
    run(0.2);
    EXPECT_TRUE(a->interactable());
}

TEST_F(ViewsTest, OpensInItsTime) {
    Ref<View> plain = push("A", "openDuration: 0.5");
    // Together with the 0.01 in push this makes 0.25 s, half of openDuration, and alpha is already
    // full. The end is told only after the whole 0.5 s: not yet at 0.47, but at 0.52.
    run(0.24);
    EXPECT_FLOAT_EQ(plain->canvasGroup()->alpha(), 1); // fades in twice as fast
    run(0.22);
    EXPECT_EQ(takeTold(), "");
    run(0.05);
    EXPECT_EQ(takeTold(), "A.open ");

    Ref<View> dark = push("B", "openDuration: 0.5, closeDuration: 0, extras: [ViewExtraBackground]");
    Ref<SceneObject> views = dark->object().parent();
    run(0.25);
    // The background is a sibling between A, child 0, and B. It goes when B does, which leaves one
    // child.
    EXPECT_NEAR(views->child(1)->get<Graphic>()->alpha(), 0.4f, 0.02f);
    run(0.3);
    takeTold();
    tap({5, 5}); // beside it
    EXPECT_EQ(takeTold(), "B.closing B.closed ");
    EXPECT_EQ(views->childCount(), 1u);
}

TEST_F(ViewsTest, CloseTakesOverFromTheOpening) {
    Ref<View> view = push("A", "openDuration: 0.5, closeDuration: 0.2");
    run(0.1);
    // Here the opening is at 0.11 of 0.5 s. Closing starts from the fully open state instead of
    // the half-faded one, so alpha is above 0.8 shortly after, and "open" is still told, behind
    // "closing".
    view->Close();
    run(0.02);
    EXPECT_GT(view->canvasGroup()->alpha(), 0.8f);
    EXPECT_EQ(takeTold(), "A.closing A.open ");
    run(0.2);
    EXPECT_FALSE(view);
}

TEST_F(ViewsTest, ShownAgainWhileItHidesStaysThere) {
    Ref<View> a = push("A", "hideOnBlock: true, closeDuration: 0.3"), b = push("B", "closeDuration: 0");
    run(0.1);
    b->Close();
    // B goes about 0.11 s after it came, before A's closeDuration of 0.3 s is over. The wait runs
    // past that time, so a late end of hiding that switched A off would be seen.
    run(0.5);
    EXPECT_TRUE(a->object().active() && a->interactable());
}

TEST_F(ViewsTest, OneComesAtATime) {
    Ref<View> first, second, plain;
    // The address is taken by value, since the coroutine still needs it after the caller's
    // temporary string is gone.
    auto ask = [](std::string address, Ref<View>* result) -> Task<> {
        *result = co_await ViewHelper::PushAsync({address});
    };
    Content::provide("templates/view", "View: {}");
    Task<> one = ask("templates/view", &first), two = ask("templates/view", &second);
    // A request made while another is loading ends at once with an empty Ref; it is not queued.
    EXPECT_TRUE(!one.done() && two.done());
    run(0.02);
    EXPECT_TRUE(first && !second);
    Task<> three = ask("templates/plain", &plain);
    run(0.02);
    EXPECT_TRUE(three.done() && !plain);
    EXPECT_EQ(log.errors(), "'templates/plain' is no view\n");

    // The scene ends while it loads.
    Assets::setDelay("templates/view", 0.1);
    Task<> late = ask("templates/view", &second);
    // The load takes 0.1 s and the screen goes before that. The task must still finish, with
    // nothing in its result.
    World::destroy(screen);
    run(0.2);
    EXPECT_TRUE(late.done() && !second);
    Assets::setDelay("templates/view", 0);
}

TEST_F(ViewsTest, ElementsMoveWithTheirView) {
    // Three transitions lead from the given start to the element's own state, such as x from -500
    // to 100. The scale does the reverse: it keeps its own start, 1, and ends at 2.
    Content::provide("templates/moving", R"(View: { openDuration: 0.2, closeDuration: 0.2, transitionEntities: [/Side] }
        /Side: { Rect: { at: [100, 0] }, CanvasGroup: {}, ViewTransitionEntity: { transitions: [
            { ViewTransitionTransformMove: { valueStart: [-500, 0, 0] } }
            { ViewTransitionCanvasGroup: { alphaStart: 0.5 } }
            { ViewTransitionTransformRotate: { valueStart: [0, 0, 360] } }
            { ViewTransitionTransformScale: { keepStart: true, keepEnd: false, valueEnd: [2, 2, 2] } }] } })");
    Ref<View> view;
    [](Ref<View>* view) -> Task<> { *view = co_await ViewHelper::PushAsync({"templates/moving"}); }(&view).forget();
    frame(0.01);
    Ref<SceneObject> side = view->object().child(0);
    // The tolerances allow for the extra 0.01 s frame: at 0.11 of 0.2 s an even move is at -170,
    // not at the middle value -200.
    auto expect = [&](float x, float alpha, float scale) {
        EXPECT_NEAR(side->get<Rect>()->anchoredPosition().x, x, 40);
        EXPECT_NEAR(side->get<CanvasGroup>()->alpha(), alpha, 0.04f);
        EXPECT_NEAR(side->localScale().x, scale, 0.08f);
    };
    expect(-500, 0.5f, 1);
    run(0.1);
    expect(-200, 0.75f, 1.5f);
    EXPECT_NEAR(side->localEuler().z, 180, 20);
    run(0.2);
    expect(100, 1, 2);
    view->Close();
    // Just short of closeDuration, because after 0.2 s there would be no element left to look at.
    run(0.19);
    expect(-500, 0.5f, 1);
}
} // namespace
