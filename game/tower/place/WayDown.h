// Leads whoever stands about on a roof, with its cup in his pocket, to the edge from which he can jump down: there this
// stands.
#pragma once
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

class WayDown : public Component {
    COMPONENT(WayDown, Component)
    void onFirstFrame() override;
    void onFrame() override;
    vec3 FromEdge() const; // to the player
    bool IsPlayerUpHere() const;
    void MoveOut();
    void LeadOn();

    vec3 _edge{0};
    Ref<SceneObject> _cup;     // away once it is taken
    float _stands = 0;         // so long he has had nothing to do up here
    PointerArrowInput _before; // where he was led; there he goes on to when he is down
    bool _isLeading = false;
};
