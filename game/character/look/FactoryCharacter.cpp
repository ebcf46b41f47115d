/*
 * Joins the configured skins to the player's saved data. Configs hold what a skin is, while owning
 * and wearing it are read from and written to DataCharacter under the skin's ID.
 */
#include "game/character/look/FactoryCharacter.h"

#include "game/character/look/DataCharacter.h"

DESCRIBE(Character_SkinConfig) { FIELDS(ID, UnlockType, Template, Avatar, Thumbnail) }
DESCRIBE(FactoryCharacter) { FIELDS(_configs, _respawnAwaitDuration, _layerMaskLadder) }

using Game::DataCharacter;

Character_SkinData& Character_SkinConfig::Data() const {
    Character_SkinData& data = DataCharacter::Get(ID);
    // A free skin is unlocked on each access, so Lock has no lasting effect on it.
    if (UnlockType == UnlockType::Free) data.Unlock();
    return data;
}
bool Character_SkinConfig::IsUnlocked() const { return Data().isUnlocked(); }
void Character_SkinConfig::Unlock() {
    Data().Unlock();
    Selected();
}
void Character_SkinConfig::Lock() { Data().Lock(); }
void Character_SkinConfig::Selected() { DataCharacter::Current().setValue(ID); }
bool Character_SkinConfig::IsCurrent() const { return DataCharacter::Current().value() == ID; }

Ref<Character_SkinConfig> FactoryCharacter::Get(const std::string& ID) {
    // Searches in the configured order: of two skins with the same ID the first is found.
    auto found = std::ranges::find(Configs(), ID, [](auto& config) { return config->ID; });
    return found == Configs().end() ? nullptr : *found;
}

Ref<Character_SkinConfig> FactoryCharacter::GetSkinCurrent() {
    if (Ref<Character_SkinConfig> worn = Get(DataCharacter::Current().value())) return worn;
    return Get(DataCharacter::DefaultSkin());
}
Ref<Character_SkinConfig> FactoryCharacter::GetRandom() {
    return Configs().empty() ? nullptr : gameRandom.pick(Configs());
}
