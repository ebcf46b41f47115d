// On the place before a stall where its window opens: for whoever is led here, or stops beside it, that reaches all
// round, until he has gone. Others run past.
#pragma once
#include "engine/scene/Component.h"

class BoxCollider;

class StallReach : public Component {
    COMPONENT(StallReach, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool IsLedHere() const;
    bool IsInside(const Bounds& room) const;
    void Take(const Bounds& room);

    vec3 _size{3.5f, 2, 3.5f}; // metres, all round the stall

    Ref<SceneObject> _player;
    Ref<BoxCollider> _place;
    Bounds _before, _round; // in its own space
    bool _isWide = false;
    vec3 _at{0};      // where the player was ...
    float _rests = 0; // ... and for how many seconds he has been there
};
