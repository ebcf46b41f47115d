/*
 * Tests that a dig pays the wallet once, announces the flying coins once and shows the amount in a
 * popup for about two seconds. The digger in the yard has test components in place of the real
 * stats controllers, so each case sets its multipliers directly. One call of PerformDig then
 * drives wallet, event and popup, and their amounts are compared with the same case.
 */
#include "game/dig/player/reward/DigReward.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/reward/DigRewardPopupWorldSpace.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode;
using PaidPopup = Character::UI::DigRewardPopupWorldSpace;

namespace {
// Shared by the two components below, which have types of their own so that a case can find and
// set each one alone.
struct Stats : Interfaces::IRewardStats {
    double GetCoinMultiplier() const override { return multiplier; }
    double multiplier = 1;
};
class TestPickaxe : public Component, public Stats {
    COMPONENT(TestPickaxe, Component)
};
DESCRIBE(TestPickaxe) {}
class TestPets : public Component, public Stats {
    COMPONENT(TestPets, Component)
};
DESCRIBE(TestPets) {}

struct DigRewardTest : HubTest { // what is heard, as long as the wallets are there
    int changes = 0;
    std::vector<double> flying;
};
} // namespace

TEST_F(DigRewardTest, EachDigPaysOnceAndSaysWhat) {
    Logged log;
    // The null entries take the real controllers out of the template, which leaves TestPickaxe and
    // TestPets to supply the multipliers.
    Ref<SceneObject> yard = World::instantiate(Template::fromText("yard", R"(
        /Eye: { tag: MainCamera, Camera: {} }
        /Ground: { layer: Terrain, TerrainRuntime.ground: { depth: 40, hills: 0 }, TerrainCollider: {} }
        /Digger: { extends: dig/digger, position: [0, 0.5, 0], PickaxeStatsController: null, PetStatsController: null, TestPickaxe: {}, TestPets: {}, DigRewardCalculator.baseReward: 10 }
        /Screen: { Canvas: {}, /Controls: { extends: dig/controls } }
    )"));
    run(0.2);
    auto pickaxe = yard->getBelow<Character::Movement::DigController>();
    CValue<double>& wallet = Game::DataCurrency::Get(CurrencyType::Coin);
    wallet.eventValueChanged.add(&*yard, [this] { changes++; });
    StaticBus<Event_Currency_SpreadStart>::Subscribe(
        &*yard, [this](Event_Currency_SpreadStart& event) { flying.push_back(event.Info.Amount); });
    // Hidden popups are counted too, to show at the end that the digs reused them.
    const size_t popups = World::findAll<PaidPopup>(true).size();

    struct Case {
        double pickaxe, pets, world, coins;
        const char* text;
    };
    // The pay is 10 * (1 + pickaxe) * (1 + pets) * world, so 4, 2 and 10 give 10 * 5 * 3 * 10 =
    // 1500. The text rounds halves to the even number, 12.5 to +12 and 13.5 to +14, while the
    // wallet gets the exact amount.
    for (const Case& c : {Case{1, 1, 1, 40, "+40"}, Case{0, 0, 1.25, 12.5, "+12"}, Case{0, 0, 1.35, 13.5, "+14"},
                          Case{4, 2, 10, 1500, "+1.5K"}, Case{1, 1, 0, 0, "+0"}}) {
        yard->getBelow<TestPickaxe>()->multiplier = c.pickaxe;
        yard->getBelow<TestPets>()->multiplier = c.pets;
        DigMode_Static::MapCoinMultiplier.setValue(c.world);
        const double before = wallet.value();
        changes = 0;
        flying.clear();
        pickaxe->PerformDig({0, -1, 0}, -axisUp);
        EXPECT_NEAR(wallet.value() - before, c.coins, 1e-9);
        // A pay of 0 leaves the wallet silent, yet the spread event and the popup still come.
        EXPECT_EQ(changes, c.coins ? 1 : 0);
        ASSERT_EQ(flying.size(), 1);
        EXPECT_NEAR(flying[0], c.coins, 1e-9);
        Ref<PaidPopup> popup = World::find<PaidPopup>();
        ASSERT_TRUE(popup);
        EXPECT_EQ(popup->object().getBelow<Text>()->text(), c.text);
        run(1.9);
        EXPECT_TRUE(World::find<PaidPopup>());
        run(0.2);
        EXPECT_FALSE(World::find<PaidPopup>());
    }
    EXPECT_EQ(World::findAll<PaidPopup>(true).size(), popups); // none is made for a dig
    EXPECT_EQ(log.errors(), "");
    // The multiplier is static and would carry the 0 of the last case into later tests.
    DigMode_Static::MapCoinMultiplier.setValue(1);
}
