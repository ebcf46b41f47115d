/*
 * Ties the ground that can be dug to its picture. Edits reported by the TerrainRuntime become
 * marks on the GroundPatch, and in the draw phase that patch is updated from the surface's current
 * meshes. The static questions all go through present() and have an answer ready for a scene
 * without ground.
 */
#include "engine/render/world/TerrainRenderer.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

DESCRIBE(TerrainRenderer) {
    d.order(1); // after the ground has been made, before anyone digs
}

namespace {
const Frame::Part preparation(Phase::Draw, TerrainRenderer::showPresent, -20);
} // namespace

Ref<TerrainRenderer> TerrainRenderer::present() {
    const Ref<TerrainRenderer> running = World::running<TerrainRenderer>();
    // A running renderer whose object has no TerrainRuntime counts as none, so callers may use
    // `ground` unchecked.
    return running && running->ground ? running : nullptr;
}

void TerrainRenderer::onEnable() { worldRenderer().grounds.push_back(&shown); }

// The list holds the address of a member, so it has to be taken out before this object ends.
void TerrainRenderer::onDisable() { std::erase(worldRenderer().grounds, &shown); }

void TerrainRenderer::onCreate() {
    ground = get<TerrainRuntime>();
    if (!ground) return;
    shown = GroundPatch(ground->field());
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        // A reset closes the marks where it happened; other edits open them, but not while the
        // earth is cut.
        if (edit.action == TerrainAction::Reset)
            shown.marks.close(edit.position, edit.size);
        else if (!worldRenderer().earth.isCut) // there one sees at once what a stroke has opened
            shown.marks.open(edit.position, edit.size);
    });
}
void TerrainRenderer::onAfterFrame() {
    const Ref<Camera> camera = Camera::main();
    shown.marks.pass(gameClock.deltaTime, camera ? camera->object().position() : vec3(0));
}

void TerrainRenderer::burn(vec3 center, float radius, Color flames) {
    if (const Ref<TerrainRenderer> now = present()) now->shown.marks.burn(center, radius, flames);
}

Color TerrainRenderer::dustAt(vec3 place) {
    static constexpr uint32_t kinds[groundKinds] = {0xC78A5A, 0xEF9D62, 0xF9DCA0, 0xB0A0DC,
                                                    0x6F92CC, 0xA877EE, 0x8A4A6A};
    // On a cut, height alone picks the colour; elsewhere the kind of ground is the index into
    // `kinds`, whose order must therefore follow that of the kinds.
    if (Ref<EarthCut> earth = EarthCut::present()) return earth->layerAt(place.y).dust();
    const Ref<TerrainRenderer> now = present();
    return now ? Color::hex(kinds[size_t(now->ground->field().groundAt(place))]) : Color();
}

void TerrainRenderer::showPresent() {
    const Ref<TerrainRenderer> now = present();
    if (!now) return;
    now->shown.layer = uint8_t(now->object().layer());
    now->shown.update(now->ground->surface().meshes());
}

float TerrainRenderer::skyAt(vec3 place) {
    const Ref<TerrainRenderer> now = present();
    return now ? now->ground->surface().skyAt(place) : 1;
}

int TerrainRenderer::edits() {
    const Ref<TerrainRenderer> now = present();
    return now ? now->ground->surface().remeshed() : 0;
}

bool TerrainRenderer::carries(vec3 place) {
    const Ref<TerrainRenderer> now = present();
    if (!now) return true;
    const TerrainField& field = now->ground->field();
    Bounds all = field.bounds();
    // Beside the field nobody can have dug, so it counts as firm; only x and z decide.
    if (place.x < all.min.x || place.x > all.max.x || place.z < all.min.z || place.z > all.max.z) return true;
    // Five probes 12 cm below the place, in the middle and 15 cm to four sides; a single hollow
    // one is enough to say no. For (2, 5, 3) the second asks at (2.15, 4.88, 3).
    for (vec2 side : {vec2(0, 0), vec2(0.15f, 0), vec2(-0.15f, 0), vec2(0, 0.15f), vec2(0, -0.15f)})
        if (!field.solid(place + vec3(side.x, -0.12f, side.y))) return false;
    return true;
}

float TerrainRenderer::surfaceAt(vec2 place, float fallback) {
    const Ref<TerrainRenderer> now = present();
    return now ? now->shown.surfaceAt(place, fallback) : fallback;
}
