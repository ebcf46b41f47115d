// What is heard of whoever digs or throws, whatever he holds: steps, the wind of a fall, the jetpack.
#pragma once
#include "engine/base/Log.h"
#include "game/core/audio/BodySounds.h"

namespace DiggerMode::Character {
namespace Movement {
class DiggerCharacterMotor;
} // namespace Movement

namespace Audio {

class JetpackSounds : public BodySounds {
    COMPONENT(JetpackSounds, BodySounds)
public:
    void StopFlySound();

    // Given, and not called by the game yet
    void SetFlyVolume(float volume) { flyVolume = clamp01(volume); } // a part of how loud it is made

protected:
    virtual std::string LogName() const = 0;                       // whose messages these are
    template<class T> Ref<T> Part(const std::string& name) const { // an error where he has none
        Ref<T> part = get<T>();
        if (!part) logError("[" + LogName() + "] " + name + " not found!");
        return part;
    }
    void onCreate() override;
    void onDisable() override;

    Ref<AudioConfig> startFlySound, flySound, energyDepletedSound;
    Ref<Movement::DiggerCharacterMotor> motor;

private:
    void onFrame() override;
    float Pace() const override;
    float FallSpeed() const override;

    float flyVolume = 0.7f;
    Ref<AudioScript> currentFlySound;
    bool isPlayingFlySound = false;
};

} // namespace Audio
} // namespace DiggerMode::Character
