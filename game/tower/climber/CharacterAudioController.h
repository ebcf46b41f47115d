// What is heard of a climber who walks: steps that sound like the ground below him.
#pragma once
#include "game/core/audio/Footsteps.h"
#include "game/tower/climber/CharacterAudioFactory.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
}

namespace Audio {

class CharacterAudioController : public Component {
    COMPONENT(CharacterAudioController, Component)
    void onCreate() override;
    void onFrame() override;
    const std::vector<Ref<AudioConfig>>& Sounds() const;

    float minFootstepInterval = 0.3f, maxFootstepInterval = 0.6f; // seconds; running and hardly moving
    std::vector<Ref<AudioConfig>> footstepSounds;                 // where no SurfaceTypeComponent says otherwise

    Ref<Movement::CharacterMotor> motor;
    Footsteps footsteps;
};

} // namespace Audio
} // namespace RiridAzaDuvu::Character
