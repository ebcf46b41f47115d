// Something to climb, with its foot at its own place and its z into the wall. It needs a collider on the ladders'
// layer.
#pragma once
#include "game/core/components/CachedComponent.h"

class Ladder : public CachedComponent {
    COMPONENT(Ladder, CachedComponent)
public:
    float height() const { return _height; }

private:
    float _height = 0; // metres, as its own scale counts them
};
