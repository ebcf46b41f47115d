/*
 * Lays a ground mesh round a place and scatters plants over it. Enabling builds the mesh and
 * registers the patch with the world renderer; the first frame places the plants, which are
 * instances in the shared model drawer, not objects of their own. From then on the end of a frame
 * compares the terrain's count of edits with the last one seen, and shows or hides each plant by
 * whether the ground still carries it. Disabling hides the plants but keeps their instances, which
 * are given back on destruction.
 */
#include "engine/render/world/Lawn.h"

#include "engine/base/PoseMatrix.h"
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/ModelRow.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"

// Metres from the lawn: what reaches further down, but not as far up, is the island that it grows on.
static constexpr float deepest = 5;

DESCRIBE(Scattering) { FIELDS(models, count, from, reach, open, size, drift, wind, lies, ring) }

DESCRIBE(Lawn) { FIELDS(_land, _plants) }

void Lawn::onCreate() {
    for (const Scattering& kind : _plants)
        for (const std::string& model : kind.models) ModelRenderer::expect(model);
}

void Lawn::onEnable() {
    ground = LandscapeNet(_land).mesh(object().position());
    patch.layer = uint8_t(object().layer());
    // The renderer holds a bare pointer to the patch, so onDisable() must take it out again.
    patch.update({&ground, 1});
    worldRenderer().grounds.push_back(&patch);
    WithEffects::onEnable();
    // No count seen yet: the next onAfterFrame() goes through the plants and brings back those
    // that onDisable() hid.
    seenEdits = -1;
}

void Lawn::onDisable() {
    std::erase(worldRenderer().grounds, &patch);
    WithEffects::onDisable();
    for (Plant& plant : plants) show(plant, false);
}

void Lawn::onDestroy() {
    for (Plant& plant : plants) worldRenderer().models.remove(plant.drawn);
}

void Lawn::show(Plant& plant, bool shown) {
    // The look is kept in the plant because the drawer takes it whole; changing two fields must
    // not lose the others.
    plant.look.shown = shown;
    plant.look.layer = patch.layer;
    worldRenderer().models.setLook(plant.drawn, plant.look);
}

void Lawn::onFirstFrame() {
    for (const Scattering& kind : _plants) plant(kind);
}

// Slow waves decide where the drifts are.
static bool isBare(const Scattering& kind, vec2 at) {
    if (glm::length(at) < kind.from) return true;
    if (std::ranges::any_of(kind.open, [&](vec3 o) { return glm::distance(at, vec2(o)) < o.z; })) return true;
    const float wave =
        std::sin(at.x * 0.37f + std::sin(at.y * 0.23f) * 2) * std::sin(at.y * 0.31f + std::sin(at.x * 0.19f) * 2);
    // The wave, from -1 to 1, becomes 0 to 1 and is bare below `drift`: at 0 nothing is, at 0.5
    // wherever the wave is negative.
    return wave * 0.5f + 0.5f < kind.drift;
}

// Of all that stands on the lawn, which lies at this height.
static std::vector<Bounds> takenPlaces(float lawn) {
    std::vector<Bounds> taken;
    for (const Ref<ModelRenderer>& model : World::findAll<ModelRenderer>()) taken.push_back(model->bounds());
    for (const Ref<ModelRow>& row : World::findAll<ModelRow>()) taken.push_back(row->bounds());
    std::erase_if(taken, [&](const Bounds& b) {
        // With the lawn at 0, a box from -6 to 2 counts as the island and is dropped, while one
        // from -6 to 8 stays.
        return b.min.y >= lawn + 1 || (b.min.y <= lawn - deepest && b.max.y <= lawn + deepest);
    });
    return taken;
}
static bool isOver(const Bounds& b, vec3 place) {
    constexpr float gap = 0.2f;
    // Seen from above, with a margin. What ends less than 1 cm above the ground here, such as a
    // floor level with it, doesn't keep plants away.
    return place.x > b.min.x - gap && place.x < b.max.x + gap && place.z > b.min.z - gap && place.z < b.max.z + gap &&
           b.max.y > place.y + 0.01f;
}

void Lawn::plant(const Scattering& kind) {
    if (kind.models.empty()) return;
    const vec3 middle = object().position();
    const std::vector<Bounds> taken = takenPlaces(middle.y);
    LandscapeNet land(_land);
    auto heightAt = [&](vec2 at) {
        return TerrainRenderer::surfaceAt(at + vec2(middle.x, middle.z), middle.y + land.heightAt(at));
    };
    // A fixed seed, so the same lawn draws the same numbers each time. A draw added or moved
    // inside the loop changes whatever is placed after it.
    Random chance(_land.seed + uint32_t(kind.count));
    // Scattered kinds get eight tries per plant, so a crowded lawn ends with fewer instead of
    // looping on. A ring gets one try per place, and a refused place stays a gap.
    for (int tries = 0, left = kind.count; left > 0 && tries < kind.count * (kind.ring ? 1 : 8); tries++) {
        const float turn = glm::two_pi<float>() * float(tries) / float(kind.count);
        const vec2 at = (kind.ring ? vec2(std::sin(turn), std::cos(turn)) : chance.inDisc()) * kind.reach;
        if (isBare(kind, at)) continue;
        const vec3 place{middle.x + at.x, heightAt(at), middle.z + at.y};
        if (std::ranges::any_of(taken, [&](const Bounds& thing) { return isOver(thing, place); })) continue;
        ModelLook look{.wind = kind.wind, .layer = patch.layer};
        const ModelDrawer::Mesh mesh = ModelRenderer::meshOf(chance.pick(kind.models), look);
        if (!mesh) return;
        // Height differences across 1 m: ground that rises by 0.2 along x gives (-0.2, 1, 0)
        // before normalizing.
        const vec3 slope = normalized({heightAt(at - vec2(0.5f, 0)) - heightAt(at + vec2(0.5f, 0)), 1,
                                       heightAt(at - vec2(0, 0.5f)) - heightAt(at + vec2(0, 0.5f))});
        const quat lean = kind.lies ? fromTo(axisUp, slope) : noRotation;
        // The turn round the upright axis comes first and the lean after it, so a lying thing
        // still fits the slope whichever way it faces.
        const quat rotation = lean * angleAxis(chance.range(0.0f, 360.0f), axisUp);
        const float size = chance.range(kind.size.x, kind.size.y);
        // Measured before scaling, so a model is a tree or a tuft whatever size it is given.
        const bool isTree = mesh->bounds.size().y > 0.8f;
        const float footprint = isTree ? mesh->footprint * size : 0;
        const auto isInIt = [&](const Plant& other) {
            // Footprints of 1 and 2 must stand 1.5 m apart. `plants` also holds the kinds placed
            // earlier, so the order of `_plants` decides who gets the room.
            return other.footprint > 0 && glm::distance(other.place, place) < (other.footprint + footprint) * 0.5f;
        };
        if (isTree && std::ranges::any_of(plants, isInIt)) continue;
        look.castsShadow = isTree;
        const int drawn = worldRenderer().models.add(mesh, look, poseMatrix(place, rotation, vec3(size)));
        plants.push_back({place, slope, drawn, footprint, look});
        left--;
    }
}

std::vector<vec3> Lawn::trees() const {
    std::vector<vec3> places;
    for (const Plant& plant : plants)
        if (plant.footprint > 0) places.push_back(plant.place);
    return places;
}

void Lawn::onAfterFrame() {
    patch.update({&ground, 1});
    int edits = TerrainRenderer::edits();
    if (edits == seenEdits && patch.layer == object().layer()) return;
    seenEdits = edits;
    // Must be set before the loop, as show() copies the layer from the patch.
    patch.layer = uint8_t(object().layer());
    for (Plant& plant : plants) show(plant, TerrainRenderer::carries(plant.place));
}

void Lawn::drawEffects(const View& view) {
    for (const Plant& plant : plants) {
        // A footprint of 0 marks tufts and flowers, which get no blob.
        if (plant.footprint <= 0 || !plant.look.shown) continue;
        float radius = plant.footprint * 1.5f;
        if (view.pixelsOf(radius, plant.place) > 4)
            worldRenderer().effects.blob(plant.place, radius, 0.4f * worldRenderer().models.leftOf(plant.drawn),
                                         plant.slope);
    }
}
