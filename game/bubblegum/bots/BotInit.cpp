#include "game/bubblegum/bots/BotInit.h"

#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::Bot {

DESCRIBE(BotInit) { NEEDED(petLabel, chewingGumLabel, bubbleSpawnPoint, characterManager) }

void BotInit::onCreate() { TakeBalloon().forget(); }

Task<> BotInit::TakeBalloon() {
    constexpr float heightOfBalloon = 50; // metres that a balloon of size 1 aims at
    auto gums = co_await Items::LoadItems<Chewing::ChewingGumSO>(chewingGumLabel, "chewing gums");
    logInfo(format("Loaded {} chewing gums in BotInit.", gums.size()));
    if (gums.empty()) co_return;
    World::instantiate(gameRandom.pick(gums)->BalloonPrototype(), bubbleSpawnPoint);
    const float size = gameRandom.range(1.f, 3.f);
    bubbleSpawnPoint->setLocalScale(vec3(size));
    characterManager->SetJumpForceToTargetHeight(size * heightOfBalloon);
}

} // namespace Game::Pelodrin::Bot
