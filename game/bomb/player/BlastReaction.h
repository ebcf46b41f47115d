// How the player takes his own blasts. Who stands too near is flung about, black with soot, and shakes it off; who gets
// away is glad. Both in another way each time.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace BombMode::Character {
namespace Movement {
class BombController;
}

class BlastReaction : public Component {
    COMPONENT(BlastReaction, Component)
    void onCreate() override;
    void onFrame() override;
    void Feel(vec3 blast);
    void BeGlad();
    void TurnInwards();
    void Blacken(Color soot) const;

    Ref<SceneObject> _figure;
    std::vector<std::string> _flung, _glad; // triggers of its animator
    Ref<Movement::BombController> bombs;
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    size_t flungs = 0, joys = 0; // so far
    double since = -1e9;         // seconds on the game's clock: it was too near
    vec3 middle{0};              // of the hole that it has opened
    bool isBlack = false;
};

} // namespace BombMode::Character
