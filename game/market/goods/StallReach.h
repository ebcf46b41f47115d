// On the place before a stall where its window opens: it reaches all round the stall for whoever comes to it from
// another side. Others run past.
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

    vec3 _size{5, 2, 5}; // metres round the stall: who is led here and stops so near has arrived ...
    float _behind = 0;   // ... and so much further behind it, up to a hedge

    Ref<SceneObject> _player;
    Ref<BoxCollider> _place;
    Bounds _before, _beside, _round; // in its own space
    vec3 _at{0};                     // where the player was ...
    float _rests = 0;                // ... and for how many seconds he has been there
    bool _isAsked = false;
};
