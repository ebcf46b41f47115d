/*
 * Starts the player's saved choice of skin with the first configured one, or with an empty id when
 * there are no skins.
 */
#include "game/character/look/DataCharacter.h"

#include "game/character/look/FactoryCharacter.h"

DESCRIBE(Character_SkinData) { FIELDS(_isUnlocked) }

namespace Game {

DESCRIBE(DataCharacter) { FIELDS(_data, _current) }

std::string DataCharacter::DefaultSkin() {
    const auto& skins = FactoryCharacter::Configs();
    return skins.empty() ? "" : skins.front()->ID;
}

void DataCharacter::Init() {
    CDataBlock::Init();
    _current.init(DefaultSkin());
}

} // namespace Game
