// How the player takes his own blasts. Who stands too near is flung about, black with soot, and shakes it off; who gets
// away is glad. Both in another way each time.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace DiggerMode::Character {
class Dawdling;
namespace Movement {
class DiggerCharacterMotor;
}
} // namespace DiggerMode::Character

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
    void ShowFace(); // on the lawn, where the eye would see his back until the blast, or as he dawdles
    void TurnInwards();
    void Blacken(Color soot) const;

    Ref<SceneObject> _figure;
    std::vector<std::string> _flung, _glad; // triggers of its animator
    Ref<Movement::BombController> bombs;
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    Ref<DiggerMode::Character::Dawdling> dawdling;
    size_t flungs = 0, joys = 0; // so far
    double since = -1e9;         // seconds on the game's clock: it was too near
    vec3 middle{0};              // of the hole that it has opened
    bool isBlack = false;
    double thrown = -1e9;       // seconds on that clock
    float shown = 0, round = 0; // part of his way to the eye; degrees
};

} // namespace BombMode::Character
