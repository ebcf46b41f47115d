// One side of a character: its health, its sounds, its looks. It stands on the character's object or below.
#pragma once
#include "game/character/base/CharacterBase.h"

class CharacterComponent : public CachedComponent {
    COMPONENT(CharacterComponent, CachedComponent)
public:
    Ref<CharacterBase> Character() const { return object().getAbove<CharacterBase>(); }
};
