#include "game/dig/player/body/DiggerAudioFactory.h"

namespace DiggerMode {

DESCRIBE(DiggerAudioFactory) {
    FIELDS(digSound, groundBreakSound, windFallSound, startFlySound, flySound, energyDepletedSound)
}

} // namespace DiggerMode
