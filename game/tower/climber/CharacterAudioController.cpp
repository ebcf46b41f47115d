#include "game/tower/climber/CharacterAudioController.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "game/core/audio/AudioManager.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character::Audio {

DESCRIBE(SurfaceDetector) { FIELDS(groundLayerMask, detectionDistance, detectionOffset, defaultSurfaceType) }
DESCRIBE(CharacterAudioController) {
    FIELDS(minFootstepInterval, maxFootstepInterval, footstepVolume, climbVolume, windVolumeMultiplier, footstepSounds)
}

// ---- what he stands on ----

void SurfaceDetector::onFirstFrame() {
    ForceDetectSurface();
    callEvery(0.1f, &Self::ForceDetectSurface);
}

static std::optional<SurfaceType> surfaceCalled(std::string name) {
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
    const auto has = [&name](std::initializer_list<const char*> words) {
        return std::ranges::any_of(words, [&name](const char* word) { return name.find(word) != std::string::npos; });
    };
    if (has({"concrete", "stone", "brick"})) return SurfaceType::Concrete;
    if (has({"grass", "dirt", "sand"})) return SurfaceType::Grass;
    if (has({"wood"})) return SurfaceType::Wood;
    if (has({"metal"})) return SurfaceType::Metal;
    return {};
}

void SurfaceDetector::ForceDetectSurface() {
    const vec3 from = object().position() + detectionOffset;
    const CastHit hit = Physics::castRay(from, -axisUp, detectionDistance, groundLayerMask, &object());
    currentSurfaceType = defaultSurfaceType;
    if (!hit) return;
    if (Ref<SurfaceTypeComponent> surface = hit.object->getAbove<SurfaceTypeComponent>())
        currentSurfaceType = surface->surfaceType();
    else
        currentSurfaceType = surfaceCalled(hit.object->tag()).value_or(defaultSurfaceType);
}

// ---- steps ----

void CharacterAudioController::onCreate() {
    motor = get<Movement::CharacterMotor>();
    if (!motor) logError("CharacterAudioController requires a CharacterMotor on " + object().name());
    surfaceDetector = get<SurfaceDetector>();
    if (!surfaceDetector) surfaceDetector = object().add<SurfaceDetector>();
}

void CharacterAudioController::onFrame() {
    if (!motor || !motor->IsGrounded()) return;
    if (!footsteps.due(motor->GetNormalizedSpeed(), minFootstepInterval, maxFootstepInterval)) return;
    const auto& ofSurface = CharacterAudioFactory::GetFootstepSounds(surfaceDetector->CurrentSurfaceType());
    AudioManager::PlayOf(object(), footsteps.next(ofSurface.empty() ? footstepSounds : ofSurface));
}

void CharacterAudioController::SetFootstepInterval(float shortest, float longest) {
    minFootstepInterval = std::max(0.1f, shortest);
    maxFootstepInterval = std::max(minFootstepInterval + 0.1f, longest);
}

} // namespace RiridAzaDuvu::Character::Audio
