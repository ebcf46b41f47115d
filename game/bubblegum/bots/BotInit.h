// Dresses a bot by chance: pets that follow it, and a balloon that it jumps with, the higher the larger.
#pragma once
#include "game/bubblegum/items/Chewables.h"
#include "game/bubblegum/items/PetSO.h"

namespace Game::Pelodrin::PhysicsCharacterController {
class CharacterManager;
}

namespace Game::Pelodrin::Bot {

class BotInit : public Component {
    COMPONENT(BotInit, Component)
    void onCreate() override;
    Task<> TakePets();
    Task<> TakeBalloon();

    std::string petLabel, chewingGumLabel; // folders of content
    Ref<SceneObject> bubbleSpawnPoint;     // holds the balloon, and grows with it
    Ref<PhysicsCharacterController::CharacterManager> characterManager;
};

} // namespace Game::Pelodrin::Bot
