/*
 * Names an impact after each kind of ground, announces them all beforehand, and plays the one that
 * fits.
 */
#include "game/dig/player/dig/GroundBurst.h"

#include "engine/render/world/TerrainRenderer.h"

static std::string kitOf(GroundKind kind) { return "blasts/" + enumInfo((GroundKind*)nullptr).text(int(kind)); }

void GroundBurst::expect() {
    for (int kind = 0; kind < groundKinds; kind++) Impact::expect(kitOf(GroundKind(kind)));
}

void GroundBurst::play(GroundKind kind, vec3 place, ImpactOptions options) {
    // Replaces whatever tint the caller passed.
    options.tint = TerrainRenderer::dustAt(place);
    Impact::play(kitOf(kind), place, options);
}
