/*
 * Checks how lessons guide the player: by a focus on one target, which keeps other touches away,
 * and by arrows that lead him to a place in the world. A focus ends when it is stopped or when its
 * target goes, and the tests look at whether that counts as completed. The arrow tests place an
 * eye, a player and a goal, call PointTo() and let time run. Then they check which parts show:
 * Mark at the goal, Arrow on the way there, or Aside near the player.
 */
#include "engine/render/world/Camera.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/lessons/Tutorial_Indicator_ArrowScroll.h"
#include "tests/hub/HubTest.h"

namespace {
// Lays the hub's overlay and a canvas with a single button on the screen, and counts how often a
// focus on that button is reported as completed.
struct FocusTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        screen = World::instantiate(Template::fromText("screen", R"(
            /Overlay: { extends: hub/overlay }
            /Game: { Canvas: {}, /Buy: { Rect: { size: [200, 80] }, TouchArea: {}, Button: {} } }
        )"));
        run(0.1);
    }
    void focus() {
        Tutorial_Focus_Pointer::Focus({.focusType = FocusType::ScreenTarget,
                                       .uiTarget = screen->find("Game/Buy")->get<Rect>(),
                                       .showHand = true,
                                       .onCompleted = [this] { completed++; }});
        run(0.5);
    }
    Ref<SceneObject> screen;
    int completed = 0;
};
} // namespace

TEST_F(FocusTest, OnlyWhatIsDoneIsCompletedAndOnlyOnce) {
    focus();
    EXPECT_TRUE(Tutorial_Focus_Pointer::IsFocusing());
    // Stopped without being done, so nothing is reported.
    Tutorial_Focus_Pointer::StopFocus(false);
    EXPECT_EQ(completed, 0);
    focus();
    Tutorial_Focus_Pointer::StopFocus(true);
    // No focus is left by now, so the second call must not report it once more.
    Tutorial_Focus_Pointer::StopFocus(true);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(Tutorial_Focus_Pointer::IsFocusing());
}

TEST_F(FocusTest, WhereTheTargetHasGoneNothingStandsInTheWay) {
    focus();
    // A target can go in two ways: here it is hidden, further down it is destroyed with its
    // canvas. Both must end the focus without anybody stopping it, and neither counts as
    // completed.
    screen->find("Game/Buy")->setActive(false);
    run(0.1);
    EXPECT_FALSE(Tutorial_Focus_Pointer::IsFocusing());
    screen->find("Game/Buy")->setActive(true);
    focus();
    World::destroy(screen->find("Game"));
    run(0.1);
    EXPECT_FALSE(Tutorial_Focus_Pointer::IsFocusing());
    EXPECT_EQ(completed, 0);
}

TEST_F(FocusTest, APopupThatComesMeanwhileCanBeUsed) {
    Content::provide("templates/news", "extends: core/popup");
    auto blocks = [&] { return World::find<Tutorial_Focus_Pointer>()->get<CanvasGroup>()->blocksTouches(); };
    focus();
    EXPECT_TRUE(blocks());
    Ref<Popup> news = PopupManager::Create(Template::load("templates/news"));
    run(0.5);
    // The focus isn't ended by the popup. It only lets touches through while the popup is open,
    // and blocks them again once that has closed.
    EXPECT_FALSE(blocks());
    news->Close();
    run(0.5);
    EXPECT_TRUE(blocks());
    EXPECT_TRUE(Tutorial_Focus_Pointer::IsFocusing());
}

TEST_F(FocusTest, WhileALessonSpeaksNoOtherWordsPass) {
    auto isHeard = [] {
        UINotificationText::Push("Returned to surface!");
        run(0.1);
        return World::find<UINotificationText>() != nullptr;
    };
    EXPECT_TRUE(isHeard());
    Tutorial_Focus_Message::Focus(screen->find("Game/Buy")->get<Rect>(), "Collect cups!", {});
    // This also means that the notification from the call before can't be found any more, though
    // it came only just before the lesson.
    EXPECT_FALSE(isHeard());
    Tutorial_Focus_Pointer::StopFocus(true);
    EXPECT_TRUE(isHeard());
}

TEST_F(FocusTest, ArrowsEndWhereTheyLeadAndMayPointOn) {
    Ref<SceneObject> player = SceneObject::create("Player"), shop = SceneObject::create("Shop"),
                     egg = SceneObject::create("Egg");
    shop->setPosition({5, 0, 0});
    egg->setPosition({9, 0, 0});
    bool isMissing = false;
    // The next arrow is started from within OnReached, so ending the first one must not wipe out
    // the one that has just begun.
    Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop, .OnReached = [&] {
                                         Tutorial_Arrow_Manager::PointTo(
                                             {.Start = player, .End = egg, .OnMissing = [&] { isMissing = true; }});
                                     }});
    run(0.1);
    EXPECT_TRUE(Tutorial_Arrow_Manager::IsPointing());
    // Half a unit from the shop counts as there. The egg is still 4.5 away, so the second arrow is
    // pointing now.
    player->setPosition({4.5f, 0, 0});
    run(0.1);
    EXPECT_TRUE(Tutorial_Arrow_Manager::IsPointing());
    // When the goal disappears, OnMissing is called instead of OnReached, and the pointing ends.
    World::destroy(egg);
    run(0.1);
    EXPECT_TRUE(isMissing);
    EXPECT_FALSE(Tutorial_Arrow_Manager::IsPointing());
}

TEST_F(FocusTest, WhoeverFollowsTheArrowToWhatLiesBehindTheEyeIsNotSentBack) {
    World::instantiate(Template::fromText("eye", "/Eye: { tag: MainCamera, position: [0, 3, -6], Camera: {} }"));
    Ref<SceneObject> player = SceneObject::create("Player"), shop = SceneObject::create("Shop");
    // The eye stands at z -6 and looks the other way, so the shop is behind it and can't be marked
    // on the screen.
    shop->setPosition({0, 0, -20});
    Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop});
    // A little to the left and to the right of the middle the arrow must point the same way. If it
    // changed with the side, it would send the player back and forth.
    for (float aside : {-1.f, 1.f}) {
        player->setPosition({aside, 0, 0});
        run(2.5);
        const Ref<SceneObject> arrow = World::find<Tutorial_Indicator_ArrowScroll>()->object().find("Aside");
        ASSERT_TRUE(arrow && arrow->active());
        EXPECT_LT(arrow->forward().y, -0.9f) << "down, towards him who looks";
    }
}

TEST_F(FocusTest, AnArrowBesideThePlayerNeverPointsAtHim) {
    // The egg stands right beside the player, on the side where the shop lies. If the arrow moved
    // over to the free side, it would have to point across the player.
    World::instantiate(Template::fromText("eye", R"(
        /Eye: { tag: MainCamera, position: [0, 3, -6], Camera: {} }
        /Egg: { position: [-1.1, 0.5, 0], BoxCollider: {} }
    )"));
    Ref<SceneObject> player = SceneObject::create("Player"), shop = SceneObject::create("Shop");
    shop->setPosition({-20, 0, 0});
    Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop});
    run(2.5);
    const Ref<SceneObject> arrow = World::find<Tutorial_Indicator_ArrowScroll>()->object().find("Aside");
    ASSERT_TRUE(arrow && arrow->active());
    EXPECT_LT(arrow->position().x, 0) << "on the side of the shop, though an egg stands there";
}

TEST_F(FocusTest, ArrowsRunFromThePlayerToWhatHeSeesUntilHeIsNear) {
    World::instantiate(Template::fromText("eye", "/Eye: { tag: MainCamera, position: [0, 3, -10], Camera: {} }"));
    Ref<SceneObject> player = SceneObject::create("Player"), shop = SceneObject::create("Shop");
    shop->setPosition({0, 0, 20});
    Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop});
    // From 0 there are 20 units to go, and both the mark and the arrows show. From 15 only 5 are
    // left, and the mark alone is enough.
    for (const float near : {0.f, 15.f}) {
        player->setPosition({0, 0, near});
        run(0.5);
        const Ref<SceneObject> arrows = &World::find<Tutorial_Indicator_ArrowScroll>()->object();
        EXPECT_TRUE(arrows->find("Mark")->active());
        EXPECT_EQ(arrows->find("Arrow")->active(), near == 0);
    }
}

TEST_F(FocusTest, ArrowsLeadRoundAWallAndNoneStandsOverIt) {
    // The wall reaches from x -12 to 4 and up to 6, higher than the eye at 3, so it hides the
    // shop. Its nearer end is the one at 4: the way leads to the right, although the shop itself
    // lies to the left at -2.
    World::instantiate(Template::fromText("eye", R"(
        /Eye: { tag: MainCamera, position: [0, 3, -10], Camera: {} }
        /Floor: { BoxCollider: { size: [40, 1, 40], center: [0, -0.5, 0] } }
        /Wall: { position: [-4, 2, 5], BoxCollider.size: [16, 8, 1] }
        /Walk.WalkGround.size: [40, 20, 40]
    )"));
    Ref<SceneObject> player = SceneObject::create("Player"), shop = SceneObject::create("Shop");
    shop->setPosition({-2, 0, 14});
    Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop});
    run(2.5);
    const Ref<SceneObject> arrows = &World::find<Tutorial_Indicator_ArrowScroll>()->object();
    EXPECT_FALSE(arrows->find("Mark")->active());
    ASSERT_TRUE(arrows->find("Aside")->active());
    EXPECT_GT(arrows->find("Aside")->forward().x, 0.5f) << "to its open end, not to the shop";
}

TEST_F(FocusTest, NoArrowEndsBelowAButtonOrLiesOverAPrice) {
    // At a scale of 0.01 the price is 2 wide and 0.8 high, so it reaches from 2.6 to 3.4 above the
    // shop. The mark has to stay above that.
    World::instantiate(Template::fromText("eye", R"(
        /Eye: { tag: MainCamera, position: [0, 3, -10], Camera: {} }
        /Price: { position: [4, 3, 10], scale: 0.01, Rect.size: [200, 80], Canvas.inWorld: true, Shape: {} }
    )"));
    const Ref<Camera> eye = Camera::main();
    eye->setHero({vec3(0, 1, 0), axisUp});
    Ref<SceneObject> player = SceneObject::create("Player"), shop = SceneObject::create("Shop");
    shop->setPosition({4, 0, 10});
    Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop});
    run(1);
    const Ref<SceneObject> mark = World::find<Tutorial_Indicator_ArrowScroll>()->object().find("Mark");
    EXPECT_TRUE(mark->active());
    EXPECT_GT(mark->position().y, 4);

    // Finds where the shop is seen, so that the button can be laid over it. Pixels divided by the
    // size of the view give 0 to 1, less a half the distance from the middle, and times the
    // reference size the canvas's own units. A point at three quarters of the width gives 0.25 of
    // the reference width.
    const vec2 fromMiddle = vec2(eye->toScreen(shop->position() + axisUp)) / eye->view().pixels - 0.5f;
    screen->find("Game/Buy")->add<Shape>();
    screen->find("Game/Buy")->get<Rect>()->setAnchoredPosition(fromMiddle * Canvas::reference);
    run(2.5);
    // The mark would now end below the button, so it gives way to the arrow beside the player.
    EXPECT_FALSE(mark->active());
    EXPECT_TRUE(World::find<Tutorial_Indicator_ArrowScroll>()->object().find("Aside")->active());
}
