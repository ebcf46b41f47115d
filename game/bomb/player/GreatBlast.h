// The way down builds up: the bomb that opens another layer bursts larger than those before it, and so does the first
// of another kind. The earth round the player lights up in its colour, what lies in it leaps out, and a run of notes
// goes up. The deeper, the longer and the wider.
#pragma once
#include "engine/scene/Component.h"

class AudioConfig;
class Lamp;

namespace BombMode::Bomb {
class BombConfig;
}

namespace BombMode::Character {

namespace Movement {
class BombController;
}

class GreatBlast : public Component {
    COMPONENT(GreatBlast, Component)
    void onCreate() override;
    void onFrame() override;
    void Feel(vec3 blast);
    void Burst(vec3 blast, float floor); // the height of the hole's

    Ref<Lamp> _lamp;
    Ref<AudioConfig> _note; // climbs by itself when it is heard again at once

    Ref<Movement::BombController> thrower;
    int deepest = 0;            // layer that he has opened since he was on the lawn
    Ref<Bomb::BombConfig> kind; // in his hand
    bool isOtherKind = false;
    float shines = 0; // part of its light
};

} // namespace BombMode::Character
