#include <gtest/gtest.h>

#include "game/rocket/flight/FlightPath.h"
#include "game/rocket/hud/ZTL_GUI_Progress_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"

namespace {
const Character_TakeOff_Config times;

float topSpeed(const FlightPath& path) {
    float fastest = 0;
    for (float at = 0; at < path.Duration(); at += 0.02f)
        fastest = std::max(fastest, std::abs(path.HeightAt(at + 0.02f) - path.HeightAt(at)) / 0.02f);
    return fastest;
}
} // namespace

// The column of the game itself: 5,000 m for each of the first three spaces, 10,000 for the last.
TEST(RocketHeights, RocketsCarryToTheirHeight) {
    struct {
        double rockets;
        int space, layer;
        double logic;
        float metres;
    } const cases[] = {
        {0, 1, 0, 0, 60},
        {2000, 1, 1, 3050, 822.5f},
        {13'114.8, 2, 0, 20'000, 5060}, // the top of a space is the floor of the next one
        {1e12, 4, 13, 200e6, 25'060},
    };
    for (const auto& c : cases) {
        const RocketTargetResult target = Factory_ZTL_Space::FindTargetLayer_ByRocketBoost(c.rockets);
        EXPECT_EQ(target.Config->ID(), c.space) << c.rockets;
        EXPECT_EQ(target.LayerIndex, c.layer) << c.rockets;
        EXPECT_NEAR(target.LogicHeight, c.logic, c.logic * 1e-4) << c.rockets;
        EXPECT_NEAR(target.RealWorldHeight, c.metres, 0.1) << c.rockets;
    }
}

TEST(RocketHeights, MetresTellTheHeightThatIsPaid) {
    const Ref<ZTL_SpaceConfig> first = Factory_ZTL_Space::Get(1);
    EXPECT_DOUBLE_EQ(first->GetLogicHeightFromWorldY(2500), 10'000);
    EXPECT_FLOAT_EQ(first->GetWorldHeightForLogicHeight(10'000), 2500);
    // Halfway through the second of four layers, whatever their heights.
    EXPECT_FLOAT_EQ(ZTL_GUI_Progress_Space::CalculateWorldProgressInSpace(*first, 750), 0.375f);
    EXPECT_EQ(Factory_ZTL_Space::GetSpaceByWorldY(-0.1f)->ID(), 4);
    EXPECT_EQ(Factory_ZTL_Space::GetSpaceByWorldY(5000)->ID(), 2);
    EXPECT_EQ(Factory_ZTL_Space::GetSpaceByWorldY(99'999)->ID(), 4);
}

// Layers are counted over a whole flight: those of a higher space that bring another sky stand behind as many as there
// are below.
TEST(RocketHeights, EachSkyIsHeardFromBelow) {
    for (int id = 2; id <= int(Factory_ZTL_Space::Spaces().size()); id++) {
        const size_t passed = Factory_ZTL_Space::Get(id - 1)->Infos().size() - 1;
        const auto& layers = Factory_ZTL_Space::Get(id)->Infos();
        for (size_t i = 1; i < layers.size(); i++)
            EXPECT_TRUE(layers[i].Look.empty() || i >= passed) << layers[i].LayerName;
    }
}

TEST(FlightPathTest, ReachesItsHeightInItsTime) {
    auto climbTo = [](int space, float metres, float from = 0) {
        return FlightPath::Climb(times, from, {.Config = Factory_ZTL_Space::Get(space), .RealWorldHeight = metres},
                                 -30);
    };
    const FlightPath climb = climbTo(2, 5500);
    EXPECT_NEAR(climb.Duration(), 1 + 5 + 10 * 500 / 180'000.0, 0.01);
    EXPECT_NEAR(climb.HeightAt(1), 5000, 0.5);
    EXPECT_NEAR(climb.HeightAt(99), 5500, 0.5);
    EXPECT_NEAR(climbTo(1, 900, 5000).HeightAt(99), -4100, 0.5); // too few rockets for this space
    EXPECT_NEAR(climbTo(2, 10'050).HeightAt(99), 10'000, 0.5);   // nor does anybody come into a space above his own

    const FlightPath fall = FlightPath::Fall(times, 5500, 0.5f);
    EXPECT_NEAR(fall.Duration(), 6 + 1, 0.01);
    EXPECT_NEAR(fall.HeightAt(99), -5499.5, 0.5);

    const FlightPath arc = FlightPath::Arc(times, 1525, *Factory_ZTL_Space::Get(1));
    EXPECT_NEAR(arc.Duration(), 8.05, 0.01);
    EXPECT_NEAR(arc.HeightAt(arc.Duration() / 2), 1525, 0.1);
    EXPECT_NEAR(arc.HeightAt(99), 0, 0.1);
    EXPECT_LT(topSpeed(climb), 5100);
}
