// Who comes along into the yard from a minigame that has skins and pets.
#pragma once
#include "game/hub/minigames/Minigame.h"

class Good;
class PetKeeper;

Company companyOf(const Ref<Good>& skin, const PetKeeper& pets);
