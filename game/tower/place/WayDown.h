// Leads whoever has a roof's cup in his pocket to the end of the board from which he can jump down: there this stands.
#pragma once
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

class WayDown : public Component {
    COMPONENT(WayDown, Component)
    void onFrame() override;
    static bool IsAheadOf(vec3 him); // not of who isn't up here, or about to leave; seen from here, like the next
    void PlaceGoal(vec3 him);
    bool IsFree() const; // to be led
    bool IsLeading() const { return Tutorial_Arrow_Manager::Goal() == _goal; }
    void LeadOn();

    Ref<SceneObject> _cup; // away once it is taken
    Ref<SceneObject> _goal;
    float _hasCup = 0;         // seconds
    PointerArrowInput _before; // where he was led; there he goes on to when he is down
};
