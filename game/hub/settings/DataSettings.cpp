/*
 * Sets up the saved settings with 1 for both volumes and vibration on.
 */
#include "game/hub/settings/DataSettings.h"

namespace Game {
DESCRIBE(DataSettings) { FIELDS(_soundVolume, _musicVolume, _vibration) }

void DataSettings::Init() {
    CDataBlock::Init();
    _soundVolume.init(1.0f);
    _musicVolume.init(1.0f);
    _vibration.init(true);
}
} // namespace Game
