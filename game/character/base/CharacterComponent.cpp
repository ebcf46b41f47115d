#include "game/character/base/CharacterComponent.h"

DESCRIBE(CharacterComponent) {}
