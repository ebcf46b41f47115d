// Which layer of the world a digger has come to. Each has a strike and a step of its own.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"

struct DigMode_GroundLayer;

namespace DiggerMode::Character {

struct LayerSound {
    RECORD(LayerSound)
    Ref<AudioConfig> strike, step; // a pickaxe goes into it; a sole comes down
};

class LayerSounds : public Asset {
    ASSET(LayerSounds, Asset)
public:
    std::vector<LayerSound> layers; // from the lawn down
};

class LayerSense : public Component {
    COMPONENT(LayerSense, Component)
public:
    // Its name, none for whoever stays on the lawn. Whoever only falls through isn't told, nor whoever climbs back.
    Event<const std::string&> OnLayerEntered;

    const DigMode_GroundLayer* Layer() const; // the first one on the lawn; null where the world has none
    // None where content has none, and no step on the lawn.
    Ref<AudioConfig> StrikeSound() const;
    Ref<AudioConfig> StrikeSoundAt(float depth) const;
    Ref<AudioConfig> StepSound() const;

private:
    void onCreate() override;
    void Feel(float depth);
    LayerSound Sounds(int layer) const;

    Ref<LayerSounds> _sounds;
    Ref<AudioConfig> _enteredSound;
    int here = -1;        // the layer round the digger; -1 on the lawn
    int entered = -1;     // the deepest one that was told since the lawn
    double hereSince = 0; // seconds
};

} // namespace DiggerMode::Character
