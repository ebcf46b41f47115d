/*
 * Switches a character's motor on or off, if it has one.
 */
#include "game/character/life/CharacterBase.h"

DESCRIBE(CharacterBase) { FIELDS(_type) }

void CharacterBase::SetEnabled(bool isEnabled) {
    if (auto motor = Motor()) motor->setEnabled(isEnabled);
}
