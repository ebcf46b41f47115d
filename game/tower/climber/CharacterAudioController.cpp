/*
 * Turns what the climber does into sounds. SurfaceDetector keeps looking up the ground below him,
 * and NextStep chooses the footsteps by what it found last. The controller answers jumps, landings
 * and leaps off the ladder through events, while Pace and FallSpeed give its base class the
 * figures for steps and wind. The rungs are timed here, in onFrame. It needs a motor and a ladder
 * on the same object, but adds a missing detector by itself.
 */
#include "game/tower/climber/CharacterAudioController.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Material.h"
#include "engine/render/world/Renderer.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/PlayerMovement.h"

namespace RiridAzaDuvu::Character::Audio {

DESCRIBE(SurfaceDetector) {
    FIELDS(groundLayerMask, detectionDistance, detectionOffset, defaultSurfaceType)
    OPERATIONS(ForceDetectSurface)
}
DESCRIBE(CharacterAudioController) {
    d.also("footstepSounds", "defaultFootstepSounds");
    FIELDS(climbSounds, climbSoundInterval, climbVolume, jumpSound, climbJumpSound)
    OPERATIONS(SetClimbVolume)
}

// ---- what he stands on ----

void SurfaceDetector::onFirstFrame() {
    // One look right away, so that the first steps needn't wait for the timer.
    ForceDetectSurface();
    callEvery(0.1f, &Self::ForceDetectSurface);
}

// Words are found anywhere in the name, in upper or lower case, and the groups are tried in order:
// "Sandstone_Wall" is Concrete for its "stone", before "sand" is looked for.
static std::optional<SurfaceType> surfaceCalled(std::string name) {
    // Taken as unsigned char, since tolower is undefined for negative values, which letters
    // outside ASCII can have.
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

// As the ground itself says, or as its tag or its material is called.
static std::optional<SurfaceType> surfaceOf(const SceneObject& ground) {
    if (const Ref<SurfaceTypeComponent> surface = ground.getAbove<SurfaceTypeComponent>())
        return surface->SurfaceType();
    // A tag that names no known ground doesn't end the search: the material is asked next.
    if (const auto tagged = surfaceCalled(ground.tag())) return tagged;
    const Ref<Renderer> look = ground.get<Renderer>();
    const Ref<Material> material = look ? look->sharedMaterial() : nullptr;
    return material ? surfaceCalled(material->name()) : std::nullopt;
}

void SurfaceDetector::ForceDetectSurface() {
    const vec3 from = object().position() + detectionOffset;
    const CastHit hit = Physics::castRay(from, -axisUp, detectionDistance, groundLayerMask, &object());
    // Both a ray that hits nothing and a ground that can't be told give the default, so the
    // surface found before isn't kept in the air.
    currentSurfaceType = (hit ? surfaceOf(*hit.object) : std::nullopt).value_or(defaultSurfaceType);
}

// ---- what is heard ----

void CharacterAudioController::onCreate() {
    motor = get<Movement::CharacterMotor>();
    climbController = get<Movement::ClimbController>();
    if (!motor || !climbController) {
        logError("CharacterAudioController requires a CharacterMotor and a ClimbController on " + object().name());
        // Leaves before any listener is added, as the methods below use motor and ladder without
        // asking whether they are there.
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
    // Turns a downward velocity into a positive speed. If the wind started at -10, falling at -12
    // would give 12, and at -6 it would give 0.
    return !motor->IsGrounded() && speed <= windStartVelocity ? -speed : 0;
}
Ref<AudioConfig> CharacterAudioController::NextStep() {
    const auto& ofSurface = CharacterAudioFactory::GetFootstepSounds(surfaceDetector->CurrentSurfaceType());
    return ofSurface.empty() ? BodySounds::NextStep() : footsteps.next(ofSurface);
}

} // namespace RiridAzaDuvu::Character::Audio
