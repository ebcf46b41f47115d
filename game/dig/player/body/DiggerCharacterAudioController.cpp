/*
 * Adds the sounds of digging to those of the jetpack and chooses each footstep by the ground.
 * onCreate offers the shared asset's sounds for the fields and then listens to the dig controller:
 * a swing sounds after digSoundDelay, broken ground at once.
 */
#include "game/dig/player/body/DiggerCharacterAudioController.h"

#include "engine/tween/TweenSteps.h"
#include "game/dig/player/body/DiggerAudioFactory.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character::Audio {

DESCRIBE(DiggerCharacterAudioController) {
    FIELDS(digSound, digVolume, digSoundDelay, groundBreakSound)
    OPERATIONS(PlayDigSound, SetDigVolume)
}

void DiggerCharacterAudioController::onCreate() {
    JetpackSounds::onCreate();
    Fill({{landSound, DiggerAudioFactory::LandSound()},
          {digSound, DiggerAudioFactory::DigSound()},
          {windFallSound, DiggerAudioFactory::WindFallSound()},
          {flySound, DiggerAudioFactory::FlySound()},
          {energyDepletedSound, DiggerAudioFactory::EnergyDepletedSound()},
          {startFlySound, DiggerAudioFactory::StartFlySound()},
          {groundBreakSound, DiggerAudioFactory::GroundBreakSound()}});
    layers = get<LayerSense>();
    auto digController = Part<Movement::IDigController>("DigController");
    if (!digController) return;
    // endWith ties the waiting sound to this component, which the call uses when the delay is
    // over.
    digController->OnDigSoundPlay.add(this,
                                      [this] { delayedCall(digSoundDelay, [this] { PlayDigSound(); }).endWith(this); });
    digController->OnGroundBroken.add(this, [this] { Play(groundBreakSound); });
}

// The shared list for the layer's name goes first, then what LayerSense offers, and the base class
// chooses when there is neither, or no layer at all.
Ref<AudioConfig> DiggerCharacterAudioController::NextStep() {
    const DigMode_GroundLayer* layer = layers ? layers->Layer() : nullptr;
    if (!layer) return JetpackSounds::NextStep();
    const auto& common = DiggerAudioFactory::GetFootstepSounds(layer->layerName);
    if (!common.empty()) return footsteps.next(common);
    Ref<AudioConfig> below = layers->StepSound();
    return below ? below : JetpackSounds::NextStep();
}

} // namespace DiggerMode::Character::Audio
