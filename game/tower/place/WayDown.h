// Leads whoever has a roof's cup in his pocket to the edge from which he can jump down: there this stands. First to the
// gap in the rail, where the springboard lies, and from there beyond its end, or his head would hide the arrow.
#pragma once
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

class WayDown : public Component {
    COMPONENT(WayDown, Component)
    void onFrame() override;
    Ref<SceneObject> Next() const; // none for who isn't up here, or about to leave
    bool IsFree() const;           // to be led
    void LeadOn();

    Ref<SceneObject> _cup; // away once it is taken
    Ref<SceneObject> _gap, _beyond;
    float _hasCup = 0;         // seconds
    Ref<SceneObject> _goal;    // the one of them that he is led to
    PointerArrowInput _before; // where he was led; there he goes on to when he is down
};
