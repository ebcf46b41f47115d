/*
 * Checks item icons and the spawner that sends them flying. UpdateUI() sets an icon's count; the
 * spawner places icons around a centre and hands them to a callback, which starts their flight,
 * and arriving icons leave the canvas.
 */
#include "engine/base/Ref.h"
#include "engine/ui/elements/Text.h"
#include "game/toolkit/ui/ItemIconUIUpdater.h"
#include "game/toolkit/ui/UIGroupSpawner.h"
#include "game/toolkit/ui/UIScaleFlyAnimators.h"
#include "tests/hub/HubTest.h"

using namespace Jorrin::JorrinFramework;
using FlyingIconsTest = HubTest;

TEST_F(FlyingIconsTest, AnIconTellsHowMany) {
    auto icon = World::instantiate(Template::load("templates/gum/ui/item_icon"))->get<ItemIconUIUpdater>();
    Ref<Text> text = icon->find("Count")->get<Text>();
    // 0 comes before 7 so that the hidden text also has to come back.
    for (auto [count, shown] : {std::pair(1500, "1.5K"), {0, ""}, {7, "7"}}) {
        icon->UpdateUI({}, count);
        EXPECT_EQ(text->text(), shown);
        EXPECT_EQ(text->object().active(), count > 0);
    }
}

TEST_F(FlyingIconsTest, AGroupComesOneByOneAndFliesOff) {
    auto screen = World::instantiate(Template::fromText("screen", R"(
        Canvas: {}
        /Icons: { Rect: { anchor: Fill, size: 0 } }
        UIGroupSpawner: { uiPrototype: templates/gum/ui/flying_item, targetCanvas: /Icons, numberOfObjects: 3 }
    )"));
    const vec3 centre(600, 300, 0), target(100, 500, 0);
    std::vector<vec3> places;
    int arrived = 0;
    screen->get<UIGroupSpawner>()->SpawnMultipleUIsDelay(centre, 0.1f, [&](Ref<ItemIconUIUpdater> icon) {
        // Read before the flight starts, while the icon is still where it was spawned.
        places.push_back(icon->object().localPosition());
        auto flight = icon->get<UIScaleFlyToTargetAnimator>();
        flight->onElementReachedTarget.add([&] { arrived++; });
        flight->PlayAnimation(target);
    });
    // The first icon comes within the call. With 0.1 s between them the others follow at 0.1 and
    // 0.2, so 0.25 s show all three.
    EXPECT_EQ(places.size(), 1u);
    run(0.25);
    ASSERT_EQ(places.size(), 3u);
    // The centre is given for the screen, but places are local to Icons, so it is converted before
    // measuring. Icons scatter up to 50 around it.
    vec3 middle = screen->find("Icons")->toLocal(centre);
    for (vec3 place : places) EXPECT_LE(glm::distance(place, middle), 50.01f);
    run(1.2);
    // 1.45 s after the start none has landed; 0.35 s later all have.
    EXPECT_EQ(arrived, 0);
    run(0.35);
    EXPECT_EQ(arrived, 3);
    EXPECT_EQ(screen->find("Icons")->childCount(), 0u);
    const auto together = screen->get<UIGroupSpawner>()->SpawnMultipleUIs(centre);
    // Without a delay the icons are returned together and no callback is needed.
    EXPECT_EQ(together.size(), 3u);
    for (auto& icon : together) EXPECT_LE(glm::distance(icon->object().localPosition(), middle), 50.01f);
}
