#include "game/dig/player/body/DiggerAudioFactory.h"

namespace DiggerMode {

DESCRIBE(GroundAudio) { FIELDS(ground, footstepSounds, strikeSound) }
DESCRIBE(DiggerAudioFactory) {
    FIELDS(groundAudios, digSound, groundBreakSound, windFallSound, startFlySound, flySound, energyDepletedSound)
}

const GroundAudio& DiggerAudioFactory::of(GroundKind ground) {
    static const GroundAudio silent;
    auto found = std::ranges::find(all().groundAudios, ground, &GroundAudio::ground);
    return found == all().groundAudios.end() ? silent : *found;
}

} // namespace DiggerMode
