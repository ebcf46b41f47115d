// Hangs over a trampoline, as high as its player has flown from it, and says how high that is. Whoever flies past takes
// it along, and everybody sees how much is missing to the next island: the nearer it gets, the larger it is, and the
// greater is what bursts there. Who turns round below it sees stars: almost!
#pragma once
#include "game/bubblegum/character/CharacterManager.h"

class Text;

namespace Game::Pelodrin::Platform {

class HighStar : public Component {
    COMPONENT(HighStar, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Rise(float height);

    float goal = INFINITY; // metres up: who has been there needs no star any more
    Ref<Text> words;       // its height, in metres of the world
    Ref<PhysicsCharacterController::CharacterManager> _jumper;
    vec3 _foot{0};           // from where it counts
    float _highest = 0;      // metres over that
    bool _isCarried = false; // on this flight
    bool _hasTurned = false; // its player, and falls
};

} // namespace Game::Pelodrin::Platform
