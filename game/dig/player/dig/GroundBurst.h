// What flies out of ground that breaks, each kind in its own way: carrots, grains, flakes, embers.
#pragma once
#include "engine/terrain/TerrainGround.h"
#include "game/core/impact/Impact.h"

namespace GroundBurst {
void expect(); // as Impact does
void play(GroundKind kind, vec3 place, ImpactOptions options = {});
} // namespace GroundBurst
