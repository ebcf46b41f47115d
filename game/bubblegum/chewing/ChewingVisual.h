// Chewing is felt: the face chews, bubbles fly off, and the balloon wobbles.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::Chewing {

class ChewingVisual : public Component {
    COMPONENT(ChewingVisual, Component)
public:
    void ShowChew();
    void ShowLanding(); // the balloon comes down a moment later than its owner
    void ShowFull();    // and how to make room
    void ShowRefused(); // by the next island or ring, which is too high for him

private:
    void onFrame() override;
    void onAfterFrame() override;
    void SayFull();
    void LeadToMachine();
    Ref<SceneObject> NextMachine() const;
    bool IsNear(const SceneObject& machine) const;
    void Wobble(float share, float pace) const;
    bool _isTold = false;            // that he is, since he filled it
    double _admiredUntil = 0;        // game time
    double _lastLed = 0;             // game time, and later than when he filled it
    std::optional<float> _bouncesAt; // height of the trampoline that throws him up in vain

    Ref<PhysicsCharacterController::CharacterManager> hero;
    Ref<SceneObject> figure;
    Ref<SceneObject> balloonParent; // holds the balloon
    SceneEvent onRoomLeft;          // he was refused, and could still chew more
    SceneEvent onStanding;          // he is thrown up no more
    Ref<SceneObject> _machine;      // that he is led to
};

} // namespace Game::Pelodrin::Chewing
