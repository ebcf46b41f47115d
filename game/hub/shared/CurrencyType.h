// What wallets hold, and what things are paid with. Saves and the log server use the names as texts.
#pragma once
#include "engine/describe/Describe.h"

ENUM(CurrencyType, Coin, Gem, Cup)

// How something is paid for.
ENUM(UnlockType, Free, Coin, Gem, Cup, Ads = 999)
