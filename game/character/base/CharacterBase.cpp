#include "game/character/base/CharacterBase.h"

DESCRIBE(CharacterBase) { FIELDS(_type) }

void CharacterBase::SetEnabled(bool isEnabled) {
    if (auto motor = Motor()) motor->setEnabled(isEnabled);
}
