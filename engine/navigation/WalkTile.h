// One square of a WalkMesh, in the bytes that Detour reads. Not for others.
#pragma once
#include "engine/navigation/WalkMesh.h"

// How an area is cut into tiles.
struct WalkTiles {
    Bounds area;
    WalkShape shape;

    // Whether it can be done: up to 4,000 tiles, 400 m high.
    bool possible() const;
    float size() const; // of one, in metres
    ivec2 count() const;
    Bounds room(ivec2 tile) const; // with what reaches in from beside it
};

// Empty where nobody can walk.
std::string bakeTile(const WalkTiles& tiles, ivec2 tile);
// Whether Detour can trust them: it looks at nothing itself, and bad numbers would lead it anywhere.
bool isSoundTile(std::string_view bytes, const WalkTiles& tiles);
