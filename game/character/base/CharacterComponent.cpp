#include "game/character/base/CharacterComponent.h"

DESCRIBE(CharacterComponent) {
    d.ignored("character"); // the one beside it
}
