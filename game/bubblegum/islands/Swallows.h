// A sweet swallows whoever flies up into its belly, and blows him out on top, in a bubble of gum. His body knows
// nothing of it and flies on: only the picture leaves him for a moment, and waits above.
#pragma once
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::Island {

class Swallows : public Component {
    COMPONENT(Swallows, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool HasHim() const;
    void Swallow();
    void BlowUp();
    void LetOut();
    vec3 WayOut(float above) const; // metres over the ground

    Ref<SceneObject> sweet, bubble;
    float depth = 8; // metres, of its belly

    Ref<PhysicsCharacterController::CharacterManager> _jumper;
    double _since = 0; // game time; 0: he isn't inside
};

} // namespace Game::Pelodrin::Island
