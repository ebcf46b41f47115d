// Where those who play along find what there is to do in a space.
#pragma once
#include "engine/base/Ref.h"

class SceneObject;
class ZTL_Pet_Special_Showroom;
class ZTL_ShowRoom_Gacha_Egg;

namespace ZTL_AI_Static {
inline std::vector<Ref<ZTL_ShowRoom_Gacha_Egg>> AreaEggs;
inline std::vector<Ref<ZTL_Pet_Special_Showroom>> AreaPetSpecials;
inline Ref<SceneObject> AreaGate; // before the sign to the next space; none in the last one
} // namespace ZTL_AI_Static
