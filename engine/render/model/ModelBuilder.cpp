/*
 * Builds one mesh from a plan's shapes by treating each shape as a solid whose distance can be
 * measured at a point. The joints' rest placements come first, then layParts turns shapes into
 * solids and sorts them into groups that melt together, and then addPart skins one part after
 * another into the mesh. On that way place and lay set corners down, melt pulls them onto the
 * union of a group, and openness bakes their shade. Colours gather as recipes in the shared result
 * while vertices are written, so the palette can only be mixed at the end.
 */
#include "engine/render/model/ModelBuilder.h"

#include <algorithm>
#include <cmath>

#include "engine/render/model/Solid.h"

namespace {
// `shape` points into Builder::shapes, so that list must not grow or shrink once the parts exist.
struct Part {
    const ModelShape* shape;
    Solid solid;
    int group = 0;         // parts that melt together share a number
    glm::mat3 laidTurn{1}; // of a shape that sticks: where it was laid onto the skin
    vec3 laidAt{0};
    bool laid = false;
};

// A vertex on its way into the mesh.
struct Corner {
    vec3 at, normal{0};
    // Place between the foot colour (0) and the top colour (1) of the palette entry.
    float blend = 0;
    // Index into BuiltModel::recipes, and so into the palette mixed from them.
    int color = 0;
    bool covered = false; // another shape of its group shows here
    float depth = 0;      // under the skin that it sticks to
};

// Good for one build: the result is moved out at the end, and the parts keep what the run has
// changed in them.
class Builder {
public:
    // The lower limit matters because layParts divides by the square of the quality.
    Builder(const ModelPlan& plan, float quality) : plan(plan), quality(std::clamp(quality, 0.1f, 2.0f)) {}

    // Order counts here: layParts needs the rest placements, addPart needs the groups, and
    // mixPalette needs the recipes that addPart collects.
    BuiltModel build() {
        rest = plan.restPlacements();
        layParts();
        for (const auto& color : plan.colors) built.colorNames.push_back(color.name);
        for (Part& part : parts)
            if (part.shape->surface.opacity >= 1) addPart(part);
        // What has been written so far is opaque. The second pass appends the see-through parts,
        // so this one number splits the list.
        built.mesh.opaqueIndices = uint32_t(built.mesh.indices.size());
        for (Part& part : parts)
            if (part.shape->surface.opacity < 1) addPart(part);
        built.mesh.joints = plan.joints;
        // Vertices get their x negated in addPart, so the joints have to follow. Mirroring x keeps
        // a turn about x and reverses turns about y and z, hence the signs of the quaternion.
        for (ModelJoint& joint : built.mesh.joints) {
            joint.position.x = -joint.position.x;
            joint.rotation.y = -joint.rotation.y, joint.rotation.z = -joint.rotation.z;
        }
        // Both passes must be over, as each may still add recipes.
        built.mesh.colors = mixPalette(built, plan);
        return std::move(built);
    }

private:
    // Goes over the shapes twice: first roughly, to learn the size of the model, then with a
    // tolerance that follows from that size.
    void layParts() {
        Bounds all;
        shapes = plan.shapes;
        // At quality 0.35 a shape of 12 sides keeps 12 * 0.455 = 5.46, rounded to 5. From a
        // quality of about 0.77 upwards the factor is 1. Facets and stars keep their number, since
        // their sides are their look.
        for (ModelShape& shape : shapes) {
            if (shape.sides > 3 && !shape.facet && shape.kind != ModelShape::Kind::Star)
                shape.sides = std::max(3, int(std::lround(float(shape.sides) * std::min(1.0f, quality * 1.3f))));
            Solid rough(shape, rest[shape.joint] * shape.place, 0.1f);
            // A cube of 0.6 times the reach about the middle lies close to the cube inside that
            // sphere. That is enough for an estimate of the size.
            all.add(rough.middle - rough.reach * 0.6f);
            all.add(rough.middle + rough.reach * 0.6f);
        }
        vec3 size = all.size();
        // The lower limit keeps everything that is measured in shares of the model above zero.
        modelSize = std::max({size.x, size.y, size.z, 0.01f});
        // A model that reaches less than a tenth of its size below y = 0 counts as standing on the
        // ground, which then shades it in openness.
        standing = all.min.y > -0.1f * modelSize;
        float fineness = quality * plan.detail;
        // A model of 2 m at fineness 1 gets 0.0022. The gap between a curve and its chord shrinks
        // with the square of the chord's length, so the square makes fineness work on the number
        // of pieces: at 0.35 the tolerance grows to about 0.018.
        float tolerance = std::clamp(modelSize * 0.0011f, 0.0011f, 0.03f) / (fineness * fineness);
        int group = 0;
        std::vector<int> latest(plan.joints.size(), -1); // the last solid shape of each joint
        for (const ModelShape& shape : shapes) {
            // Each shape starts with a group number equal to its own index in `parts`.
            parts.push_back({&shape, Solid(shape, rest[shape.joint] * shape.place, tolerance), group++});
            // Shapes that stick neither join a group nor interrupt one: the next fused shape still
            // finds the solid one before them.
            if (shape.stick) continue;
            int& before = latest[shape.joint];
            // Groups are chains along one joint. Four solid shapes in a row of which the second
            // and third have a fuse get the groups 0, 0, 0 and 3.
            if (shape.fuse > 0 && before >= 0) parts.back().group = parts[before].group;
            before = int(parts.size()) - 1;
        }
        // Group numbers are part indices, so this many lists suffice. Many stay empty, those of
        // sticking shapes among them.
        members.resize(parts.size());
        fusion.resize(parts.size());
        for (size_t i = 0; i < parts.size(); i++) {
            if (parts[i].shape->stick) continue;
            members[parts[i].group].push_back(int(i));
            // The largest fuse decides for the whole group: 0.05 gives 0.015. A shape joins only
            // with a fuse above 0, so groups of several have a softness that can be divided by.
            fusion[parts[i].group] = std::max(fusion[parts[i].group], parts[i].shape->fuse * 0.3f);
        }
    }

    // Distance to the smooth union of a group.
    float groupDistance(int group, vec3 p) const {
        // The group must have members, so numbers of sticking parts must not come here.
        const std::vector<int>& list = members[group];
        // A shape alone keeps its exact distance, and its softness may be 0, which the formula
        // below could not divide by.
        if (list.size() == 1) return parts[list[0]].solid.distance(p);
        float soft = fusion[group], sum = 0, nearest = INFINITY;
        // At most the first 64 shapes of a group take part in the union.
        float away[64];
        size_t count = std::min(list.size(), std::size(away));
        for (size_t i = 0; i < count; i++) nearest = std::min(nearest, away[i] = parts[list[i]].solid.distance(p));
        // The smooth minimum -soft * log(sum of exp(-d / soft)), with the nearest distance taken
        // out so that the largest term is 1 and nothing overflows. Two equal distances at softness
        // 0.015 give d - 0.015 * ln 2, about 0.0104 less, which is the fillet. Beyond -30 a term
        // adds practically nothing.
        for (size_t i = 0; i < count; i++) sum += std::exp(std::max((nearest - away[i]) / soft, -30.0f));
        return nearest - soft * std::log(sum);
    }

    // Direction in which a distance grows fastest, from four samples at the corners of a
    // tetrahedron instead of six along the axes. The four ways add up to zero, so the value at `p`
    // itself cancels out.
    template<class Field> vec3 slope(const Field& field, vec3 p, float step = 0) const {
        // Between 0.0003 and 0.01 at least: with smaller steps the difference of two samples would
        // drown in rounding.
        step = std::max(step, 0.001f * std::clamp(modelSize, 0.3f, 10.0f));
        vec3 result(0);
        for (vec3 way : {vec3(1, -1, -1), vec3(-1, -1, 1), vec3(-1, 1, -1), vec3(1, 1, 1)})
            result += way * field(p + way * step);
        return normalized(result / step);
    }

    // Brings the skin into the model's space. For a shape that sticks it also fills laidAt,
    // laidTurn and laid, which later shapes with `over` read.
    std::vector<Corner> place(Part& part, const Skin& skin) {
        std::vector<Corner> corners(skin.points.size());
        float low = INFINITY, high = -INFINITY;
        for (size_t i = 0; i < corners.size(); i++) {
            corners[i].at = part.solid.place.out(skin.points[i]);
            low = std::min(low, corners[i].at.y), high = std::max(high, corners[i].at.y);
        }
        // Taken before the shape is laid, so the colours run as in its upright form. A shape
        // without any height gets the middle.
        for (Corner& corner : corners) corner.blend = high > low ? (corner.at.y - low) / (high - low) : 0.5f;
        if (part.shape->stick) lay(part, skin, corners);
        return corners;
    }

    // Moves a shape forward onto the skin below it and bends it along that skin.
    void lay(Part& part, const Skin& skin, std::vector<Corner>& corners) const {
        std::vector<int> below;
        std::vector<const Part*> patches; // that already stick there
        // Only parts earlier in the plan can carry this one, so the order of lines decides what
        // lies on what.
        for (const Part& other : parts) {
            if (&other == &part) break;
            // A carrier hangs on the same joint or on one further up: something on the head can
            // lie on the body if the head's joint descends from the body's.
            bool carries = false;
            for (int joint = part.shape->joint; joint >= 0; joint = plan.joints[joint].parent)
                carries |= joint == other.shape->joint;
            if (!carries) continue;
            // Earlier patches count only for shapes with `over`. Others go straight down to the
            // solid skin, through whatever sticks there.
            if (other.laid && part.shape->over)
                patches.push_back(&other);
            else if (!other.shape->stick && std::find(below.begin(), below.end(), other.group) == below.end())
                below.push_back(other.group);
        }
        // With nothing to lie on, the corners stay where place has put them.
        if (below.empty()) return;
        auto field = [&](vec3 p) {
            float nearest = INFINITY;
            for (int group : below) nearest = std::min(nearest, groupDistance(group, p));
            float skinDistance = nearest;
            for (const Part* patch : patches) {
                float scale = patch->solid.place.scale;
                // A vector times a matrix is multiplied by the transpose, which undoes a turn, so
                // this is the point in the patch's own axes.
                vec3 flat = (p - patch->laidAt) * patch->laidTurn;
                // The patch was bent along the skin, so its own depth is the height over the skin,
                // not over its plane: 0.03 over the skin with a lift of 0.01 is 0.02 in the patch.
                flat.z = skinDistance - patch->shape->lift;
                // The shape measures in its own units, so the point is divided by the scale and
                // the distance multiplied by it.
                nearest = std::min(nearest, patch->solid.ownDistance(flat / scale) * scale);
            }
            return nearest;
        };
        const Placement& from = part.solid.place;
        vec3 forward = from.turn[2], foot = from.at;
        // From inside the body the way leads forward and out, from outside it leads back towards
        // the body.
        float away = field(foot), way = away < 0 ? 1 : -1;
        // Walks until the sign flips, which means that the skin was crossed, or until it is near
        // enough. Steps of 0.9 of the distance rarely overshoot, and the least step keeps the walk
        // from stalling.
        for (int i = 0; i < 200 && (away < 0) == (way > 0) && std::abs(away) > 1e-4f; i++) {
            foot += forward * (way * std::max(std::abs(away) * 0.9f, 0.0002f));
            away = field(foot);
        }
        // `laid` stays false here, so later shapes don't take this one for a patch.
        if (std::abs(away) > 0.02f * modelSize) return; // there is no skin in front of it
        float half = 0;
        for (vec3 point : skin.points) half = std::max({half, std::abs(point.x), std::abs(point.y)});
        half *= from.scale;
        // Half way between its own direction and the skin's: it keeps its outline from the front and from the side.
        vec3 up = normalized(forward + slope(field, foot, half * 0.4f));
        // The smallest turn from one direction to the other, so the shape doesn't spin about its
        // own axis.
        glm::mat3 turn = glm::mat3_cast(fromTo(forward, up)) * from.turn;
        part.laid = true, part.laidAt = foot, part.laidTurn = turn;
        for (size_t i = 0; i < corners.size(); i++) {
            // The shape's thickness is left out at first. Only the flat outline looks for the
            // skin, and the thickness comes on top afterwards.
            vec3 own = skin.points[i] * from.scale, flat = foot + turn * vec3(own.x, own.y, 0);
            float height = half; // over the plane through `foot`; down from there to the skin
            for (int round = 0; round < 24; round++) {
                // The distance says how far one can go without passing the skin. Below the skin it
                // is negative and lifts the point again.
                float step = field(flat + up * height);
                height -= step;
                if (std::abs(step) < 1e-4f) break;
            }
            // Where the outline hangs over an edge the way down finds no skin nearby. The limit
            // keeps such corners from being pulled far away.
            height = std::clamp(height, -1.2f * half, half);
            corners[i].at = flat + up * (height + own.z + part.shape->lift);
            // Positive under the skin: own z of -0.01 with a lift of 0.002 gives 0.008. addPart
            // drops triangles whose three corners lie that deep.
            corners[i].depth = -own.z - part.shape->lift;
        }
    }

    // Pushes a shape's skin onto the smooth union of its group and paints the passage between their colours.
    void melt(const Part& part, std::vector<Corner>& corners) {
        // Called only for groups of two or more, so there is a neighbour to measure and a softness
        // above 0.
        const std::vector<int>& group = members[part.group];
        float soft = fusion[part.group];
        auto field = [&](vec3 p) { return groupDistance(part.group, p); };
        for (Corner& corner : corners) {
            float own = 0, nearest = INFINITY;
            const Part* other = nullptr;
            // Must run again whenever the corner has moved, since `own`, `nearest` and `other`
            // belong to one position.
            auto measure = [&] {
                own = part.solid.distance(corner.at), nearest = INFINITY;
                for (int member : group) {
                    if (&parts[member] == &part) continue;
                    float d = parts[member].solid.distance(corner.at);
                    if (d < nearest) nearest = d, other = &parts[member];
                }
            };
            measure();
            corner.covered = nearest < -4 * soft; // deep inside its neighbour: it may stay there
            if (!corner.covered) {
                vec3 start = corner.at;
                float away = field(start);
                for (int round = 0; round < 8 && std::abs(away) > 1e-4f * modelSize; round++) {
                    // Steps along the slope by the distance left. In the fillet the smooth
                    // distance isn't exact, hence several rounds.
                    corner.at -= slope(field, corner.at) * away;
                    away = field(corner.at);
                }
                measure();
                // Where a neighbour is nearer by more than the softness, that neighbour draws the
                // skin. The band left over lets both skins overlap, so no gap opens between them.
                corner.covered = nearest < own - soft;
                // Thrown far out of a crack: no good place on the skin, so it stays below.
                if (std::abs(away) > 0.002f * modelSize || glm::distance(start, corner.at) > 6 * soft) {
                    corner.at = start;
                    corner.covered = true;
                }
            }
            // Taken from the common field rather than from triangles, so the skins of two shapes
            // are lit alike where they meet.
            corner.normal = slope(field, corner.at);
            if (!other) continue;
            // The neighbour's part of the colour: 0.5 where both are equally near, about 0.27
            // where it is farther by 0.8 of the softness. Seen from the other shape the same place
            // gives the rest to 1, so the colours meet.
            float share = 1 / (1 + std::exp(std::clamp((nearest - own) / (soft * 0.8f), -20.0f, 20.0f)));
            corner.color = mixture(part, *other, corner, share);
        }
    }

    // Height of a point in a shape from 0 to 1, with the middle at 0.5. It stands in for the exact
    // blend, because the neighbour's height is needed at points that aren't on its skin.
    static float heightIn(const Part& part, vec3 p) {
        // Good enough for solids that melt: they are about as high as their sphere says.
        vec3 up = axisUp * glm::mat3(part.solid.place.turn);
        vec3 half = part.shape->size * 0.5f * part.solid.place.scale;
        float reach = part.shape->kind == ModelShape::Kind::Ball || part.shape->kind == ModelShape::Kind::Box
                          ? glm::length(up * half)
                          : part.solid.reach * 0.8f;
        return clamp01(0.5f + (p.y - part.solid.middle.y) / (2 * std::max(reach, 1e-4f)));
    }

    // Sets the corner's blend and returns its recipe. What blend means depends on the case: a
    // height for plain colours, the neighbour's share for a mixture.
    int mixture(const Part& part, const Part& other, Corner& corner, float share) {
        const ModelShape &a = *part.shape, &b = *other.shape;
        float mine = heightIn(part, corner.at), theirs = heightIn(other, corner.at);
        // With equal colours on both sides, or hardly any share, a plain recipe does and saves
        // room among the 256.
        if ((a.footColor == b.footColor && a.topColor == b.topColor) || share < 0.01f) {
            corner.blend = glm::mix(mine, theirs, share < 0.01f ? 0 : share);
            return plainColor(a);
        }
        // A shape's colour at one height, in sixteenths. The rounding lets many corners share a
        // recipe instead of each making its own.
        auto tone = [](const ModelShape& shape, float height) {
            return ColorRecipe::Tone{uint16_t(shape.footColor * 2), uint16_t(shape.topColor * 2 + 1),
                                     uint16_t(std::lround(height * 16))};
        };
        // The recipe's foot is this shape's colour at the corner and its top the neighbour's, so
        // the share itself blends them.
        corner.blend = share;
        return color({tone(a, mine), tone(b, theirs)});
    }
    // Colours 3 and 5 give the numbers 6 and 11: the foot half of the first and the top half of
    // the second.
    int plainColor(const ModelShape& shape) {
        uint16_t foot = uint16_t(shape.footColor * 2), top = uint16_t(shape.topColor * 2 + 1);
        return color({{foot, foot, 0}, {top, top, 0}});
    }
    // Finds the recipe or adds it. The result stays below 256, as a vertex keeps it in one byte.
    int color(const ColorRecipe& recipe) {
        auto found = std::find(built.recipes.begin(), built.recipes.end(), recipe);
        if (found != built.recipes.end()) return int(found - built.recipes.begin());
        if (built.recipes.size() >= 256) {
            // Full: the nearest mixture of the same colours.
            int best = 255, least = INT32_MAX;
            for (int i = 0; i < 256; i++) {
                const ColorRecipe& other = built.recipes[i];
                int off = std::abs(other.foot.share - recipe.foot.share) + std::abs(other.top.share - recipe.top.share);
                // Two shares of 0 to 16 differ by 32 together at most, so 100 puts recipes that
                // start from other colours behind those that match.
                if (other.foot.from != recipe.foot.from || other.top.from != recipe.top.from) off += 100;
                if (off < least) least = off, best = i;
            }
            return best;
        }
        built.recipes.push_back(recipe);
        return int(built.recipes.size()) - 1;
    }

    // Skips whatever could show the triangle after all: see-through solids, and those on other
    // joints, which may move away. Its own group is left to melt, which marks covered corners
    // itself.
    bool isBuried(const Part& part, const Corner& a, const Corner& b, const Corner& c) const {
        float deep = 0.0015f * modelSize;
        for (const Part& other : parts) {
            if (&other == &part || other.group == part.group || other.shape->joint != part.shape->joint ||
                other.shape->stick || other.shape->surface.opacity < 1)
                continue;
            auto inside = [&](vec3 p) {
                // The sphere is the cheap test and spares most distances. The margin keeps
                // triangles that lie just under another skin.
                return glm::distance(p, other.solid.middle) < other.solid.reach && other.solid.distance(p) < -deep;
            };
            if (!inside(a.at) || !inside(b.at) || !inside(c.at)) continue;
            // Bent shapes can hold all corners and still leave the middle free.
            if (inside((a.at + b.at) * 0.5f) && inside((b.at + c.at) * 0.5f) && inside((c.at + a.at) * 0.5f))
                return true;
        }
        return false;
    }

    // How open the sky is over a point: 1 in the open, less between neighbours.
    float openness(const Part& part, vec3 at, vec3 normal) const {
        // A tenth of the model's size, from 0.05 to 0.5, so that small and large models get the
        // same look.
        float far = 0.1f * std::clamp(modelSize, 0.5f, 5.0f);
        const Part* near[48];
        size_t count = 0;
        for (const Part& other : parts) {
            // Balls and boxes have no hollows that could shade themselves, and a jagged skin would
            // do so all over. The other kinds measure themselves, too.
            bool round = other.shape->kind == ModelShape::Kind::Ball || other.shape->kind == ModelShape::Kind::Box ||
                         other.shape->jag > 0;
            if (other.shape->stick || other.shape->surface.opacity < 1 || (&other == &part && round)) continue;
            // The longest probe reaches 2 * far, so solids beyond that can't matter. At most 48
            // are kept.
            if (glm::distance(at, other.solid.middle) < other.solid.reach + 2 * far && count < std::size(near))
                near[count++] = &other;
        }
        // Two axes across the normal. The helper axis changes near the vertical, where a cross
        // product with axisUp would shrink to nothing.
        vec3 side = normalized(glm::cross(std::abs(normal.y) < 0.9f ? axisUp : axisRight, normal)),
             deep = glm::cross(normal, side);
        float shade = 0, weights = 0;
        auto probe = [&](vec3 way, float distance, float weight) {
            vec3 p = at + way * distance;
            // Height of the probe over the plane of the skin, which is the distance that an open
            // place would show. Whatever is nearer than that takes light away.
            float clear = distance * glm::dot(way, normal), nearest = clear;
            for (size_t i = 0; i < count; i++) {
                float d = near[i]->solid.distance(p);
                // Other joints move, so their shade counts only 0.7: touching the probe they leave
                // 0.3 of the clear distance.
                if (near[i]->shape->joint != part.shape->joint) d = glm::mix(clear, std::min(d, clear), 0.7f);
                nearest = std::min(nearest, d);
            }
            // The ground at y = 0 counts half.
            if (standing) nearest = std::min(nearest, glm::mix(clear, std::max(p.y, 0.0f), 0.5f));
            shade += weight * clamp01(1 - nearest / clear);
            weights += weight;
        };
        // Two probes straight up, near and far, then six leaning by about 42 degrees and six by
        // about 66, which are shorter and weigh less.
        probe(normal, far * 0.4f, 1);
        probe(normal, far * 2, 1);
        for (int i = 0; i < 6; i++) {
            float turn = pi / 3 * float(i);
            vec3 out = side * std::cos(turn) + deep * std::sin(turn);
            probe(normalized(normal + out * 0.9f), far, 0.7f);
            probe(normalized(normal + out * 2.2f), far * 0.5f, 0.45f);
        }
        // A mean shade of 0.5 gives 1 - 0.55 = 0.45. The lower limit keeps deep corners from
        // turning black.
        return std::max(0.16f, 1 - 1.1f * shade / weights);
    }

    // Parts must come in the order of the plan within a pass, since place reads which earlier
    // parts are laid.
    void addPart(Part& part) {
        const ModelShape& shape = *part.shape;
        Skin skin = part.solid.skin();
        // A mirrored placement turns triangles inside out. Swapping two corners turns them back
        // before normals are taken from them.
        if (part.solid.place.mirrored())
            for (size_t i = 0; i < skin.triangles.size(); i += 3)
                std::swap(skin.triangles[i + 1], skin.triangles[i + 2]);
        std::vector<Corner> corners = place(part, skin);
        int ownColor = plainColor(shape);
        for (Corner& corner : corners) corner.color = ownColor;
        bool melts = !shape.stick && members[part.group].size() > 1;
        if (melts)
            melt(part, corners);
        else {
            for (size_t i = 0; i < skin.triangles.size(); i += 3) {
                Corner &a = corners[skin.triangles[i]], &b = corners[skin.triangles[i + 1]],
                       &c = corners[skin.triangles[i + 2]];
                // The cross product is as long as twice the triangle's area, so large triangles
                // weigh more in a corner's normal.
                vec3 normal = glm::cross(b.at - a.at, c.at - a.at);
                a.normal += normal, b.normal += normal, c.normal += normal;
            }
        }
        ModelMesh& mesh = built.mesh;
        // Vertex number of each corner, -1 until a triangle that stays needs it. Corners of
        // dropped triangles thus leave no vertex behind.
        std::vector<int> numbers(corners.size(), -1);
        auto add = [&](const Corner& corner, vec3 normal) {
            float length = glm::length(normal);
            normal = length > 0 ? normal / length : axisUp;
            auto byte = [](float value) { return uint8_t(std::lround(clamp01(value) * 255)); };
            ModelVertex vertex;
            // The mesh has x the other way round than the plan. openness below still gets the
            // corner unmirrored, because the solids are.
            vertex.position = corner.at * vec3(-1, 1, 1);
            for (int i = 0; i < 3; i++) vertex.normal[i] = int8_t(std::lround(normal[i] * (i ? 127 : -127)));
            vertex.joint = uint8_t(shape.joint);
            vertex.gloss = byte(shape.surface.gloss), vertex.glow = byte(shape.surface.glow);
            vertex.softness = byte(shape.surface.softness);
            vertex.occlusion = byte(openness(part, corner.at, normal));
            vertex.color = uint8_t(corner.color), vertex.blend = byte(corner.blend);
            vertex.metal = shape.surface.metal ? 255 : 0, vertex.opacity = byte(shape.surface.opacity);
            mesh.bounds.add(vertex.position);
            mesh.vertices.push_back(vertex);
            return uint32_t(mesh.vertices.size() - 1);
        };
        for (size_t i = 0; i < skin.triangles.size(); i += 3) {
            const uint32_t* t = &skin.triangles[i];
            const Corner &a = corners[t[0]], &b = corners[t[1]], &c = corners[t[2]];
            vec3 normal = glm::cross(b.at - a.at, c.at - a.at);
            // Triangles without area have no usable normal and show nothing.
            if (glm::dot(normal, normal) < 1e-16f) continue;
            if (a.covered && b.covered && c.covered) continue;
            if (shape.stick && std::min({a.depth, b.depth, c.depth}) > 0.0005f) continue;
            if (!shape.stick && shape.surface.opacity >= 1 && isBuried(part, a, b, c)) continue;
            uint32_t index[3];
            for (int k = 0; k < 3; k++) {
                // A flat face needs its own three vertices, as they carry the face's normal.
                // Smooth shapes share vertices between triangles.
                if (shape.facet)
                    index[k] = add(corners[t[k]], normal);
                else {
                    int& number = numbers[t[k]];
                    if (number < 0) number = int(add(corners[t[k]], corners[t[k]].normal));
                    index[k] = uint32_t(number);
                }
            }
            // Two corners change places because mirroring x has reversed the order around the
            // triangle.
            mesh.indices.insert(mesh.indices.end(), {index[0], index[2], index[1]});
        }
    }

    const ModelPlan& plan;
    std::vector<ModelShape> shapes; // the plan's, with sides to suit the quality
    float quality, modelSize = 1;
    bool standing = true;
    std::vector<Placement> rest; // of the joints, in the model
    std::vector<Part> parts;
    std::vector<std::vector<int>> members; // of each group
    std::vector<float> fusion;
    BuiltModel built;
};
} // namespace

BuiltModel buildModel(const ModelPlan& plan, float quality) { return Builder(plan, quality).build(); }

// Looks colours up by name, so the skin may list them in another order than the plan that made the
// mesh. The palette keeps the order of the recipes, which the vertices' numbers rely on.
std::vector<ColorPair> mixPalette(const BuiltModel& model, const ModelPlan& skin) {
    std::vector<const ColorPair*> named;
    // Stands in for names that the skin doesn't have, so each name keeps its place in `named`.
    static const ColorPair missing;
    for (const std::string& name : model.colorNames) {
        const ColorPair* pair = skin.color(name);
        named.push_back(pair ? pair : &missing);
    }
    auto tone = [&](const ColorRecipe::Tone& t) {
        // Odd numbers mean the top of a pair and even ones its foot: 11 is the top of colour 5.
        auto end = [&](uint16_t number) { return number % 2 ? named[number / 2]->top : named[number / 2]->foot; };
        return mix(end(t.from), end(t.to), float(t.share) / 16);
    };
    std::vector<ColorPair> palette;
    for (const ColorRecipe& recipe : model.recipes) {
        // A mixture keeps its colour only if both of its sides are fixed.
        bool fixed = named[recipe.foot.from / 2]->fixed && named[recipe.top.from / 2]->fixed;
        palette.push_back({tone(recipe.foot), tone(recipe.top), fixed});
    }
    return palette;
}
