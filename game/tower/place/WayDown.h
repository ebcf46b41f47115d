// Leads whoever stands about on a roof, with its cup in his pocket, to the edge from which he can jump down: there this
// stands.
#pragma once
#include "engine/scene/Component.h"

class WayDown : public Component {
    COMPONENT(WayDown, Component)
    void onFrame() override;
    bool IsPlayerUpHere() const;
    void Lead(const Ref<SceneObject>& goal) const;

    Ref<SceneObject> _cup;   // away once it is taken
    float _patience = 4;     // seconds
    float _stands = 0;       // so long he has had nothing to do up here
    Ref<SceneObject> _ledTo; // where he was led before; there he goes on to when he is down
    bool _isLeading = false;
};
