/*
 * Builds a mesh part by part, opaque ones before see-through ones. A part's skin becomes a list of
 * corners, which are laid onto the skin below if the shape sticks, then melted into the part's
 * group or given plain normals, and at last written as triangles, less those found hidden. Laying
 * leaves the new place in ModelParts, where later parts look for it, so their order counts. All
 * this happens in the plan's own space; x is mirrored only on the way out.
 */
#include "engine/render/model/making/ModelBuilder.h"

#include <algorithm>
#include <cmath>

#include "engine/render/model/making/MeshMerge.h"
#include "engine/render/model/making/ModelParts.h"

namespace {
// A vertex on its way into the mesh.
struct Corner {
    vec3 at{0}, normal{0};
    int color = 0;
    float blend = 0;      // from the colour's foot to its top
    bool covered = false; // another shape that it melts with shows here
    float depth = 0;      // under the skin that it sticks to
};

class Builder {
public:
    // With a palette that others use already.
    Builder(const ModelPlan& plan, float quality, ModelPalette palette = {})
        : plan(plan), parts(plan, std::clamp(quality, 0.1f, 2.0f)) {
        // Only the recipes are taken: build() adds the names from the plan, which would otherwise
        // be there twice. The colour numbers of the mesh that shares this palette must keep their
        // meaning, so the old recipes come first.
        built.palette.recipes = std::move(palette.recipes);
    }

    BuiltModel build() {
        for (const ModelPlan::NamedColor& color : plan.colors) built.palette.names.push_back(color.name);
        for (ModelPart& part : parts.all)
            if (part.shape->surface.opacity >= 1) addPart(part);
        built.mesh.opaqueIndices = uint32_t(built.mesh.indices.size());
        for (ModelPart& part : parts.all)
            if (part.shape->surface.opacity < 1) addPart(part);
        built.mesh.joints = plan.joints;
        for (ModelJoint& joint : built.mesh.joints) { // into the left-handed world
            joint.position.x = -joint.position.x;
            // Mirroring x turns a rotation's y and z round and leaves its x alone.
            joint.rotation.y = -joint.rotation.y, joint.rotation.z = -joint.rotation.z;
        }
        built.mesh.colors = built.palette.mix(plan);
        return std::move(built);
    }

private:
    void addPart(ModelPart& part) {
        Skin skin = part.solid.skin();
        // A mirrored place turns triangles inside out, so they are turned back before normals are
        // taken from them.
        if (part.solid.place.mirrored()) skin.turnAround();
        std::vector<Corner> corners = placed(part, skin);
        if (part.shape->stick) lay(part, skin, corners);
        if (parts.group(part).members.size() > 1)
            melt(part, corners);
        else
            for (size_t i = 0; i < skin.triangles.size(); i += 3) {
                Corner *a = &corners[skin.triangles[i]], *b = &corners[skin.triangles[i + 1]],
                       *c = &corners[skin.triangles[i + 2]];
                vec3 normal = glm::cross(b->at - a->at, c->at - a->at); // large triangles count more
                for (Corner* corner : {a, b, c}) corner->normal += normal;
            }
        addTriangles(part, skin, corners);
    }

    std::vector<Corner> placed(const ModelPart& part, const Skin& skin) {
        std::vector<Corner> corners(skin.points.size());
        float low = INFINITY, high = -INFINITY;
        int color = built.palette.plain(*part.shape);
        for (size_t i = 0; i < corners.size(); i++) {
            corners[i].at = part.solid.place.out(skin.points[i]);
            corners[i].color = color;
            low = std::min(low, corners[i].at.y), high = std::max(high, corners[i].at.y);
        }
        // From the lowest corner to the highest: 1.5 between 1 and 3 gives 0.25. A shape without
        // height takes the middle. Melting paints over this.
        for (Corner& corner : corners) corner.blend = high > low ? (corner.at.y - low) / (high - low) : 0.5f;
        return corners;
    }

    // What a shape is laid onto.
    struct Below {
        std::vector<const ModelParts::Group*> skin;
        std::vector<const ModelPart*> patches; // that already stick there
    };
    // Only parts earlier in the list count, on the same joint or one that carries it. A group is
    // compared with the last one found only; finding it twice does no harm, since distanceTo()
    // takes the smallest distance.
    Below below(const ModelPart& part) const {
        Below found;
        for (const ModelPart& other : parts.all) {
            if (&other == &part) break;
            if (!carries(other.shape->joint, part.shape->joint)) continue;
            if (other.laid && part.shape->over) found.patches.push_back(&other);
            const ModelParts::Group* group = &parts.group(other);
            if (!other.shape->stick && (found.skin.empty() || found.skin.back() != group)) found.skin.push_back(group);
        }
        return found;
    }
    float distanceTo(const Below& below, vec3 p) const {
        float toSkin = INFINITY;
        for (const ModelParts::Group* group : below.skin) toSkin = std::min(toSkin, parts.distance(*group, p));
        float nearest = toSkin;
        for (const ModelPart* patch : below.patches) {
            vec3 flat = (p - patch->laidAt) * patch->laidTurn; // as if the skin below it were a plane
            // The height over the real skin replaces that over the plane, so a bent patch is
            // measured as if it were unrolled. The shape's own distance works in unscaled units,
            // hence the division and the factor after it.
            flat.z = toSkin - patch->shape->lift;
            float scale = patch->solid.place.scale;
            nearest = std::min(nearest, patch->solid.ownDistance(flat / scale) * scale);
        }
        return nearest;
    }

    // Moves a shape forward onto the skin below it and bends it along that skin.
    void lay(ModelPart& part, const Skin& skin, std::vector<Corner>& corners) {
        const Below ground = below(part);
        if (ground.skin.empty()) return;
        const auto distance = [&](vec3 p) { return distanceTo(ground, p); };

        const Placement& from = part.solid.place;
        vec3 forward = from.turn[2], foot = from.at;
        // Inside the skin it goes forward, outside backward, by 90% of the distance but at least
        // 0.2 mm, so that it doesn't creep at the end: from 5 cm deep, the first step is 4.5 cm.
        float away = distance(foot), way = away < 0 ? 1 : -1;
        for (int i = 0; i < 200 && away * way < -1e-4f; i++) {
            foot += forward * (way * std::max(std::abs(away) * 0.9f, 0.0002f));
            away = distance(foot);
        }
        // The shape then keeps the place from its plan and isn't marked as laid, so later ones
        // don't take it for a patch.
        if (std::abs(away) > 0.02f * parts.size) return; // there is no skin in front of it
        float half = 0;
        for (vec3 point : skin.points) half = std::max({half, std::abs(point.x), std::abs(point.y)});
        half *= from.scale;
        // Half way between its own direction and the skin's: it keeps its outline from the front and from the side.
        vec3 up = normalized(forward + parts.slope(distance, foot, half * 0.4f));
        part.laid = true, part.laidAt = foot, part.laidTurn = glm::mat3_cast(fromTo(forward, up)) * from.turn;

        for (size_t i = 0; i < corners.size(); i++) {
            vec3 own = skin.points[i] * from.scale, flat = foot + part.laidTurn * vec3(own.x, own.y, 0);
            // Starts above the plane and goes down by the distance to the skin until a step is
            // under 0.1 mm; a negative distance lifts it again.
            float height = half, step = 1; // over the plane through `foot`; down from there to the skin
            for (int round = 0; round < 24 && std::abs(step) > 1e-4f; round++)
                height -= step = distance(flat + up * height);
            // Past the rim of the skin the search could run far away. With a half of 0.05 the
            // corner stays between -0.06 and 0.05.
            height = std::clamp(height, -1.2f * half, half);
            corners[i].at = flat + up * (height + own.z + part.shape->lift);
            // An own.z of -0.003 with a lift of 0.001 lies 0.002 deep. addTriangles() drops a
            // triangle when all three corners are more than 0.0005 deep.
            corners[i].depth = -own.z - part.shape->lift;
        }
    }
    // True when other is joint itself or hangs below it; the walk up ends at a parent below zero.
    bool carries(int joint, int other) const {
        while (other >= 0 && other != joint) other = plan.joints[size_t(other)].parent;
        return other == joint;
    }

    // Pushes a shape's skin onto the smooth union of its group and paints the passage between their colours.
    void melt(const ModelPart& part, std::vector<Corner>& corners) {
        const ModelParts::Group& group = parts.group(part);
        auto distance = [&](vec3 p) { return parts.distance(group, p); };
        for (Corner& corner : corners) {
            const ModelPart* other = nullptr;
            float own = 0, nearest = 0; // to this part and to the nearest other one
            auto measure = [&] {
                // A member is nearer than infinity, so other gets set as long as the group has a
                // second one, which addPart() checks before it calls melt().
                own = part.solid.distance(corner.at), nearest = INFINITY;
                for (const ModelPart* member : group.members)
                    if (float d = member->solid.distance(corner.at); member != &part && d < nearest)
                        nearest = d, other = member;
            };
            measure();
            corner.covered = nearest < -4 * group.softness; // deep inside its neighbour: it may stay there
            if (!corner.covered) {
                vec3 start = corner.at;
                float away = distance(start);
                for (int round = 0; round < 8 && std::abs(away) > 1e-4f * parts.size; round++) {
                    corner.at -= parts.slope(distance, corner.at) * away;
                    away = distance(corner.at);
                }
                measure();
                // Measured again at the new place: covered means deeper in the neighbour than in
                // its own shape by more than the softness. The strip up to there stays, so that
                // both skins overlap in the crease.
                corner.covered = nearest < own - group.softness;
                // Thrown far out of a crack: there is no good place on the skin, so it stays below.
                if (std::abs(away) > 0.002f * parts.size || glm::distance(start, corner.at) > 6 * group.softness)
                    corner.at = start, corner.covered = true;
            }
            corner.normal = parts.slope(distance, corner.at);
            // The neighbour's share of the colour: a half where both are equally near, so the two
            // skins agree there, and 0.27 where it is further by 0.8 of the softness. The clamp
            // keeps exp() in range; below 0.01 the corner keeps its plain colour.
            float share = 1 / (1 + std::exp(std::clamp((nearest - own) / (group.softness * 0.8f), -20.0f, 20.0f)));
            paint(corner, part, *other, share < 0.01f ? 0 : share);
        }
    }
    void paint(Corner& corner, const ModelPart& part, const ModelPart& other, float share) {
        const ModelShape &a = *part.shape, &b = *other.shape;
        float mine = heightIn(part, corner.at), theirs = heightIn(other, corner.at);
        bool sameColors = a.footColor == b.footColor && a.topColor == b.topColor;
        // With equal colours the blend stays a height: 0.8 and 0.2 at a share of 0.25 give 0.65.
        // Otherwise it is the place in a passage from this part's colours to the other's.
        corner.blend = sameColors || share == 0 ? glm::mix(mine, theirs, share) : share;
        if (!sameColors && share > 0) corner.color = built.palette.passage(a, mine, b, theirs);
    }
    // 0 at the foot of a part, 1 at its top.
    static float heightIn(const ModelPart& part, vec3 p) {
        bool sized = part.shape->kind == ModelShape::Kind::Ball || part.shape->kind == ModelShape::Kind::Box;
        const Placement& place = part.solid.place;
        // Half the height of the turned shape, exact for a ball: its half sizes weighed by how far
        // each axis points up. Unturned and 4 high that is 2, so a point 1 above the middle gets
        // 0.75.
        float half = sized ? glm::length(axisUp * place.turn * part.shape->size * 0.5f) * place.scale
                           : part.solid.reach * 0.8f; // about
        return clamp01(0.5f + (p.y - part.solid.middle.y) / (2 * std::max(half, 1e-4f)));
    }

    void addTriangles(const ModelPart& part, const Skin& skin, const std::vector<Corner>& corners) {
        constexpr size_t most = 0xFFFF; // as far as indices count; browsers take the last one for a gap
        // Counts before hidden triangles are dropped, with three vertices per triangle for facets.
        // A part that might not fit is left out as a whole: 65000 vertices and 600 corners are too
        // many, though a smaller part may still follow.
        if (built.mesh.vertices.size() + (part.shape->facet ? skin.triangles.size() : corners.size()) > most) {
            built.isWhole = false;
            return;
        }
        // A corner gets its vertex with the first triangle that stays, so hidden ones leave
        // nothing in the mesh. Facets take a new vertex each time, because they need the normal of
        // their own triangle.
        std::vector<int> numbers(corners.size(), -1); // in the mesh, once they are needed
        for (size_t i = 0; i < skin.triangles.size(); i += 3) {
            const uint32_t* t = &skin.triangles[i];
            const Corner &a = corners[t[0]], &b = corners[t[1]], &c = corners[t[2]];
            vec3 normal = glm::cross(b.at - a.at, c.at - a.at);
            if (glm::dot(normal, normal) < 1e-16f || (a.covered && b.covered && c.covered)) continue;
            if (part.shape->stick && std::min({a.depth, b.depth, c.depth}) > 0.0005f) continue;
            if (part.hides() && parts.isBuried(part, a.at, b.at, c.at)) continue;
            for (int k : {0, 2, 1}) { // mirroring x has turned the triangle round
                int& number = numbers[t[k]];
                if (part.shape->facet)
                    number = addVertex(part, corners[t[k]], normal);
                else if (number < 0)
                    number = addVertex(part, corners[t[k]], corners[t[k]].normal);
                built.mesh.indices.push_back(uint16_t(number));
            }
        }
    }
    int addVertex(const ModelPart& part, const Corner& corner, vec3 normal) {
        auto byte = [](float value) { return uint8_t(std::lround(clamp01(value) * 255)); };
        const Surface& surface = part.shape->surface;
        float length = glm::length(normal);
        normal = length > 0 ? normal / length : axisUp;
        ModelVertex vertex;
        vertex.position = shortened(corner.at * vec3(-1, 1, 1));
        for (int i = 0; i < 3; i++) vertex.normal[i] = int8_t(std::lround(normal[i] * (i ? 127 : -127)));
        vertex.joint = uint8_t(part.shape->joint);
        vertex.gloss = byte(surface.gloss), vertex.glow = byte(surface.glow), vertex.softness = byte(surface.softness);
        // Asked in the plan's space, so with the place and normal before mirroring, unlike those
        // stored above.
        vertex.occlusion = byte(parts.openness(part, corner.at, normal));
        vertex.color = uint8_t(corner.color), vertex.blend = byte(corner.blend);
        vertex.metal = surface.metal ? 255 : 0, vertex.opacity = byte(surface.opacity);
        built.mesh.bounds.add(vertex.position);
        built.mesh.vertices.push_back(vertex);
        return int(built.mesh.vertices.size()) - 1;
    }

    const ModelPlan& plan;
    ModelParts parts;
    BuiltModel built;
};
} // namespace

BuiltModel buildModel(const ModelPlan& plan, float quality) { return Builder(plan, quality).build(); }

void addLevels(BuiltModel& model, const ModelPlan& plan, float quality) {
    ModelMesh& mesh = model.mesh;
    mesh.stray = strayOf(mesh);
    // Fine meshes and very coarse ones only get their stray: 0.35 goes on, 1 and 0.2 stop here.
    if (quality > 0.5f || quality < 0.3f || mesh.indices.empty()) return;
    const bool figure = mesh.joints.size() >= 8;
    // Things have rails and posts, which merging may eat.
    const auto isWhole = [&](const ModelMesh& less) { return areaOf(less) >= areaOf(mesh) * 0.75f; };
    constexpr float farQuality = 0.2f;
    if (figure) {
        model.far = merged(mesh, 12, true);
    } else if (BuiltModel less = Builder(plan, farQuality, model.palette).build(); less.mesh.saves(mesh)) {
        // The second build began with this mesh's recipes and may have added its own. All levels
        // share one list of colours, in the cache file too, so this mesh takes over the new one.
        mesh.colors = less.mesh.colors;
        model.palette = std::move(less.palette);
        model.far = std::move(less.mesh);
    } else if (ModelMesh rough = merged(mesh, 12, true); rough.saves(mesh) && isWhole(rough)) {
        model.far = std::move(rough);
    }
    model.far.stray = strayOf(model.far);
    // Comes after the colours are settled above, as merged() copies them. Without colours in the
    // key, vertices of different ones merge as well.
    ModelMesh shade = merged(mesh, figure ? 10 : 8, false);
    if (!isWhole(shade)) return;
    shade.stray = strayOf(shade);
    // Pulled in, or the skin above it would lie in its own shadow.
    for (ModelVertex& v : shade.vertices)
        v.position =
            shortened(v.position - normalized(vec3(v.normal[0], v.normal[1], v.normal[2])) * (0.7f * shade.stray));
    model.shade = std::move(shade);
}
