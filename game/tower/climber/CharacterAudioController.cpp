#include "game/tower/climber/CharacterAudioController.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/PlayerMovement.h"

namespace RiridAzaDuvu::Character::Audio {

DESCRIBE(SurfaceDetector) { FIELDS(groundLayerMask, detectionDistance, detectionOffset, defaultSurfaceType) }
DESCRIBE(CharacterAudioController) {
    d.also("footstepSounds", "defaultFootstepSounds");
    FIELDS(climbSounds, climbSoundInterval, climbVolume, jumpSound, climbJumpSound)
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
        currentSurfaceType = surface->SurfaceType();
    else
        currentSurfaceType = surfaceCalled(hit.object->tag()).value_or(defaultSurfaceType);
}

// ---- what is heard ----

void CharacterAudioController::onCreate() {
    motor = get<Movement::CharacterMotor>();
    climbController = get<Movement::ClimbController>();
    if (!motor || !climbController) {
        logError("CharacterAudioController requires a CharacterMotor and a ClimbController on " + object().name());
        return setEnabled(false);
    }
    surfaceDetector = get<SurfaceDetector>();
    if (!surfaceDetector) surfaceDetector = object().add<SurfaceDetector>();
    Fill({{windFallSound, CharacterAudioFactory::WindFallSound()},
          {jumpSound, CharacterAudioFactory::JumpSound()},
          {landSound, CharacterAudioFactory::LandSound()},
          {climbJumpSound, CharacterAudioFactory::ClimbJumpSound()}});
    motor->OnJump.add(this, [this] { Play(jumpSound); });
    motor->OnLanded.add(this, [this](bool) { Play(landSound); });
    if (const auto movement = get<Movement::PlayerMovement>())
        movement->OnClimbJump.add(this, [this] { Play(climbJumpSound); });
}

void CharacterAudioController::onFrame() {
    BodySounds::onFrame();
    const float pace = climbController->IsActivelyClimbing() ? 1 : 0;
    if (rungs.due(pace, climbSoundInterval, climbSoundInterval)) Play(rungs.next(climbSounds), climbVolume);
}

float CharacterAudioController::Pace() const {
    return motor->IsGrounded() && !climbController->IsClimbing() ? motor->GetNormalizedSpeed() : 0;
}
float CharacterAudioController::FallSpeed() const {
    const float speed = motor->Velocity().y;
    return !motor->IsGrounded() && speed <= windStartVelocity ? -speed : 0;
}
Ref<AudioConfig> CharacterAudioController::NextStep() {
    const auto& ofSurface = CharacterAudioFactory::GetFootstepSounds(surfaceDetector->CurrentSurfaceType());
    return ofSurface.empty() ? BodySounds::NextStep() : footsteps.next(ofSurface);
}

} // namespace RiridAzaDuvu::Character::Audio
