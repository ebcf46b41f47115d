// Cheers along when the player's balloon bursts near him.
#pragma once
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::Bot {

class Onlooker : public Component {
    COMPONENT(Onlooker, Component)
public:
    void Cheer();

private:
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> figure;
    Ref<SceneObject> _hero;
    double _cheersUntil = 0; // game time
    bool _isCheering = false;
};

} // namespace Game::Pelodrin::Bot
