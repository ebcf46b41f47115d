/*
 * Plays the hatching and buying of pets: stands that take the price, windows that ask them for it,
 * the show that follows, and the arrow that leads the player there. The tests put coins or gems
 * into his inventory, hand a stand to its window with UpdateUI(), and compare what was paid with
 * what he got. The stand itself hatches again at once, while a window takes no second order until
 * the show is over, which is why run() stands between such calls.
 */
#include "game/bubblegum/pets/EggHatchingGameLogic.h"
#include "game/bubblegum/pets/EggHatchingUIUpdater.h"
#include "game/bubblegum/pets/PetShopUIUpdater.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/shared/DataMaster.h"
#include "tests/bubblegum/GumTest.h"

using namespace Game::Pelodrin::Pets;

// Stands, their windows and the stage, without islands.
class EggTest : public GumTest {
protected:
    PlayerDataManager& visit() {
        return open(R"(
/Screen: { Canvas: {}, CanvasGroup: {} }
/Hatching: { extends: gum/hatching, position: [1000, 0, 0], EggHatchingVisual.mainCanvas: /Screen }
/Windows: {
    Canvas: {}, /FreeCurrency: { extends: gum/ui/free_currency }
    /Eggs: { extends: gum/ui/eggs, EggHatchingUIUpdater.currencyAdPopup: /Windows/FreeCurrency }
    /PetShop: { extends: gum/ui/pet_shop, PetShopUIUpdater.currencyAdPopup: /Windows/FreeCurrency }
}
/Camera: { tag: MainCamera, Camera: {} }
/Hero: { tag: Player, position: [0, 0, 9] }
/Eggs: { extends: gum/stands/egg_stand, EggHatchingGameLogic.eggData: config/gum/eggs/sprinkle_egg }
/Robots: { extends: gum/stands/pet_shop, PetShopGameLogic: { petSO: config/gum/pets/shop/popcorn_robot, eggSO: config/gum/eggs/sprinkle_egg } }
)");
    }
    template<class T> Ref<T> the() const { return scene->getBelow<T>(true); }
    // Adds up the five pets named here, so that a test can count eggs without knowing which pet
    // came out of them.
    int64_t hatched(PlayerDataManager& player) const {
        int64_t pets = 0;
        for (const char* id : {"sticky_cat", "giggly_dog", "sprinkle_chick", "cheery_bunny", "bubble_panda"})
            pets += player.GetItemCount(id);
        return pets;
    }
    static constexpr float show = 8; // seconds, with the way back to the islands
};

TEST_F(EggTest, PetsHatchAsOftenAsTheirChancesSay) {
    PlayerDataManager& player = visit();
    // Pays for exactly 10,000 eggs at 75 and leaves 74, one coin short of another.
    player.AddToInventory(coins, 75 * 10'000 + 74);
    Ref<Gacha::EggHatchingGameLogic> stand = the<Gacha::EggHatchingGameLogic>();
    for (int i = 0; i < 10'000; i++) ASSERT_TRUE(stand->TryHatchEgg());
    EXPECT_FALSE(stand->TryHatchEgg());
    EXPECT_EQ(player.GetItemCount(*coins), 74);
    // A chance of 40 percent scatters by about 49 around 4000, one of 2 percent by about 14 around
    // 200. The margins are some four times as wide, so fair draws hardly ever miss them.
    EXPECT_NEAR(double(player.GetItemCount("sticky_cat")), 4000, 200);
    EXPECT_NEAR(double(player.GetItemCount("bubble_panda")), 200, 60);
}

TEST_F(EggTest, AnEggIsPaidOnceWhileItsShowLasts) {
    PlayerDataManager& player = visit();
    player.AddToInventory(coins, 750);
    Ref<Gacha::EggHatchingUIUpdater> window = the<Gacha::EggHatchingUIUpdater>();
    window->UpdateUI(the<Gacha::EggHatchingGameLogic>());
    run(0.5);
    window->TryHatchEgg();
    run(1);
    // The show has run for only a second, so this call must cost nothing: one price off 750 is
    // 675.
    window->TryHatchEgg();
    EXPECT_EQ(player.GetItemCount(*coins), 675);
    run(show);
    window->TryHatchEgg();
    EXPECT_EQ(player.GetItemCount(*coins), 600);
}

TEST_F(EggTest, AutomaticHatchingEndsWithTheCoinsOrWhenThePlayerLeaves) {
    PlayerDataManager& player = visit();
    Game::DataMaster::adsRewardSkip().setValue(true);
    Ref<Gacha::EggHatchingUIUpdater> window = the<Gacha::EggHatchingUIUpdater>();
    window->UpdateUI(the<Gacha::EggHatchingGameLogic>());
    // Enough for three eggs, with 10 left over. Four shows' time is one more than they need, so
    // the hatching has stopped by then, and the coins added later mustn't set it going again.
    player.AddToInventory(coins, 3 * 75 + 10);
    window->AutoHatchEgg();
    run(4 * show);
    EXPECT_EQ(hatched(player), 3);
    player.AddToInventory(coins, 750);
    run(2 * show);
    EXPECT_EQ(hatched(player), 3);

    window->AutoHatchEgg();
    // Looks every 0.1 s, so that the window closes soon after the fifth pet and before a sixth.
    // The 760 coins would have paid for ten, so it is the closing that ends it here.
    for (int i = 0; i < 300 && hatched(player) < 5; i++) run(0.1);
    window->HidePopup();
    run(2 * show);
    EXPECT_EQ(hatched(player), 5);

    Game::DataMaster::adsRewardSkip().setValue(false);
    window->UpdateUI(the<Gacha::EggHatchingGameLogic>());
    watchLate([&] { window->AutoHatchEgg(); }, [&] { window->HidePopup(), run(1); });
    run(1);
    EXPECT_FALSE(scene->find("Windows/Eggs/Stop")->active());
}

TEST_F(EggTest, ArrowsLeadToTheFirstFriendAsSoonAsHeIsPayableAndToOthersWithCoinsToSpare) {
    PlayerDataManager& player = visit();
    // Lets 0.1 s pass before it looks, so that the arrow can answer to the change just made.
    const auto isLed = [&] {
        run(0.1);
        return Tutorial_Arrow_Manager::IsPointing();
    };
    run(3); // he has rested
    player.AddToInventory(coins, 74);
    EXPECT_FALSE(isLed());
    player.AddToInventory(coins, 1);
    EXPECT_TRUE(isLed());
    player.AddBubbles(1);
    EXPECT_FALSE(isLed()) << "he chews";
    run(3);
    EXPECT_TRUE(isLed());
    player.AddBubbles(player.MaxBubbleStorage());
    run(3);
    EXPECT_FALSE(isLed()) << "his balloon is full";
    player.SellAllBubbles(coins, 1);
    EXPECT_TRUE(isLed());
    const Ref<PetSO> friendly = the<Gacha::EggHatchingGameLogic>()->TryHatchEgg();
    ASSERT_TRUE(friendly && player.EquipPet(friendly));
    // Takes away what the sale left, so that the next sums are exact: 224 is too little, and 225,
    // three times the price, is enough.
    player.RemoveFromInventory(coins, player.GetItemCount(*coins));
    player.AddToInventory(coins, 3 * 75 - 1);
    run(3);
    EXPECT_FALSE(isLed()) << "other things help him more";
    player.AddToInventory(coins, 1);
    EXPECT_TRUE(isLed());
}

TEST_F(EggTest, PetShopsTakeTheirPriceOnce) {
    PlayerDataManager& player = visit();
    player.AddToInventory(gems, 31);
    Ref<Shop::PetShopUIUpdater> window = the<Shop::PetShopUIUpdater>();
    window->UpdateUI(the<Shop::PetShopGameLogic>());
    window->TryToBuyPet();
    window->TryToBuyPet();
    // Two calls, but one price: 31 - 15 = 16. The next one, after the show, leaves 1.
    EXPECT_EQ(player.GetItemCount(*gems), 16);
    run(show);
    window->TryToBuyPet();
    run(show);
    window->TryToBuyPet(); // too dear
    EXPECT_EQ(player.GetItemCount(*gems), 1);
    EXPECT_EQ(player.GetItemCount("popcorn_robot"), 2);
}
