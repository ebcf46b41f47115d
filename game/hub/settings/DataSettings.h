// What the player has chosen in the settings.
#pragma once
#include "game/core/data/CDataBlock.h"

namespace Game {

class DataSettings : public CDataBlock<DataSettings> {
    RECORD(DataSettings)
    static CValue<float>& soundVolume() { return *instance()._soundVolume; } // 0 to 1
    static CValue<float>& musicVolume() { return *instance()._musicVolume; }
    static CValue<bool>& vibration() { return *instance()._vibration; }

protected:
    void Init() override;

private:
    Saved<CValue<float>> _soundVolume, _musicVolume;
    Saved<CValue<bool>> _vibration;
};

} // namespace Game
