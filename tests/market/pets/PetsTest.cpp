/*
 * Checks how pets find seats in a team, last through a restart and follow their player around the
 * world. The team tests work on plain data. The others let followers load from the saved team or
 * through LoadPet, pass time with run() and compare positions. Models arrive with a delay, so each
 * needs some time before its follower can be found.
 */
#include "engine/render/world/Camera.h"
#include "game/hub/moments/Moment.h"
#include "game/market/pets/PetGame.h"
#include "tests/market/MarketTest.h"

class PetsTest : public MarketTest {};

TEST_F(PetsTest, TheWeakestMakesRoomInATeam) {
    PetTeam<std::string> team;
    team.ensure(3);
    std::map<std::string, double> factors{{"a", 5}, {"b", 2}, {"c", 2}, {"d", 1}};
    // The factors are looked up by ID at each call, so the team itself needs to store nothing but
    // IDs.
    auto take = [&](const std::string& pet) { return team.take(pet, 3, [&](auto& id) { return factors[id]; }); };

    EXPECT_EQ(take("a").index, 0);
    EXPECT_EQ(take("b").index, 1);
    EXPECT_FALSE(take("a"));
    EXPECT_FALSE(take(""));
    EXPECT_EQ(team.leave("a"), 0);
    EXPECT_EQ(team.leave("a"), -1);
    // The seat that was left is filled first, although seat 2 is free too.
    EXPECT_EQ(take("a").index, 0);
    EXPECT_FALSE(take("c").wasTaken);
    // Unlike take(), this never sends anybody away, so a full team refuses.
    EXPECT_FALSE(team.takeFree("d", 3));
    // The newcomer's factor of 1 is below the 2 of b, yet it gets the seat: only those already in
    // the team are compared.
    PetSeat seat = take("d"); // b and c are equal: the first one goes
    EXPECT_EQ(seat.index, 1);
    EXPECT_TRUE(seat.wasTaken);
    EXPECT_EQ(team.count(), 3);
    EXPECT_EQ(team.find("b"), -1);
    // Numbers outside the team give an empty seat instead of failing.
    EXPECT_FALSE(team.at(3) || team.at(-1));
}

TEST_F(PetsTest, TeamsAndPetsSurviveARestart) {
    DataCritter& data = DataCritter::instance();
    const std::string fox = data.AddNew("fox");
    data.Equip(data.AddNew("chick"));
    // The chick was equipped before, so the fox sits at 1 although it was added first. This tells
    // the order of seats from the order of pets.
    data.Equip(fox);
    const Guid cog = Guid::create();
    DataGadget::instance()._team.takeFree(cog, 2);
    restart();
    // The instances are fetched again, because the restart has dropped the earlier ones.
    EXPECT_EQ(DataCritter::instance()._team.find(fox), 1);
    EXPECT_EQ(DataCritter::instance()._team.count(), 2);
    EXPECT_EQ(DataGadget::instance()._team.find(cog), 0);
    EXPECT_EQ(CritterHatchery::instance().Best(EggMachine(), RarityType::Legendary)->PetName, "Rusty Fox");
}

TEST_F(PetsTest, LevelsBeyondTheCraftTableLookLikeItsLast) {
    const std::vector<Pet_Craft_Info>& crafts = Asset::only<CritterList>().Crafts;
    // The table ends at level 2, so level 5 gets the same 1.5. Level 0, like an empty table,
    // leaves the scale at 1.
    for (auto [level, scale] : std::initializer_list<std::pair<int, float>>{{0, 1}, {1, 1.2f}, {2, 1.5f}, {5, 1.5f}})
        EXPECT_EQ(Pet_Craft_Info::of(crafts, level).PetScale, scale) << level;
    EXPECT_EQ(Pet_Craft_Info::of(crafts, 1).ExtendPercent(), 1.25f);
    EXPECT_EQ(Pet_Craft_Info::of({}, 3).PetScale, 1);
}

TEST_F(PetsTest, FollowersStandInARingAndTrailTheirPlayer) {
    Ref<SceneObject> player = World::instantiate(Template::fromText("player", "CritterPlaces: {}"));
    auto pets = [&] { return World::findAll<PetFollower>(); };
    DataCritter& data = DataCritter::instance();
    data.Equip(data.AddNew("chick"));
    run(0.1);
    ASSERT_EQ(pets().size(), 1u);
    EXPECT_NEAR(glm::distance(pets()[0]->object().position(), vec3(0, 0, -1.5f)), 0, 0.01f);

    player->setPosition({0, 0, 10});
    run(0.05);
    // The player jumped to 10, so the place is now at 10 - 1.5 = 8.5. Being below 6 after 0.05
    // seconds shows that the pet runs there and doesn't jump along.
    EXPECT_LT(pets()[0]->object().position().z, 6);
    run(2);
    EXPECT_NEAR(pets()[0]->object().position().z, 8.5f, 0.01f);

    // Late models of pets that have gone again never show.
    Assets::setDelay("templates/toys/pet_fox", 0.3);
    const std::string fox = data.AddNew("fox");
    data.Equip(fox);
    // Leaving the team changes only the data. The event, with the number of the seat, is what
    // tells the followers, here while the model is still 0.3 seconds away.
    StaticBus<EventCritterUnequipped>::Post({data._team.leave(fox)});
    run(0.5);
    EXPECT_EQ(pets().size(), 1u);
    data.Equip(fox);
    run(0.1);
    // This time the player goes while the model is loading; it must neither appear nor stay in
    // memory.
    World::destroy(player);
    run(0.5);
    Assets::setDelay("templates/toys/pet_fox", 0);
    EXPECT_EQ(pets().size(), 0u);
    EXPECT_EQ(Assets::liveCopies(), 0u);
}

TEST_F(PetsTest, BigOnesStandFurtherAside) {
    Ref<PetPlaces> places = World::instantiate(Template::fromText("player", "CritterPlaces: {}"))->get<PetPlaces>();
    const auto kind = Asset::only<CritterList>().Get("chick");
    // Loads into the two seats directly, so neither the team nor the save is involved.
    for (int i : {0, 1}) places->LoadPet(kind, i, 2);
    run(1);
    for (const Ref<PetFollower>& pet : World::findAll<PetFollower>())
        EXPECT_GT(std::abs(pet->object().position().x), 1.8f) << "their player couldn't be seen";
}

TEST_F(PetsTest, NoneStandsBeforeItsPlayerWhenHeIsCelebrated) {
    Ref<SceneObject> yard = World::instantiate(Template::fromText("yard", R"(
        /Player: { tag: Player, CritterPlaces: {}, /Figure.Animator.machine: animations/digger }
        /Camera: { tag: MainCamera, position: [0, 3, -6], rotation: [20, 0, 0], Camera: {} }
    )"));
    yard->find("Player")->get<PetPlaces>()->LoadPet(Asset::only<CritterList>().Get("chick"), 0);
    run(1);
    const Ref<PetFollower> pet = World::find<PetFollower>();
    const vec3 before = pet->object().position();
    Moment::play("bought");
    run(1.5f);
    // If the moment were already over, the pet would be back and the next check would say nothing.
    ASSERT_TRUE(Moment::isOn());
    // The player is at the origin, so this measures how far the pet stands towards the camera.
    // Left at (0, 0, -1.5), with the camera at (0, 3, -6), it would give about 1.34.
    EXPECT_LT(glm::dot(pet->object().position(), normalized(Camera::main()->view().position)), 0.5f);
    run(3);
    EXPECT_LT(glm::distance(pet->object().position(), before), 0.1f);
}

TEST_F(PetsTest, FollowersFitIntoAShaft) {
    DataCritter& data = DataCritter::instance();
    data.Equip(data.AddNew("chick"));
    data.Equip(data.AddNew("fox"));
    // The wider shaft allows up to 0.81 metres aside, enough to stand beside the player. The
    // narrow one allows 0.16, so there the pets have to be above him.
    for (float halfWidth : {1.2f, 0.55f}) {
        Ref<SceneObject> shaft = World::instantiate(Template::fromText("shaft", R"(
            /East: { layer: Ground, BoxCollider.size: [2, 20, 20] }
            /West: { layer: Ground, BoxCollider.size: [2, 20, 20] }
            /Player.CritterPlaces.walls: Ground
        )"));
        // The walls are 2 metres thick, so moving their centres out by 1 puts the inner faces at
        // halfWidth.
        shaft->find("East")->setPosition({halfWidth + 1, 0, 0});
        shaft->find("West")->setPosition({-halfWidth - 1, 0, 0});
        run(2);
        const auto pets = World::findAll<PetFollower>();
        ASSERT_EQ(pets.size(), 2u);
        for (const Ref<PetFollower>& pet : pets) {
            const vec3 place = pet->object().position();
            EXPECT_LT(std::abs(place.x), halfWidth - 0.39f);
            EXPECT_TRUE(std::abs(place.x) > 0.7f || place.y > 0.5f); // beside the player, or over him
        }
        // Walls and followers of this width must be gone before the next, or the count of two
        // would be wrong.
        World::destroy(shaft);
        run(0.1);
    }
}

TEST_F(PetsTest, WhoPlaysRoundANewPetMovesOnWithoutAJerk) {
    for (PetGame game : {PetGame::Cheer, PetGame::Headers, PetGame::Somersaults, PetGame::Ninepins, PetGame::Chase})
        for (int number = 0; number < 4; number++) {
            const Ref<SceneObject> pet = SceneObject::create("pet");
            const vec3 place{number % 2 ? 1 : -1, 0, 0.5f};
            pet->setLocalPosition(place);
            // The player object is gone after this line, so the game has to run on without it for
            // all 600 frames.
            PetPlayer{.pet = pet, .number = number, .place = place, .since = 1}.Play(game);
            float furthest = 0, quickest = 0; // metres from its place; in one frame
            for (int frame = 0; frame < 600; frame++) {
                const vec3 before = pet->localPosition();
                run(1 / 60.0);
                // Taken frame by frame, since a jump where one movement joins the next would be
                // lost in the total distance. The limit of 0.25 metres in a frame is 15 metres a
                // second.
                quickest = std::max(quickest, glm::distance(before, pet->localPosition()));
                furthest = std::max(furthest, glm::distance(place, pet->localPosition()));
            }
            EXPECT_LT(quickest, 0.25f) << int(game) << " " << number;
            // A pet that stood still would pass both upper limits, so it also has to leave its
            // place.
            EXPECT_GT(furthest, 0.1f) << int(game) << " " << number;
            EXPECT_LT(furthest, 2.5f) << int(game) << " " << number;
            World::destroy(pet);
        }
}
