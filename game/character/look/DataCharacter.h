// Which skins the player owns, and which one he wears.
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "game/core/data/CDataBlock.h"

class Character_SkinData {
    RECORD(Character_SkinData)
    bool isUnlocked() const { return _isUnlocked; }
    void Unlock() { _isUnlocked = true; }
    void Lock() { _isUnlocked = false; }

private:
    bool _isUnlocked = false;
};

namespace Game {

class DataCharacter : public CDataBlock<DataCharacter> {
    RECORD(DataCharacter)
    static CValue<std::string>& Current() { return *instance()._current; }                 // id of the worn skin
    static Character_SkinData& Get(const std::string& ID) { return instance()._data[ID]; } // a new one is locked
    static std::string DefaultSkin(); // id of the first skin; empty without any

    // Given, and not called by the game yet
    static void ResetCurrent() { Current().setValue(DefaultSkin()); }

protected:
    void Init() override;

private:
    std::map<std::string, Character_SkinData> _data;
    Saved<CValue<std::string>> _current;
};

} // namespace Game
