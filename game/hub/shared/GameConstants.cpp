#include "game/hub/shared/GameConstants.h"

#include "engine/scene/Layers.h"

namespace GameConstants {
// Remembered from the first time that the name is found.
static int layer(int& known, std::string_view name) { return known >= 0 ? known : known = Layers::index(name); }

static int _layerPlayer = -1, _layerPet = -1, _layerSummon = -1, _layerNPC = -1, _layerBomb = -1;
int LayerPlayer() { return layer(_layerPlayer, "Player"); }
int LayerPet() { return layer(_layerPet, "Pet"); }
int LayerSummon() { return layer(_layerSummon, "Gacha"); }
int LayerNPC() { return layer(_layerNPC, "NPC"); }
int LayerBomb() { return layer(_layerBomb, "Bomb"); }
} // namespace GameConstants
