/*
 * Checks which of two first visits the tutorial arrow leads to, as places appear and the player
 * reaches them.
 */
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "tests/market/MarketTest.h"

namespace {
struct FirstVisitTest : MarketTest {};
} // namespace

TEST_F(FirstVisitTest, WhatComesFirstTakesOverAndThenTheOthersHaveTheirTurn) {
    const Ref<SceneObject> place = World::instantiate(Template::fromText("place", R"(
        /Player: { tag: Player }
        /Chest: { position: [-4, 0, 0], FirstVisit: {} }
        /Tools: { active: false, position: [4, 0, 0], FirstVisit.comesFirst: 1 }
    )"));
    run(0.1);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), place->find("Chest"));
    // The chest had the arrow only while the tools were inactive; comesFirst now puts them ahead.
    place->find("Tools")->setActive(true);
    run(0.1);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), place->find("Tools"));
    // Half a metre from the tools counts as the visit. Back at the start, the chest is four metres
    // away again.
    place->find("Player")->setPosition({3.5f, 0, 0});
    run(0.1);
    place->find("Player")->setPosition({0, 0, 0});
    run(0.1);
    EXPECT_FALSE(Tutorial_Arrow_Manager::Goal()); // a breath
    run(2);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), place->find("Chest"));
}
