// What stands where in ground that nobody has dug in yet, as its description tells.
#pragma once
#include "engine/terrain/TerrainGround.h"

// Gentle hills between 0 and `ground.hills`, flat at the patch's edge so that it joins what lies around.
float hillHeight(const TerrainGround& ground, float x, float z);
// Seen from the slab's center, turned as the slab is. What is near its surface is right to a few centimetres, which the
// half-metre grid doesn't show.
float distanceTo(const GroundSlab& slab, vec3 from);
GroundKind groundAtDepth(const TerrainGround& ground, float depth);
