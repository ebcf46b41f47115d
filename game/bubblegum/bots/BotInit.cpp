/*
 * Starts two loads that don't wait for each other: a random number of pets from the front of their
 * list, and one random balloon whose size sets both its scale and the bot's jump. Either ends
 * early when nothing was loaded.
 */
#include "game/bubblegum/bots/BotInit.h"

#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/bubblegum/pets/PetFollowerManager.h"

namespace Game::Pelodrin::Bot {

DESCRIBE(BotInit) { NEEDED(petLabel, chewingGumLabel, bubbleSpawnPoint, characterManager) }

void BotInit::onCreate() {
    TakePets().forget();
    TakeBalloon().forget();
}

// Always the first ones.
Task<> BotInit::TakePets() {
    constexpr size_t most = 6; // and always one less than there are
    auto pets = co_await Items::LoadItems<Pets::PetSO>(petLabel, "pets");
    if (pets.empty()) co_return;
    pets.resize(size_t(gameRandom.range(0, int(std::min(pets.size(), most)))));
    get<Pets::Follower::PetFollowerManager>()->SpawnOrUpdatePets(pets);
}

Task<> BotInit::TakeBalloon() {
    constexpr float heightOfBalloon = 50; // metres that a balloon of size 1 aims at
    auto gums = co_await Items::LoadItems<Chewing::ChewingGumSO>(chewingGumLabel, "chewing gums");
    logInfo(format("Loaded {} chewing gums in BotInit.", gums.size()));
    if (gums.empty()) co_return;
    World::instantiate(gameRandom.pick(gums)->BalloonPrototype(), bubbleSpawnPoint);
    const float size = gameRandom.range(1.f, 3.f);
    bubbleSpawnPoint->setLocalScale(vec3(size));
    // CharacterManager sets its jump force back to the maximum in its own onCreate, so this has to
    // come after that. A size of 2 aims at 100 metres.
    characterManager->SetJumpForceToTargetHeight(size * heightOfBalloon);
}

} // namespace Game::Pelodrin::Bot
