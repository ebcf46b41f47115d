// What egg machines tell the rest of the game, over the StaticBus.
#pragma once
#include "engine/base/Ref.h"

class Egg_Gacha_Machine_Config;
class MRV_Pet_Config;

struct Event_Gacha_Start {
    Ref<Egg_Gacha_Machine_Config> Config;
};
struct Event_Gacha_Hatched {
    Ref<MRV_Pet_Config> Config;
};
struct Event_Gacha_Complete {};
struct Event_Gacha_Exit {};
struct Event_Gacha_Popup_Opened {};
struct Event_Gacha_Popup_Closed {};
