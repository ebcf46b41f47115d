/*
 * Looks up the footstep sounds of a ground layer by its exact name in the one shared asset, where
 * the first matching entry wins.
 */
#include "game/dig/player/body/DiggerAudioFactory.h"

namespace DiggerMode {

DESCRIBE(GroundFootstepAudio) { FIELDS(groundLayerName, footstepSounds) }
DESCRIBE(DiggerAudioFactory) {
    FIELDS(groundFootstepAudios, jumpSound, landSound, digSound, windFallSound, flySound, energyDepletedSound,
           startFlySound, groundBreakSound)
}

const std::vector<Ref<AudioConfig>>& DiggerAudioFactory::GetFootstepSounds(const std::string& layerName) {
    // The result is a reference, so the empty list has to outlive the call.
    static const std::vector<Ref<AudioConfig>> none;
    const auto& layers = all().groundFootstepAudios;
    const auto found = std::ranges::find(layers, layerName, &GroundFootstepAudio::groundLayerName);
    return found != layers.end() ? found->footstepSounds : none;
}

} // namespace DiggerMode
