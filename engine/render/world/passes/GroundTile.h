// Four patterns that repeat without a seam; every ground is a mix of them.
#pragma once
#include "engine/render/gpu/Texture.h"

// Red: soft blots, green: plates with cracks, blue: pebbles, alpha: grain.
Texture makeGroundTile();
// Paints them beside the game already, before there is a screen.
void beginGroundTile();
