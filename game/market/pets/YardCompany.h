// Who comes along into the yard from a minigame that has skins and pets.
#pragma once
#include "game/hub/minigames/Minigame.h"

class GoodsList;
class OwnedGoods;
class PetKeeper;

Company companyOf(const GoodsList& skins, OwnedGoods& owned, const PetKeeper& pets);
