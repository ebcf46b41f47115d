/*
 * Checks chewing from the button to the balloon: how often a held button chews, what a full
 * storage reports, how the balloon and its animal follow the bubble count, and how high a given
 * count lets one jump. The tests open a small scene on the player's data, then press the button,
 * chew or call the visuals directly. A chew is followed by a rest, so they let time pass before
 * expecting another.
 */
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/ui/pointer/Pointers.h"
#include "game/bubblegum/chewing/BalloonAnimal.h"
#include "game/bubblegum/chewing/BalloonInflationVisual.h"
#include "game/bubblegum/chewing/ChewingGumGameLogic.h"
#include "game/bubblegum/chewing/JumpHeightCalculator.h"
#include "game/hub/moments/Moment.h"
#include "tests/bubblegum/GumTest.h"

using namespace Game::Pelodrin;
using namespace Chewing;

namespace {
struct ChewingTest : GumTest {
    PlayerDataManager& openWithButton() {
        PlayerDataManager& data = open("/Gum.ChewingGumGameLogic: {}\n/Button.ChewingInputGameLogic: {}");
        run(0.6); // a chew's rest since the beginning of time
        return data;
    }
    void press(Pointers::Kind kind) { Pointers::send(scene->find("Button"), kind, {}); }
    void hold(double seconds, double rate = 60) {
        press(Pointers::Kind::Down);
        // The frames are rounded to whole ones: 2.2 seconds make 66 at a rate of 30 and 317 at
        // 144.
        for (int i = 0; i < int(std::lround(seconds * rate)); i++) Frame::run(1 / rate);
        press(Pointers::Kind::Up);
    }
};
} // namespace

TEST_F(ChewingTest, HoldingChewsAsOftenAtEveryFrameRate) {
    PlayerDataManager& data = openWithButton();
    data.AddToInventory(coins, 75);
    // Three rounds of five bubbles make 15, more than the storage of 10 he begins with.
    ASSERT_TRUE(data.UpgradeBubbleStorage(item<BubbleStorageSO>("gum/storages/golden_cup")));
    for (double rate : {30, 60, 144}) {
        int64_t before = data.CurrentBubbleCount();
        hold(2.2, rate);
        run(1);
        // The first chew comes with the press, so four rests fit into 2.2 seconds and a fifth does
        // not.
        EXPECT_EQ(data.CurrentBubbleCount() - before, 5) << rate;
    }
}

TEST_F(ChewingTest, TapsFasterThanChewingAreLost) {
    PlayerDataManager& data = openWithButton();
    hold(0.1);
    run(0.2);
    // This press begins 0.3 seconds after the first, within the rest. It isn't kept for later
    // either: a whole second on, there is still one bubble.
    hold(0.1);
    run(1);
    EXPECT_EQ(data.CurrentBubbleCount(), 1);
}

TEST_F(ChewingTest, AFullStorageTellsSoAndTakesNoMore) {
    PlayerDataManager& data = openWithButton();
    Ref<ChewingGumGameLogic> gum = scene->find("Gum")->get<ChewingGumGameLogic>();
    int spawned = 0, full = 0;
    gum->onBubbleSpawned.add([&](Events::BubbleSpawnData news) { spawned += news.bubbleCount; });
    gum->onStorageFull.add([&] { full++; });
    data.AddToInventory(item("gum/pets/sprinkle/sticky_cat"), 3);
    data.EquipPet(item<PetSO>("gum/pets/sprinkle/sticky_cat")); // at level 2 it adds 2
    data.AddBubbles(9);
    gum->PerformSingleChew();
    EXPECT_EQ(data.CurrentBubbleCount(), 10);
    // The chew is worth 1 + 2 bubbles and is announced as 3, though only one found room. Filling
    // the storage is not yet a full one; the next chew, which adds nothing, is what reports it.
    EXPECT_EQ(spawned, 3);
    EXPECT_EQ(full, 0);
    run(0.6);
    gum->PerformSingleChew();
    EXPECT_EQ(spawned, 3);
    EXPECT_EQ(full, 1);
}

TEST_F(ChewingTest, TheBalloonGrowsWithItsBubblesAndHidesWithoutAny) {
    PlayerDataManager& data = open("/Mouth: { BalloonInflationVisual.balloonParent: /Mouth/Balloon, /Balloon: {} }");
    Ref<SceneObject> balloon = scene->find("Mouth/Balloon");
    EXPECT_FALSE(balloon->active());
    EXPECT_EQ(balloon->childCount(), 1u); // the gum came before the count
    auto visual = scene->find("Mouth")->get<BalloonInflationVisual>();
    for (auto [bubbles, size] : {std::pair(1, 0.54f), {1000, 1.12f}, {1'000'000, 1.81f}}) {
        visual->UpdateBalloonInflation(bubbles);
        run(0.35);
        EXPECT_TRUE(balloon->active());
        EXPECT_NEAR(balloon->localScale().x, size, 0.01f);
    }
    data.UpgradeChewingGum(item<ChewingGumSO>("gum/gums/plain_pink"));
    // A new gum replaces the balloon's child and doesn't add a second.
    EXPECT_EQ(balloon->childCount(), 1u);
    visual->UpdateBalloonInflation(0);
    run(0.1);
    EXPECT_FALSE(balloon->active());
    EXPECT_NEAR(balloon->localScale().x, 1.81f, 0.01f); // so large is its burst
    visual->UpdateBalloonInflation(1);
    // No frame has passed, so the new balloon starts from nothing at once and doesn't shrink from
    // the old 1.81.
    EXPECT_EQ(balloon->localScale(), vec3(0));
}

TEST_F(ChewingTest, NoBalloonHidesTheFaceOfWhoLooksAtTheEye) {
    open("/Eye: { tag: MainCamera, position: [0, 0, 5], Camera: {} }\n"
         "/Mouth: { BalloonInflationVisual.balloonParent: /Mouth/Balloon, /Balloon: {} }");
    Ref<SceneObject> mouth = scene->find("Mouth");
    mouth->get<BalloonInflationVisual>()->UpdateBalloonInflation(10);
    run(0.8);
    // The eye is straight before the mouth, so the balloon is kept small and low. Turned a quarter
    // aside, further down, it has its full size again.
    EXPECT_LT(mouth->localScale().x, 0.5f);
    const Ref<SceneObject> balloon = scene->find("Mouth/Balloon");
    EXPECT_LT(balloon->position().y, 0.3f);
    Moment::play("new_island"); // he holds it up
    run(1);
    EXPECT_GT(balloon->position().y, 0.7f);
    run(3);
    mouth->setRotation(fromEuler(0, 90, 0));
    run(0.8);
    EXPECT_NEAR(mouth->localScale().x, 1, 0.01f);
}

TEST_F(ChewingTest, EachBalloonBecomesSomebodyElseAndMoreRoomBringsNewOnes) {
    PlayerDataManager& data = open(R"(/Animal: {
        BalloonAnimal: {
            balloonParent: /Data, face: /Animal/Face, ears: /Animal/Ears
            animals: { 1: gum/balloon_bear, 10: gum/balloon_bunny, 75: gum/balloon_koala }
        }
        /Face: { active: false, ModelRenderer: {} }
        /Ears: { active: false, ModelRenderer: {} }
        })");
    const auto animal = scene->find("Animal")->get<BalloonAnimal>();
    const auto ears = scene->find("Animal/Ears")->get<ModelRenderer>();
    auto blow = [&] {
        // An empty balloon ends the last animal; without this the next count would belong to the
        // same balloon.
        animal->UpdateAnimal(0);
        EXPECT_FALSE(ears->object().active());
        animal->UpdateAnimal(data.MaxBubbleStorage());
        return ears->model().substr(std::strlen("gum/balloon_"));
    };
    // With room for 10 only the animals at 1 and 10 take part, and they take turns. Room for 75
    // adds the koala, which comes first and then waits for the other two.
    for (const char* name : {"bunny", "bear", "bunny"}) EXPECT_EQ(blow(), name);
    data.AddToInventory(coins, 75);
    ASSERT_TRUE(data.UpgradeBubbleStorage(item<BubbleStorageSO>("gum/storages/golden_cup")));
    for (const char* name : {"koala", "bunny", "bear", "koala"}) EXPECT_EQ(blow(), name);

    // A balloon that takes long to fill has several, and the same one last.
    animal->UpdateAnimal(0);
    // The koala was the last one blown, so the bunny is next in turn, and a slow balloon ends as
    // the bunny too. On its way it changes between 20 and 40 and again between 40 and 60.
    for (auto [bubbles, name] : {std::pair(20, "koala"), {40, "bear"}, {60, "bunny"}, {75, "bunny"}}) {
        animal->UpdateAnimal(bubbles);
        EXPECT_EQ(ears->model(), std::string("gum/balloon_") + name) << bubbles;
    }
}

TEST_F(ChewingTest, FansComeOnceHisBalloonsAreLargeEnough) {
    PlayerDataManager& data = open("/Fan: { extends: gum/fan, Fan.room: 75 }");
    const Ref<SceneObject> figure = scene->find("Fan/Figure");
    // Room for 75 is asked for and he begins with 10, so the figure hides until the larger storage
    // is bought.
    EXPECT_FALSE(figure->active());
    data.AddToInventory(coins, 75);
    ASSERT_TRUE(data.UpgradeBubbleStorage(item<BubbleStorageSO>("gum/storages/golden_cup")));
    run(0.1);
    EXPECT_TRUE(figure->active());
}

TEST(JumpHeightTest, GrowsWithTheBubbles) {
    // Neighbours such as 35 and 36 stand on either side of a step. Up to 716 each begun 40 bubbles
    // beyond 35 add 5: 715 is 680 beyond, 17 steps, so 20 + 85 = 105, and 716 begins the
    // eighteenth.
    for (auto [bubbles, height] : {std::pair(0, 15),
                                   {1, 20},
                                   {35, 20},
                                   {36, 25},
                                   {75, 25},
                                   {115, 30},
                                   {715, 105},
                                   {716, 110},
                                   {3015, 165},
                                   {3016, 170},
                                   {6115, 220},
                                   {6116, 210},
                                   {100'000, 675}})
        EXPECT_EQ(JumpHeightCalculator::HeightFor(bubbles), height) << bubbles;
}
