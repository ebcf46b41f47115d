/*
 * Loads the hub under different conditions and checks what the player meets there: the booths and
 * their signs, the hero, and the cups he has won. A test sets its conditions before Scenes::load
 * and lets a little time run afterwards. Where something moves or is counted, the time that has
 * passed decides what must be seen.
 */
#include "engine/animation/Animator.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/booths/Booth.h"
#include "game/hub/booths/BoothRow.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/MinigameEvents.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/hub/HubTest.h"

using BoothsTest = HubTest;

static Ref<SceneObject> sign(const std::string& name) {
    return World::find("/Page/Popups/selection/Row/Stalls/" + name);
}
// Above 1 where the sign's button is enlarged to show the player where to begin.
static float largestButton(const std::string& name) { return sign(name)->find("Play")->localScale().x; }

TEST_F(BoothsTest, StandAsTheirSignsAreOrdered) {
    Game::DataMinigame::TrySaved("Dremlock,Cavrosk");
    Scenes::load("hub");
    run(0.3);
    const auto booths = World::findAll<Booth>();
    auto x = [&](const char* name) {
        const auto booth = std::ranges::find(booths, name, [](const Ref<Booth>& b) { return b->object().name(); });
        // No comparison with NAN holds, so a missing booth fails the checks below instead of
        // slipping through.
        return booth == booths.end() ? NAN : (*booth)->object().position().x;
    };
    EXPECT_LT(x("bomb"), x("dig"));
    EXPECT_LT(x("dig"), x("tower"));
    EXPECT_LT(x("rocket"), x("gum"));
    // The two ends of the row are equally far from the middle.
    EXPECT_NEAR(x("bomb"), -x("gum"), 0.01f);
}

TEST_F(BoothsTest, ThePlayerFindsWhereToBegin) {
    // Without a last minigame, or with one that nobody knows, the player is led to dig. Otherwise
    // he is led to the one he played last; Olvestra belongs to the sign called Rocket.
    for (auto [last, first] : {std::pair{"", "dig"}, {"Olvestra", "Rocket"}, {"Tower", "Tower"}, {"gone", "dig"}}) {
        preferences().setText("LastMinigame", last);
        Scenes::load("hub");
        run(0.3);
        for (const char* name : {"dig", "bomb", "Tower", "Rocket", "Gum"})
            EXPECT_EQ(largestButton(name) > 1, std::string_view(name) == first) << last << " " << name;
        EXPECT_EQ(sign("dig")->find("Play/Hand")->active(), std::string_view(first) == "dig") << last;
    }
}

TEST_F(BoothsTest, EachPlaysInItsTurn) {
    Scenes::load("hub");
    run(0.3);
    std::set<std::string> played;
    const auto booths = World::findAll<Booth>();
    // 14 seconds, looked at after each sixtieth, because a show that began and ended within one
    // long run() would be missed.
    for (int i = 0; i < 14 * 60; i++) {
        run(1 / 60.0);
        for (const Ref<Booth>& booth : booths)
            for (const Ref<Animator>& stage : booth->object().getAllBelow<Animator>())
                if (stage->isState("Show")) played.insert(booth->object().name());
    }
    EXPECT_EQ(played.size(), booths.size());
}

TEST_F(BoothsTest, WhoComesHomeLeapsFromHisBoothOntoTheRoof) {
    preferences().setText("LastMinigame", "Tower");
    const auto heroAfter = [](float seconds) {
        run(seconds);
        return World::find("/Hero")->position();
    };
    Scenes::load("hub");
    const vec3 roof = heroAfter(0.3f);
    // Makes the next load a homecoming. In the first one the hero was on the roof from the start.
    StaticBus<Event_Minigame_World_Selected>::Post();
    Scenes::load("hub");
    // After 0.3 seconds he is still well below the roof, and 1 second later he must have landed
    // where he stood before.
    EXPECT_LT(heroAfter(0.3f).y, roof.y - 1);
    EXPECT_LT(glm::distance(heroAfter(1), roof), 0.01f);
}

TEST_F(BoothsTest, CupsThatHeBringsHomeAreCountedInBeforeHisEyes) {
    const auto cupsAfter = [](float seconds) {
        run(seconds);
        return sign("dig")->find("Plate/Best/Number")->get<Text>()->text();
    };
    CValue<double>& cups = Game::DataCurrency::Get(MinigameType::Cavrosk, CurrencyType::Cup);
    cups.setValue(3);
    Scenes::load("hub");
    EXPECT_EQ(cupsAfter(3), "3");
    cups.setValue(8);
    Scenes::load("hub");
    // The sign starts from the 3 it showed last time, and only then counts up to 8.
    EXPECT_EQ(cupsAfter(0.3f), "3");
    EXPECT_EQ(cupsAfter(2), "8");
}
