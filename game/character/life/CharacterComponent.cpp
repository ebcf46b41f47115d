/*
 * Describes the common base of character components, which lists no fields.
 */
#include "game/character/life/CharacterComponent.h"

DESCRIBE(CharacterComponent) {}
