/*
 * Tests the yard where the player walks between minigames: its wallets, visitors, egg, overlay and
 * the keepsakes over the booths. Most tests build a small piece of the yard from text, run it for
 * some seconds and look at positions or active objects; the last two load the whole hub. Models
 * are prepared by other threads in real time, so those tests wait for them before game time moves
 * on.
 */
#include <chrono>
#include <cmath>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Services.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/hub/egg/Egg.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/overlay/UI_Overlay.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/yard/GameManager.h"
#include "game/hub/yard/YardPets.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using Game::DataCurrency;
using Game::DataMinigame;
using enum MinigameType;

using YardTest = HubTest;

TEST_F(YardTest, WalletsHoldWholeNumbers) {
    SceneObject::create("Manager")->add<GameManager>();
    CValue<double>& coins = DataCurrency::Get(CurrencyType::Coin);
    // Halves go away from zero, so 12.5 becomes 13 and -2.5 becomes -3. A value as close to a
    // whole number as 12.00005 is left as it is.
    for (auto [given, kept] : {std::pair{12.4, 12.0}, {12.5, 13.0}, {-2.5, -3.0}, {12.00005, 12.00005}}) {
        coins.setValue(given);
        EXPECT_EQ(coins.value(), kept);
    }
}

TEST_F(YardTest, EnteringAMinigameMakesItsWalletTheCurrentOne) {
    SceneObject::create("Manager")->add<GameManager>();
    // Entering is announced by an event alone; GameManager turns it into the current type.
    StaticBus<Event_Minigame_Enter>::Post({Olvestra});
    EXPECT_EQ(DataMinigame::Type().value(), Olvestra);
}

TEST_F(YardTest, VisitorsWithOneGoalDontStandInEachOther) {
    // Both walk to the same place from opposite sides, and the 0.1 keeps their paths from meeting
    // exactly head-on. They should end beside each other, between 0.8 and 1.5 apart.
    Ref<SceneObject> market = World::instantiate(Template::fromText("market", R"(
        /Cat: { extends: hub/pet, Stroller.places: [[3, 0]] }
        /Fox: { extends: hub/pet, position: [6, 0, 0.1], Stroller.places: [[3, 0]] }
    )"));
    Ref<SceneObject> cat = market->find("Cat"), fox = market->find("Fox");
    run(15);
    EXPECT_GT(glm::distance(cat->position(), fox->position()), 0.8f);
    EXPECT_LT(glm::distance(cat->position(), fox->position()), 1.5f);
}

TEST_F(YardTest, NobodyStandsBetweenThePlayerAndHisEye) {
    // The rig stands 7 behind the hero without minding obstacles, and the cat starts 3 behind him,
    // right in the line of sight. It has to step aside, to the side it already leans to.
    Ref<SceneObject> lawn = World::instantiate(Template::fromText("lawn", R"(
        /Hero/Figure.ModelRenderer.model: people/boy
        /Eye: { tag: MainCamera, Camera: {}, OrbitRig: { target: /Hero, collides: false, middle: { height: 2, radius: 7 } } }
        /Cat: { extends: hub/pet, position: [0.1, 0, -3] }
    )"));
    run(3);
    EXPECT_GT(lawn->find("Cat")->position().x, 0.7f);
    // Who stands beside him may stay; who flies there goes on.
    EXPECT_EQ(outOfPlayersRoom({2, 0, 0}, false), vec3(0));
    // The result is a push and not a place: it points away from the player, and is zero for
    // someone 20 above him.
    EXPECT_GT(outOfPlayersRoom({2, 0, 0}, true).x, 0.3f);
    EXPECT_EQ(outOfPlayersRoom({2, 20, 0}, true), vec3(0));
    // Between the two nobody fills the picture's edges either; farther off everywhere is free.
    EXPECT_LT(outOfForeground({-1.5f, 0, -4}).x, -0.3f);
    // The eye is on the negative side of z, so this point lies beyond the hero and needs no push.
    EXPECT_EQ(outOfForeground({0, 0, 4}), vec3(0));
}

TEST_F(YardTest, TheEggRocksBreaksAndJumps) {
    Ref<SceneObject> object = World::instantiate(Template::fromText("egg", R"(
        Egg: { goDefault: /Whole, goBroken: /Broken }
        /Whole: {}
        /Broken: { active: false }
    )"));
    // The count is shared by all who tick, so the test keeps a reference and subtracts what was
    // there before.
    auto& ticks = services().haptics.played[size_t(Haptic::Selection)];
    const int before = ticks;
    double start = gameClock.time;
    bool hatched = false;
    object->get<Egg>()->Hatch(1, [&] { hatched = true; });
    // The egg is put at its starting height within the call, before any frame runs.
    EXPECT_FLOAT_EQ(object->position().y, 3);
    std::vector<double> times;
    double broken = 0, end = 0;
    // 500 frames of 0.01 are 5 seconds, a limit in case the egg never hatches.
    for (int i = 0, seen = 0; i < 500 && !hatched; i++) {
        Frame::run(0.01);
        const double now = gameClock.time - start;
        // Notes the frame in which the count has grown, so two ticks in one frame would leave a
        // single time and fail the count of five.
        if (ticks - before > seen) seen = ticks - before, times.push_back(now);
        if (!broken && object->find("Broken")->activeSelf()) broken = now;
        end = now;
    }
    ASSERT_EQ(times.size(), 5u);
    // The ticks fall at 0.75, 1.45, 2.15, 2.85 and 3.55 seconds, the last just before the shell
    // breaks at 3.6. The tolerance is two and a half frames.
    for (size_t i = 0; i < 5; i++) EXPECT_NEAR(times[i], 0.75 + 0.7 * double(i), 0.025);
    EXPECT_NEAR(broken, 3.6, 0.025);
    EXPECT_NEAR(end, 4.65, 0.025);
    EXPECT_FALSE(object->activeSelf());
    // The first hatching left the egg broken and switched off, so the second has to restore it
    // before it begins.
    object->get<Egg>()->Hatch(1, {});
    EXPECT_TRUE(object->find("Whole")->active());
    EXPECT_FALSE(object->find("Broken")->active());
}

TEST_F(YardTest, RaritiesAreDrawnFromTheRest) {
    using enum RarityType;
    // With everything excluded there is nothing to draw, and the answer is None instead of an
    // endless search.
    EXPECT_EQ(RarityTypeHelper::GetRandomExcept(RarityTypeHelper::All()), None);
    std::set<RarityType> drawn;
    for (int i = 0; i < 200; i++) drawn.insert(RarityTypeHelper::GetRandomExcept({Common, Epic}));
    // An exact set also shows that None never comes while something is left to draw.
    EXPECT_EQ(drawn, (std::set{Legendary, Mythic, Divine, Unique}));
}

TEST_F(YardTest, TheOverlayShowsWhereRewardsFly) {
    Ref<SceneObject> object = World::instantiate(Template::fromText("overlay", R"(
        UI_Overlay: { goCurrency: /Wallets }
        UI_View_Gameplay: { currency: /Own }
        /Wallets: {}
        /Own: {}
    )"));
    Frame::run(0.01);
    auto expect = [&](bool overlay, const char* when) {
        EXPECT_EQ(object->find("Wallets")->activeSelf(), overlay) << when;
    };
    auto start = [](bool isOverlay) { StaticBus<Event_Currency_SpreadStart>::Post({{.IsOverlay = isOverlay}}); };
    expect(false, "at first");
    start(false);
    expect(false, "for others");
    start(true);
    // Flights are counted: two begin and one ends, so the wallets stay. Neither a finished gacha
    // nor a request to hide them may take them away before the last lands.
    start(true);
    StaticBus<Event_Currency_SpreadEnd>::Post();
    StaticBus<Event_Gacha_Start>::Post();
    StaticBus<Event_Gacha_Complete>::Post();
    UI_Overlay::ForceSetCurrencyVisible(false);
    expect(true, "while one still flies");
    // The gameplay view hides its own currency meanwhile, so the same number isn't shown twice.
    EXPECT_FALSE(object->find("Own")->activeSelf());
    StaticBus<Event_Currency_SpreadEnd>::Post();
    expect(false, "after the last one");
    EXPECT_TRUE(object->find("Own")->activeSelf());
    UI_Overlay::ForceSetCurrencyVisible(true);
    expect(true, "for whoever asks");
    // A forced showing lasts until the next flight ends, even though none was begun here.
    StaticBus<Event_Currency_SpreadEnd>::Post();
    expect(false, "until something has flown");
    // Unlike a forced showing, this one survives the end of a flight.
    UI_Overlay::KeepCurrency(true);
    StaticBus<Event_Currency_SpreadEnd>::Post();
    expect(true, "for a lesson");
    // The wallets are still visible here, and they must let touches through to the window.
    PopupManager::Create(Template::fromText("window", "extends: core/popup"), object);
    Frame::run(0.01);
    EXPECT_FALSE(object->find("Wallets")->get<CanvasGroup>()->blocksTouches()) << "over a window";
}

TEST_F(YardTest, ConnectingTakesAMomentThePlayerCanSee) {
    Ref<SceneObject> view = World::instantiate(Template::load("templates/views/no_internet"));
    Ref<SceneObject> connecting = view->find("Window/Connecting"), error = view->find("Window/Error");
    Ref<Button> again = view->find("Window/TryAgain")->get<Button>();
    // The attempt lasts about 3.5 seconds whatever its outcome: still connecting at 3.4, decided
    // by 3.55. A failure shows the error and frees the button, a success leaves both off.
    for (bool online : {false, true}) {
        services().connectivity.online = online;
        again->_onClick();
        run(3.4);
        EXPECT_TRUE(connecting->active() && !error->active() && !again->interactable());
        run(0.15);
        EXPECT_FALSE(connecting->active());
        EXPECT_EQ(error->active(), !online);
        EXPECT_EQ(again->interactable(), !online);
    }
}

static void make(const std::string& model) { // by other threads, whose time isn't the game's
    while (!ModelRenderer::expect(model)) std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

TEST_F(YardTest, OverTheRoofsStandsWhatWasReached) {
    using DiggerMode::DataDigMode_World;
    for (auto [best, model] : {std::pair{1, ""}, {3, "candy/sundae"}, {99, "cave/fallen_star"}}) {
        make(model);
        // Set before the hub loads, which reads it on the way in. World 1 leaves the roof bare,
        // and the gum booth ignores this value altogether.
        DataDigMode_World::BestWorld().setValue(best);
        Scenes::load("hub");
        run(2);
        EXPECT_EQ(World::find("/Booths/dig/Keepsake")->get<ModelRenderer>()->model(), model) << best;
        EXPECT_EQ(World::find("/Booths/gum/Keepsake")->get<ModelRenderer>()->model(), "") << best;
    }
    // Opened in the yard's own list, a world is seen when that closes; islands have a file of their own.
    DataDigMode_World::BestWorld().setValue(2);
    // The island file is replaced behind the running hub, so the new keepsake can only come from
    // reading it again.
    dataFiles().replace("Pelodrin-island.data", R"({ "UnlockedIslands": ["sprinkle_meadow", "minty_lagoon"] })");
    make("desert/sphinx");
    make("gum/icon_grove");
    // The scene isn't loaded anew: closing the picker alone has to refresh both roofs.
    Minigame::Get(Cavrosk)->ChooseWorld();
    run(1);
    World::find("/Page/Popups/world_picker")->get<Popup>()->Close();
    run(1);
    EXPECT_EQ(World::find("/Booths/dig/Keepsake")->get<ModelRenderer>()->model(), "desert/sphinx");
    EXPECT_EQ(World::find("/Booths/gum/Keepsake")->get<ModelRenderer>()->model(), "gum/icon_grove");
}

TEST_F(YardTest, PetsOfOtherMinigamesFollowLaterAndNobodyHasATwin) {
    // Decides whose pets are in the yard first; those of other minigames come after them.
    preferences().setText("LastMinigame", "Cavrosk");
    DiggerMode::Pet::DataPet::instance().CreateSingleData("rusty"); // a fox, as one that lives here
    BombMode::Pet::DataPet::instance().CreateSingleData("cosmo");
    // With the models ready beforehand, the moment a pet appears depends on the yard and not on
    // the loading threads.
    for (const char* model : {"pets/fox", "pets/cosmo", "pets/chick"}) make(model);
    Scenes::load("hub");
    auto looks = [] {
        std::set<std::string> models;
        for (const Ref<YardPet>& pet : World::find<YardPets>()->All()) models.insert(pet->Model());
        return models;
    };
    run(2);
    // At 2 seconds the fox stands with the cat and the bunny; cosmo, owned in another minigame,
    // and the chick have joined by 4.
    EXPECT_EQ(looks(), (std::set<std::string>{"pets/fox", "pets/cat", "pets/bunny"}));
    run(2);
    EXPECT_EQ(looks(), (std::set<std::string>{"pets/fox", "pets/cat", "pets/bunny", "pets/cosmo", "pets/chick"}));
}
