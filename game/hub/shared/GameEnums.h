// The words that all minigames share. Saves, the log server and the values from afar use the names as texts.
#pragma once
#include "engine/describe/Describe.h"

// Whose wallet, pets and skins count, and what the hub offers.
ENUM(MinigameType,
     Dremlock, // bombs; the tower is played with the same wallet
     Olvestra, // rockets
     Cavrosk)  // digging

ENUM(CurrencyType, Coin, Gem, Cup)

// How something is paid for.
ENUM(UnlockType, Free, Coin, Gem, Cup, Ads = 999)

ENUM(RarityType, Common, Epic, Legendary, Mythic, Divine, Unique, None = 404)

ENUM(EggType, Type1, Type2, Type3, Special)
