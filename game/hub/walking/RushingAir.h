// The wind round somebody's ears, or what carries him: it grows with his height, and roars when he goes up or down
// fast.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"

class AudioScript;

class RushingAir : public Component {
    COMPONENT(RushingAir, Component)
protected:
    virtual bool IsStill() const = 0; // nothing is heard now, however fast he is
    Ref<AudioConfig> _sound;

private:
    void onEnable() override;
    void onFrame() override;
    void onDisable() override { Stop(); }
    void Stop();

    float _fastest = 60;         // metres a second, up or down, from where on speed adds nothing more
    float _heightVolume = 0.35f; // share of the whole volume that height alone gives
    float _fastestPitch = 1;     // how much higher it sounds at its loudest

    Ref<AudioScript> playing;
    float lastHeight = 0, volume = 0;
};
