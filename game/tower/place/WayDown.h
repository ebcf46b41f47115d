// Leads whoever stands about on a roof to the edge from which he can jump down, where this stands.
#pragma once
#include "engine/scene/Component.h"

class WayDown : public Component {
    COMPONENT(WayDown, Component)
    void onFrame() override;
    bool IsPlayerUpHere() const;
    void Lead(const Ref<SceneObject>& goal) const;

    float _patience = 4;     // seconds
    float _stands = 0;       // so long he has been up here
    Ref<SceneObject> _ledTo; // where he was led before; there he goes on to when he is down
    bool _isLeading = false;
};
