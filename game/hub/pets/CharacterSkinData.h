// The character skins of the minigame that is played now, for screens that digging and bombing share.
#pragma once
#include "engine/base/CValue.h"
#include "game/hub/shared/GameEnums.h"

struct DigMode_CharacterSkin_Data;

namespace GameModule {

// What a minigame's block of skins offers, as static operations of these names. Minigame::Skins() tells it.
struct CharacterSkinBlock {
    CValue<std::string>& (*Current)(); // id of the one that is worn
    CValue<int>& (*Best)();
    const DigMode_CharacterSkin_Data* (*Get)(const std::string& ID);
    void (*Set)(const std::string& ID, const DigMode_CharacterSkin_Data& data);
    void (*Save)();

    template<class B> static CharacterSkinBlock of() { return {B::Current, B::Best, B::Get, B::Set, B::Save}; }
};

class CharacterSkinData {
public:
    static CValue<std::string>& Current() { return Block().Current(); }
    static CValue<int>& Best() { return Block().Best(); }
    static const DigMode_CharacterSkin_Data* Get(const std::string& ID) { return Block().Get(ID); }
    static void Set(const std::string& ID, const DigMode_CharacterSkin_Data& data) { Block().Set(ID, data); }
    static void Save() { Block().Save(); }

private:
    static const CharacterSkinBlock& Block(); // that of digging where there is no other
};

} // namespace GameModule
