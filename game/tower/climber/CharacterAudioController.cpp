#include "game/tower/climber/CharacterAudioController.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "game/core/audio/AudioManager.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character::Audio {

DESCRIBE(CharacterAudioController) { FIELDS(minFootstepInterval, maxFootstepInterval, footstepSounds) }

void CharacterAudioController::onCreate() {
    motor = get<Movement::CharacterMotor>();
    if (!motor) logError("CharacterAudioController requires a CharacterMotor on " + object().name());
}

void CharacterAudioController::onFrame() {
    if (!motor || !motor->IsGrounded()) return;
    if (!footsteps.due(motor->GetNormalizedSpeed(), minFootstepInterval, maxFootstepInterval)) return;
    AudioManager::PlayOf(object(), footsteps.next(Sounds()));
}

const std::vector<Ref<AudioConfig>>& CharacterAudioController::Sounds() const {
    constexpr float above = 0.2f, reach = 0.5f; // metres
    const vec3 from = object().position() + axisUp * above;
    const CastHit hit = Physics::castRay(from, -axisUp, above + reach, Physics::everything, &object());
    Ref<SurfaceTypeComponent> surface = hit ? hit.object->getAbove<SurfaceTypeComponent>() : nullptr;
    return surface ? CharacterAudioFactory::GetFootstepSounds(surface->surfaceType()) : footstepSounds;
}

} // namespace RiridAzaDuvu::Character::Audio
