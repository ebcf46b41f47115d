// The way down builds up: with each layer that the player comes to, the earth round him lights up in its colour, what
// lies in it leaps out, and a run of notes goes up. The deeper, the longer and the wider.
#pragma once
#include "engine/scene/Component.h"

class AudioConfig;
class Lamp;

namespace BombMode::Character {

class NewLayer : public Component {
    COMPONENT(NewLayer, Component)
    void onCreate() override;
    void onFrame() override;
    void Greet();

    Ref<Lamp> _lamp;
    Ref<AudioConfig> _note; // climbs by itself when it is heard again at once
    float shines = 0;       // part of its light
};

} // namespace BombMode::Character
