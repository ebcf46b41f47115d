/*
 * Builds the triangles of simple solids and measures signed distances to them, negative inside.
 * The constructor turns a shape's numbers into what both tasks share, in the shape's own space:
 * edge and cut, and for some kinds a finer path, profile or outline. skin() picks a generator by
 * kind, turns its triangles outwards and slices solids other than balls at the cut. The tolerance,
 * brought to the shape's scale, decides through sidesFor() how finely round parts are divided. A
 * generator must wind all its triangles alike, because skin() can only turn a solid as a whole.
 */
#include "engine/render/model/ModelShape.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <unordered_map>

namespace {
constexpr int maxSides = 48;

// A point on a curve through four; it passes b at 0 and c at 1.
template<class V> V curve(const V& a, const V& b, const V& c, const V& d, float t) {
    // The slope is (c - a) / 2 at b and (d - b) / 2 at c, so pieces that share their points join
    // without a kink.
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * (t * t) +
                   (3.0f * (b - c) + d - a) * (t * t * t));
}

// One line of a grid of quads round a solid; rows are closed.
void stitch(Skin& skin, uint32_t lower, uint32_t upper, int sides) {
    // Both rows hold `sides` points in the same order, and the modulo joins the last quad to the
    // first. Triangles that share an edge run along it in opposite ways; closeBelow() and
    // closeAbove() keep to this too.
    for (int i = 0; i < sides; i++) {
        uint32_t a = lower + i, b = lower + (i + 1) % sides, c = upper + i, d = upper + (i + 1) % sides;
        skin.triangles.insert(skin.triangles.end(), {a, c, b, b, c, d});
    }
}
// The row has to be one that stitch() takes as lower, and for closeAbove() one that it takes as
// upper. Swapped, the fan would face the other way from the rest.
void closeBelow(Skin& skin, uint32_t pole, uint32_t row, int sides) {
    for (int i = 0; i < sides; i++) skin.triangles.insert(skin.triangles.end(), {pole, row + i, row + (i + 1) % sides});
}
void closeAbove(Skin& skin, uint32_t pole, uint32_t row, int sides) {
    for (int i = 0; i < sides; i++) skin.triangles.insert(skin.triangles.end(), {pole, row + (i + 1) % sides, row + i});
}

// The skin of a block whose faces are divided at the given places along each axis; corners are shared.
Skin blockSkin(const std::array<std::vector<float>, 3>& cuts) {
    Skin skin;
    std::unordered_map<uint32_t, uint32_t> known;
    auto corner = [&](const std::array<int, 3>& cell) {
        // Eight bits for each axis are enough for 256 places. Faces that meet at an edge ask for
        // the same key and get the same point, which leaves no seam.
        uint32_t key = uint32_t(cell[0] | cell[1] << 8 | cell[2] << 16);
        auto [found, isNew] = known.try_emplace(key, uint32_t(skin.points.size()));
        if (isNew) skin.points.push_back({cuts[0][cell[0]], cuts[1][cell[1]], cuts[2][cell[2]]});
        return found->second;
    };
    for (int axis = 0; axis < 3; axis++) {
        int u = (axis + 1) % 3, v = (axis + 2) % 3;
        for (int side = 0; side < 2; side++) {
            std::array<int, 3> cell{};
            cell[axis] = side ? int(cuts[axis].size()) - 1 : 0;
            for (int i = 0; i + 1 < int(cuts[u].size()); i++) {
                for (int j = 0; j + 1 < int(cuts[v].size()); j++) {
                    uint32_t q[4];
                    for (int k = 0; k < 4; k++) {
                        cell[u] = i + (k == 1 || k == 2);
                        cell[v] = j + (k >= 2);
                        q[k] = corner(cell);
                    }
                    // Seen from outside, the face at the low end runs the other way round. The
                    // swap mends the winding and leaves the diagonal from q[0] to q[2] where it
                    // is.
                    if (!side) std::swap(q[1], q[3]);
                    // Cut each quad towards the middle of the face, so that roundness stays even.
                    bool turned = (2 * i + 1 < int(cuts[u].size()) - 1) == (2 * j + 1 < int(cuts[v].size()) - 1);
                    if (turned)
                        skin.triangles.insert(skin.triangles.end(), {q[0], q[1], q[2], q[0], q[2], q[3]});
                    else
                        skin.triangles.insert(skin.triangles.end(), {q[0], q[1], q[3], q[1], q[2], q[3]});
                }
            }
        }
    }
    return skin;
}

// Signed distance to a closed outline; a side along the axis of a turned profile is no skin.
float outlineDistance(const std::vector<vec2>& outline, vec2 p) {
    float nearest = INFINITY;
    bool inside = false;
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        vec2 a = outline[j], b = outline[i], along = b - a, from = p - a;
        // Leaving out the axis doesn't disturb the test for inside: that counts sides at a greater
        // x than p, and a radius is at least 0.
        if (std::max(std::abs(a.x), std::abs(b.x)) < 1e-5f) continue;
        float length = glm::dot(along, along);
        vec2 off = from - along * (length > 0 ? clamp01(glm::dot(from, along) / length) : 0);
        nearest = std::min(nearest, glm::dot(off, off));
        // An odd number of crossings means inside. The first condition also rules out level sides,
        // for which the division would be by 0.
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * along.x) inside = !inside;
    }
    nearest = std::sqrt(nearest);
    return inside ? -nearest : nearest;
}
} // namespace

Placement operator*(const Placement& outer, const Placement& inner) {
    // The inner placement applies first: its position goes through the outer one, while turns and
    // scales multiply.
    return {outer.turn * inner.turn, outer.out(inner.at), outer.scale * inner.scale};
}

Placement mirrored(const Placement& placement) {
    glm::mat3 flip(1);
    flip[0][0] = -1;
    // With the flip the turn is a reflection, so triangles placed through it come out wound the
    // other way.
    return {flip * placement.turn, flip * placement.at, placement.scale};
}

// The number of sides grows roughly with one over the root of the tolerance, so dividing by the
// square of detail makes a detail of 2 give about twice the sides.
Solid::Solid(const ModelShape& from, const Placement& inModel, float tolerance)
    : place(inModel), shape(from), tolerance(tolerance / inModel.scale / (from.detail * from.detail)) {
    using Kind = ModelShape::Kind;
    float smallest = std::min({shape.size.x, shape.size.y, shape.size.z});
    // A negative round means an edge chosen by size: a smallest side of 1 gives 0.09, 0.2 gives
    // 0.03 and 0.05 gives 0.015.
    edge = shape.round >= 0 ? shape.round : std::max(0.09f * smallest, std::min(0.03f, 0.3f * smallest));
    edge = std::min(edge, 0.499f * smallest);
    cutNormal = glm::mat3_cast(angleAxis(shape.cutTilt, axisRight)) * axisUp;
    // Taken before the normal is flipped, so cutHeight counts the same way whichever part is kept.
    // Afterwards the kept side is where dot(p - cutPlace, cutNormal) >= 0.
    cutPlace = cutNormal * shape.cutHeight;
    if (shape.keep == ModelShape::Keep::Below) cutNormal = -cutNormal;

    Bounds box;
    switch (shape.kind) {
    case Kind::Lathe:
        layProfile();
        for (vec2 p : profile) box.add(vec3(p.x, p.y, p.x)), box.add(vec3(-p.x, p.y, -p.x));
        break;
    case Kind::Tube:
    case Kind::Ring:
        layPath();
        for (const Node& node : path) box.add(node.at - node.radius), box.add(node.at + node.radius);
        box.min.z *= shape.flat, box.max.z *= shape.flat;
        break;
    case Kind::Star:
    case Kind::Heart: layOutline(); [[fallthrough]];
    default: box.add(shape.size * -0.5f), box.add(shape.size * 0.5f);
    }
    if (box.empty()) box.add(vec3(0));
    // A ball round the whole solid in the model's space; a cut doesn't make it smaller.
    middle = place.out(box.center());
    reach = glm::length(box.size()) * 0.5f * place.scale;
}

void Solid::layPath() {
    if (shape.kind == ModelShape::Kind::Ring) {
        int count = shape.size.x + shape.size.y > 0 ? 2 * sidesFor(std::max(shape.size.x, shape.size.y) * 0.5f) / 2 : 8;
        if (shape.sides > 0) count = shape.sides;
        float radius = shape.size.z * 0.5f;
        vec2 half = vec2(shape.size) * 0.5f - radius;
        // The modulo makes the last node an exact copy of the first. pathDistance() thus gets the
        // closing piece without a special case, and pathSkin() leaves the copy out.
        for (int i = 0; i <= count; i++) {
            float angle = 2 * pi * float(i % count) / float(count);
            vec2 round{std::sin(angle), std::cos(angle)};
            // With square 2 this length is 1 and the ring an ellipse. With 4 it is 0.84 at 45
            // degrees, which moves the point from 0.71 to 0.84 of each half, towards a rectangle.
            float length =
                std::pow(std::pow(std::abs(round.x), shape.square) + std::pow(std::abs(round.y), shape.square),
                         1 / shape.square);
            path.push_back({vec3(round / length * half, 0), radius});
        }
        return;
    }
    std::vector<vec4> knots;
    // Each knot is a place and a radius; an incomplete group at the end is dropped.
    for (size_t i = 0; i + 3 < shape.points.size(); i += 4)
        knots.push_back({shape.points[i], shape.points[i + 1], shape.points[i + 2], shape.points[i + 3]});
    for (size_t i = 0; i + 1 < knots.size(); i++) {
        // At either end the knot stands in for its missing neighbour; that direction is then 0 and
        // adds no bend.
        const vec4 &a = knots[i ? i - 1 : 0], &b = knots[i], &c = knots[i + 1],
                   &d = knots[std::min(i + 2, knots.size() - 1)];
        // Straight pieces need one step, sharp bends up to eight.
        vec3 in = normalized(vec3(b - a)), on = normalized(vec3(c - b)), out = normalized(vec3(d - c));
        float bend = std::max(in == vec3(0) ? 0 : angleBetween(in, on), out == vec3(0) ? 0 : angleBetween(on, out));
        bool swells = std::abs(b.w - c.w) > 0.1f * std::max(b.w, c.w);
        float length = glm::length(vec3(c - b));
        float smoothness = float(sidesFor(std::max(length, b.w))) / 4;
        // Where sidesFor() gives 20, a bend of 90 degrees takes 5 steps, or 6 if the radius also
        // changes by more than a tenth.
        int steps = std::clamp(int(std::lround(smoothness * (bend / 90 + (swells ? 0.2f : 0)))), 1, 8);
        // A single straight piece is divided by its length: 0.8 long with a radius of 0.05 gives
        // int(2.67), so 2 steps.
        if (knots.size() == 2 && !swells) steps = std::clamp(int(length / std::max(b.w, 0.01f) / 6), 1, 4);
        // Later pieces start at 1, because their point 0 is the end of the piece before.
        for (int k = i ? 1 : 0; k <= steps; k++) {
            vec4 p = curve(a, b, c, d, float(k) / float(steps));
            // Between knots the curve can overshoot, even below 0, so the radius gets a lower
            // limit.
            path.push_back({vec3(p), std::max(p.w, 0.0005f)});
        }
    }
    if (path.size() < 2) path = {{vec3(0), 0.01f}, {vec3(0, 0.02f, 0), 0.01f}};
}

void Solid::layProfile() {
    std::vector<vec2> knots;
    for (size_t i = 0; i + 1 < shape.points.size(); i += 2)
        knots.push_back({std::max(0.0f, shape.points[i]), shape.points[i + 1]});
    if (knots.size() < 2) knots = {{0.1f, 0}, {0.1f, 0.1f}};
    float height = std::abs(knots.back().y - knots.front().y), width = 0;
    for (vec2 p : knots) width = std::max(width, p.x);
    if (shape.smooth) {
        for (size_t i = 0; i + 1 < knots.size(); i++) {
            vec2 b = knots[i], c = knots[i + 1], a = knots[i ? i - 1 : 0], d = knots[std::min(i + 2, knots.size() - 1)];
            // Over a pole the curve goes on down the other side: that makes it round.
            if (i == 0 && b.x == 0) a = {-c.x, c.y};
            // The mirrored neighbour has the same height, so the slope at the pole is level and
            // both halves meet without a point.
            if (i + 2 == knots.size() && c.x == 0) d = {-b.x, b.y};
            vec2 in = normalized(b - a), on = normalized(c - b), out = normalized(d - c);
            float bend = std::acos(glm::clamp(glm::dot(in, on), -1.0f, 1.0f)) +
                         std::acos(glm::clamp(glm::dot(on, out), -1.0f, 1.0f));
            int steps = std::clamp(int(std::lround(bend / pi * float(sidesFor(glm::length(c - b))) * 0.5f)), 1, 5);
            for (int k = i ? 1 : 0; k <= steps; k++) {
                vec2 p = curve(a, b, c, d, float(k) / float(steps));
                profile.push_back({std::max(0.0f, p.x), p.y});
            }
        }
        // An open end gets a point on the axis, so that the turned skin is closed there.
        if (profile.front().x > 0.001f) profile.insert(profile.begin(), vec2(0, profile.front().y));
        if (profile.back().x > 0.001f) profile.push_back({0, profile.back().y});
        return;
    }
    // Open ends get a flat lid; every corner is rounded.
    if (knots.front().x > 0.001f) knots.insert(knots.begin(), vec2(0, knots.front().y));
    if (knots.back().x > 0.001f) knots.push_back({0, knots.back().y});
    float radius = shape.facet ? 0 : shape.round >= 0 ? shape.round : std::min(0.03f, 0.12f * std::min(width, height));
    profile.push_back(knots.front());
    for (size_t i = 1; i + 1 < knots.size(); i++) {
        vec2 in = knots[i] - knots[i - 1], out = knots[i + 1] - knots[i];
        float before = glm::length(in), after = glm::length(out);
        if (before < 1e-5f || after < 1e-5f) continue;
        in /= before, out /= after;
        float bend = std::acos(glm::clamp(glm::dot(in, out), -1.0f, 1.0f));
        // An arc of this radius touches both sides at radius * tan(bend / 2) from the corner: 0.03
        // away for a right angle and a radius of 0.03. The 45% keep the roundings at both ends of
        // a side apart, and 1.4 keeps tan() from running off.
        float cut = std::min({radius * std::tan(std::min(bend * 0.5f, 1.4f)), before * 0.45f, after * 0.45f});
        // Nearly straight corners and tiny roundings stay one point. So do the corners of a
        // facetted shape, whose radius is 0.
        if (bend < 0.15f || cut < 0.5f * tolerance) {
            profile.push_back(knots[i]);
            continue;
        }
        vec2 first = knots[i] - in * cut, last = knots[i] + out * cut;
        int steps = std::clamp(int(std::lround(bend / (2 * pi) * float(sidesFor(radius)))), 1, 5);
        for (int k = 0; k <= steps; k++) {
            float t = float(k) / float(steps);
            // A quadratic curve with the corner as its handle: it leaves along one side and
            // arrives along the other.
            profile.push_back(glm::mix(glm::mix(first, knots[i], t), glm::mix(knots[i], last, t), t));
        }
    }
    profile.push_back(knots.back());
    // Long sides get a few rows more: shade from neighbours is kept at the corners of triangles.
    std::vector<vec2> rows;
    for (size_t i = 0; i < profile.size(); i++) {
        if (i && !shape.facet) {
            vec2 from = profile[i - 1], along = profile[i] - from;
            // A height of 1 and a width of 0.4 give a spacing of 0.49, so a wall 1 long gets 2
            // more rows.
            int extra = std::min(int(glm::length(along) / std::max(0.35f * (height + width), 0.01f)), 3);
            for (int k = 1; k <= extra; k++) rows.push_back(from + along * (float(k) / float(extra + 1)));
        }
        rows.push_back(profile[i]);
    }
    profile = rows;
}

void Solid::layOutline() {
    vec2 half = vec2(shape.size) * 0.5f;
    if (shape.kind == ModelShape::Kind::Star) {
        int tips = std::clamp(shape.sides ? shape.sides : 5, 3, 16);
        for (int i = 0; i < tips * 2; i++) {
            // Tips and notches take turns: even points lie at full length, odd ones at `inner` of
            // it.
            float angle = pi * float(i) / float(tips), length = i % 2 ? shape.inner : 1;
            profile.push_back(vec2(-std::sin(angle), std::cos(angle)) * half * length);
        }
        return;
    }
    int count = std::clamp(sidesFor(half.x), 10, 28);
    for (int i = 0; i < count; i++) {
        float t = 2 * pi * float(i) / float(count), s = std::sin(t);
        vec2 p{-16 * s * s * s, 13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t)};
        // At t = pi the curve is at y = -17; adding 2.5 and dividing by 14.5 makes that -1, so the
        // lower tip lies at -half.y.
        profile.push_back((p + vec2(0, 2.5f)) / vec2(16, 14.5f) * half);
    }
}

int Solid::sidesFor(float radius) const {
    if (radius <= 0) return 4;
    // Small round things are looked at closely: eyes, buttons, beads. They may be a little finer than their size asks.
    float allowed = tolerance * std::pow(std::clamp(radius / (220 * tolerance), 0.15f, 1.0f), 0.25f);
    // A polygon of n sides strays from its circle by about radius * pi * pi / (2 * n * n). Solved
    // for n, a radius of 2 with 0.005 allowed gives 44.4, so 45 sides.
    return std::clamp(int(std::ceil(pi / std::sqrt(2 * std::min(allowed / radius, 0.4f)))), 5, maxSides);
}

float Solid::distance(vec3 modelPoint) const { return ownDistance(place.in(modelPoint)) * place.scale; }

float Solid::ballDistance(vec3 p) const {
    vec3 half = shape.size * 0.5f, q = glm::abs(p) / half;
    float e = shape.square, length;
    vec3 slope;
    if (e == 2) {
        length = glm::length(q);
        // In the very middle the slope has no direction; the depth there is the smallest half.
        if (length < 1e-3f) return -std::min({half.x, half.y, half.z});
        slope = q / length / half;
    } else {
        vec3 power{std::pow(q.x, e - 1), std::pow(q.y, e - 1), std::pow(q.z, e - 1)};
        length = std::pow(glm::dot(power, q), 1 / e);
        if (length < 1e-3f) return -std::min({half.x, half.y, half.z});
        slope = power * std::pow(length, 1 - e) / half;
    }
    // How far the scaled length is from 1, over how fast it changes at p: exact for a round ball,
    // an estimate otherwise. With halves (2, 1, 1) the point (4, 0, 0) has length 2 and slope 0.5,
    // so it is 2 away.
    return (length - 1) / std::max(glm::length(slope), 1e-4f);
}

float Solid::pathDistance(vec3 p) const {
    p.z /= shape.flat;
    float nearest = INFINITY;
    vec3 way(0);
    for (size_t i = 0; i + 1 < path.size(); i++) {
        vec3 along = path[i + 1].at - path[i].at, from = p - path[i].at;
        float length = glm::dot(along, along), t = length > 0 ? clamp01(glm::dot(from, along) / length) : 0;
        vec3 off = from - along * t;
        float away = glm::length(off), d = away - glm::mix(path[i].radius, path[i + 1].radius, t);
        if (d < nearest) nearest = d, way = off / std::max(away, 1e-5f);
    }
    way.z /= shape.flat;
    // Takes the distance back to the flattened space. With flat 0.5 and a radius of 0.1 round the
    // origin, z = 0.1 is stretched to 0.2 and is 0.1 away; over a slope of 2 that is 0.05.
    return nearest / std::max(glm::length(way), 1e-3f);
}

float Solid::ownDistance(vec3 p) const {
    float d = wholeDistance(p);
    // The kept part is where solid and half space overlap, so the greater of the two distances
    // counts.
    return shape.keep == ModelShape::Keep::All ? d : std::max(d, -glm::dot(p - cutPlace, cutNormal));
}

float Solid::wholeDistance(vec3 p) const {
    using Kind = ModelShape::Kind;
    switch (shape.kind) {
    case Kind::Ball: return ballDistance(p);
    case Kind::Box: {
        // Measures to a box that is smaller by edge all round, then takes edge off the distance:
        // that rounds the corners.
        vec3 q = glm::abs(p) - shape.size * 0.5f + edge;
        return glm::length(glm::max(q, vec3(0))) + std::min(std::max({q.x, q.y, q.z}), 0.0f) - edge;
    }
    case Kind::Lathe: {
        float radius = std::hypot(p.x, p.z / shape.flat);
        // A flattened solid can be nearer than its round profile tells, so the distance is
        // lessened: to 0.75 of it with flat 0.5.
        return outlineDistance(profile, {radius, p.y}) * std::min(1.0f, 0.5f + 0.5f * shape.flat);
    }
    case Kind::Tube:
    case Kind::Ring: return pathDistance(p);
    // Stars and hearts are measured as plates of even thickness, 0.7 of size.z, while plateSkin()
    // raises their middle to the full size.
    default: return std::max(outlineDistance(profile, vec2(p)), std::abs(p.z) - shape.size.z * 0.35f);
    }
}

Skin Solid::skin() const {
    using Kind = ModelShape::Kind;
    Skin skin;
    switch (shape.kind) {
    case Kind::Ball: skin = shape.keep == ModelShape::Keep::All ? ballSkin() : cutBallSkin(); break;
    case Kind::Box: skin = boxSkin(); break;
    case Kind::Lathe: skin = latheSkin(); break;
    case Kind::Tube:
    case Kind::Ring: skin = pathSkin(); break;
    default: skin = plateSkin();
    }
    // Whatever way a generator went round: the skin of a solid looks outwards.
    float volume = 0;
    // Sums six times the signed volume between each triangle and the origin. For a closed skin the
    // sum doesn't depend on where the origin lies, and it is negative if the triangles face
    // inwards.
    for (size_t i = 0; i < skin.triangles.size(); i += 3) {
        const uint32_t* t = &skin.triangles[i];
        volume += glm::dot(skin.points[t[0]], glm::cross(skin.points[t[1]], skin.points[t[2]]));
    }
    if (volume < 0)
        for (size_t i = 0; i < skin.triangles.size(); i += 3) std::swap(skin.triangles[i + 1], skin.triangles[i + 2]);
    return shape.keep == ModelShape::Keep::All || shape.kind == Kind::Ball ? skin : sliced(skin);
}

// What lies on the good side of the cut, closed with a flat lid.
Skin Solid::sliced(const Skin& whole) const {
    Skin skin;
    // Points that are cut away stay in the list, so that the numbers in whole.triangles still
    // hold.
    skin.points = whole.points;
    std::vector<float> height;
    for (vec3 p : whole.points) height.push_back(glm::dot(p - cutPlace, cutNormal));
    std::map<std::pair<uint32_t, uint32_t>, uint32_t> known; // crossings by edge
    auto crossing = [&](uint32_t a, uint32_t b) {
        // With the smaller number first, both triangles at an edge find the same crossing, and the
        // skin stays closed.
        auto [found, isNew] = known.try_emplace(std::minmax(a, b), uint32_t(skin.points.size()));
        // Heights of 1 and -3 put the point a quarter of the way from a to b. One height is >= 0
        // and the other below 0, so the divisor is never 0.
        if (isNew)
            skin.points.push_back(glm::mix(whole.points[a], whole.points[b], height[a] / (height[a] - height[b])));
        return found->second;
    };
    std::vector<std::pair<uint32_t, uint32_t>> rim;
    for (size_t i = 0; i < whole.triangles.size(); i += 3) {
        std::vector<uint32_t> kept;
        uint32_t leaving = 0, entering = 0;
        for (int k = 0; k < 3; k++) {
            uint32_t a = whole.triangles[i + k], b = whole.triangles[i + (k + 1) % 3];
            if (height[a] >= 0) kept.push_back(a);
            if ((height[a] >= 0) != (height[b] >= 0)) {
                kept.push_back(crossing(a, b));
                (height[a] >= 0 ? leaving : entering) = kept.back();
            }
        }
        for (size_t k = 2; k < kept.size(); k++)
            skin.triangles.insert(skin.triangles.end(), {kept[0], kept[k - 1], kept[k]});
        // An uncut triangle leaves both at 0. In a cut one the new edge runs from leaving to
        // entering, so the lid must take it backwards, as it does with (center, b, a).
        if (leaving != entering) rim.push_back({leaving, entering});
    }
    vec3 middle(0);
    for (auto [from, to] : rim) middle += skin.points[from] / float(rim.size());
    uint32_t center = uint32_t(skin.points.size());
    skin.points.push_back(middle);
    std::unordered_map<uint32_t, uint32_t> lid; // its own corners keep the rim crisp
    auto onLid = [&](uint32_t point) {
        auto [found, isNew] = lid.try_emplace(point, uint32_t(skin.points.size()));
        if (isNew) skin.points.push_back(vec3(skin.points[point]));
        return found->second;
    };
    for (auto [from, to] : rim) {
        uint32_t a = onLid(from), b = onLid(to);
        skin.triangles.insert(skin.triangles.end(), {center, b, a});
    }
    return skin;
}

Skin Solid::ballSkin() const {
    vec3 half = shape.size * 0.5f;
    float widest = std::max({half.x, half.y, half.z});
    int sides = shape.sides > 0 ? shape.sides : sidesFor(widest);
    std::array<std::vector<float>, 3> cuts;
    for (int axis = 0; axis < 3; axis++) { // flat balls need few rows over their rim
        // Four faces go round the block, so each gets a quarter of the sides: 22 sides make 6
        // cells. An axis with a quarter of the widest half gets 6 * sqrt(0.4), so 3.
        float cellsWide = float(sides + 2) / 4 * std::sqrt(std::min(1.0f, 1.6f * half[axis] / widest));
        int cells = std::clamp(int(cellsWide), shape.sides ? 1 : 2, maxSides / 4);
        // Equal steps of angle rather than of length: four cells are cut at 0.41 instead of 0.5,
        // which evens out the triangles once the block is blown up to a ball.
        for (int i = 0; i <= cells; i++) cuts[axis].push_back(std::tan(pi / 4 * (2 * float(i) / float(cells) - 1)));
    }
    Skin skin = blockSkin(cuts);
    float e = shape.square;
    for (vec3& p : skin.points) {
        vec3 q = glm::abs(p);
        // Moves the point along its ray from the middle onto the surface. It lies on a face of the
        // block, with one coordinate about 1 or -1, so the divisor is never 0.
        p *= half / std::pow(std::pow(q.x, e) + std::pow(q.y, e) + std::pow(q.z, e), 1 / e);
    }
    return skin;
}

// The rest of a ball above or below a plane, its rim rolled in.
Skin Solid::cutBallSkin() const {
    // cutNormal was tilted about axisRight, so the two are at right angles, and deep completes the
    // axes.
    vec3 up = cutNormal, side = axisRight, deep = glm::cross(side, up);
    vec3 half = shape.size * 0.5f, foot = cutPlace;
    float roll = shape.round >= 0 ? shape.round : std::min(0.025f, 0.08f * std::min({half.x, half.y, half.z}));
    vec3 start = foot + up * roll;
    auto toSkin = [&](vec3 way) {
        float low = 0, high = 2 * (half.x + half.y + half.z);
        // Halves the range 18 times, down to 1/262144 of it. The search expects start to lie
        // inside the ball.
        for (int i = 0; i < 18; i++) {
            float mid = (low + high) * 0.5f;
            (ballDistance(start + way * mid) < 0 ? low : high) = mid;
        }
        return low;
    };
    Skin skin;
    int sides = shape.sides > 0 ? shape.sides : sidesFor(std::max(half.x, half.z)), rows = std::max(2, sides / 3);
    skin.points.push_back(start + up * toSkin(up));
    for (int row = 1; row <= rows; row++) {
        float angle = pi / 2 * float(row) / float(rows);
        for (int i = 0; i < sides; i++) {
            float turn = 2 * pi * float(i) / float(sides);
            vec3 way = up * std::cos(angle) + (side * std::cos(turn) + deep * std::sin(turn)) * std::sin(angle);
            skin.points.push_back(start + way * toSkin(way));
        }
        // In row 1 `above` has no meaning and isn't used: that row is joined to the pole.
        uint32_t above = uint32_t(1 + (row - 2) * sides), here = uint32_t(1 + (row - 1) * sides);
        if (row == 1)
            closeBelow(skin, 0, here, sides);
        else
            stitch(skin, above, here, sides);
    }
    for (int step = 1; step <= 2; step++) {
        float angle = pi / 4 * float(step);
        uint32_t rim = uint32_t(skin.points.size()) - sides * step;
        rim = uint32_t(1 + (rows - 1) * sides);
        uint32_t above = uint32_t(skin.points.size()) - sides;
        for (int i = 0; i < sides; i++) {
            vec3 p = skin.points[rim + i], way = normalized(p - start);
            // A quarter circle, measured from the last row of the dome: at 45 degrees it is 0.29
            // of roll inwards and 0.71 down, at 90 degrees a whole roll both ways, which ends on
            // the cut.
            skin.points.push_back(p - way * (roll * (1 - std::cos(angle))) - up * (roll * std::sin(angle)));
        }
        stitch(skin, above, uint32_t(skin.points.size()) - sides, sides);
    }
    uint32_t last = uint32_t(skin.points.size()) - sides;
    skin.points.push_back(foot);
    closeAbove(skin, uint32_t(skin.points.size()) - 1, last, sides);
    return skin;
}

Skin Solid::boxSkin() const {
    vec3 half = shape.size * 0.5f;
    // A quarter circle rises 0.29 of its radius above its chord; that is how far a single slanted
    // strip would miss the round edge.
    bool fine = edge * 0.29f > 4 * tolerance;
    std::array<std::vector<float>, 3> cuts;
    float longest = std::max({half.x, half.y, half.z});
    for (int axis = 0; axis < 3; axis++) {
        float flat = half[axis] - edge;
        // With a small edge the longest axis gets 2 cells, one half as long gets 1.
        int cells = std::clamp(int(std::lround(2 * flat / longest)), 1, 2);
        cuts[axis].push_back(-half[axis]);
        for (int i = 0; i <= cells; i++) cuts[axis].push_back(flat * (2 * float(i) / float(cells) - 1));
        cuts[axis].push_back(half[axis]);
    }
    if (fine) {
        Skin skin = blockSkin(cuts);
        for (vec3& p : skin.points) {
            // core is the nearest point of the box without its edges. Putting each point exactly
            // edge away from it rounds edges and corners and leaves the flat faces in place.
            vec3 core = glm::clamp(p, edge - half, half - edge), off = p - core;
            float length = glm::length(off);
            if (length > 1e-6f) p = core + off * (edge / length);
        }
        return skin;
    }
    // Small edges: one slanted strip, which smooth shading rounds off; from afar none at all.
    Skin skin;
    bool sharp = edge < tolerance;
    // Each of the 8 corners has three points, one for each face that meets there. The number is
    // axis * 8 plus a bit for each positive side, so adding u, v or own below steps to a
    // neighbouring corner.
    for (int i = 0; i < 24; i++) {
        int axis = i / 8;
        vec3 sign{i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1}, p = sharp ? half * sign : (half - edge) * sign;
        p[axis] = half[axis] * sign[axis];
        skin.points.push_back(p);
    }
    auto quad = [&](uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
        vec3 normal = glm::cross(skin.points[b] - skin.points[a], skin.points[c] - skin.points[a]);
        // The box holds the origin, so a normal that points against the sum of the corners faces
        // inwards.
        if (glm::dot(normal, skin.points[a] + skin.points[b] + skin.points[c] + skin.points[d]) < 0) std::swap(b, d);
        skin.triangles.insert(skin.triangles.end(), {a, b, c, a, c, d});
    };
    for (uint32_t axis = 0; axis < 3; axis++) {
        uint32_t u = 1u << (axis + 1) % 3, v = 1u << (axis + 2) % 3, own = 1u << axis;
        for (uint32_t side : {0u, own})
            quad(axis * 8 + side, axis * 8 + side + u, axis * 8 + side + u + v, axis * 8 + side + v);
        // Without an edge the three points of a corner coincide, and strips would have no area.
        if (sharp) continue;
        // The strips along this axis lie between the faces of the two others.
        uint32_t first = (axis + 1) % 3 * 8, second = (axis + 2) % 3 * 8;
        for (uint32_t corner : {0u, u, v, u + v})
            quad(first + corner, first + corner + own, second + corner + own, second + corner);
    }
    for (uint32_t corner = 0; corner < 8 && !sharp; corner++) {
        uint32_t a = corner, b = 8 + corner, c = 16 + corner;
        vec3 normal = glm::cross(skin.points[b] - skin.points[a], skin.points[c] - skin.points[a]);
        if (glm::dot(normal, skin.points[a]) < 0) std::swap(b, c);
        skin.triangles.insert(skin.triangles.end(), {a, b, c});
    }
    return skin;
}

Skin Solid::latheSkin() const {
    Skin skin;
    float width = 0;
    for (vec2 p : profile) width = std::max(width, p.x);
    int sides = std::clamp(shape.sides > 0 ? shape.sides : sidesFor(width), 3, maxSides);
    std::vector<vec2> rows = profile;
    size_t rim = rows.size();
    vec2 torn(0);
    if (shape.jag > 0 && rim > 3) { // a broken shell has no lid: out to its rim, and back inside
        // The teeth repeat after 8 points, so only a multiple of 8 closes without a break: 20
        // sides become 24.
        sides = std::max(16, (sides + 4) / 8 * 8);
        rows.pop_back();
        rim = rows.size();
        torn = normalized(rows[rim - 1] - rows[rim - 2]) * shape.jag;
        float thick = std::copysign(0.05f * width, rows[rim - 1].y - rows[0].y);
        // Goes back from the rim to the first pole, 6% narrower. The shift along y is all of thick
        // on the axis and fades to none at the greatest width.
        for (size_t i = rim; i-- > 0;) rows.push_back({rows[i].x * 0.94f, rows[i].y + thick * (1 - rows[i].x / width)});
    }
    int before = -1; // first point of the row before; poles have one point only
    bool beforeIsPole = false;
    for (size_t row = 0; row < rows.size(); row++) {
        int here = int(skin.points.size());
        bool pole = rows[row].x < 0.0005f;
        for (int i = 0; i < (pole ? 1 : sides); i++) {
            vec2 p = rows[row];
            // The last outer row and the first inner one get the same teeth, so the wall keeps its
            // thickness at the break.
            if (shape.jag > 0 && (row + 1 == rim || row == rim)) {
                static const float teeth[] = {0, 0.6f, 1, 0.5f, 0, 0.35f, 0.7f, 0.35f};
                p += torn * teeth[i % 8];
            }
            float turn = 2 * pi * float(i) / float(sides);
            skin.points.push_back({std::sin(turn) * p.x, p.y, std::cos(turn) * p.x * shape.flat});
        }
        // Two poles in a row have no area between them, so they are not joined.
        if (before >= 0 && !(pole && beforeIsPole)) {
            if (beforeIsPole)
                closeBelow(skin, uint32_t(before), uint32_t(here), sides);
            else if (pole)
                closeAbove(skin, uint32_t(here), uint32_t(before), sides);
            else
                stitch(skin, uint32_t(before), uint32_t(here), sides);
        }
        before = here, beforeIsPole = pole;
    }
    return skin;
}

Skin Solid::pathSkin() const {
    Skin skin;
    float width = 0;
    for (const Node& node : path) width = std::max(width, node.radius);
    // For a ring, shape.sides has already set the steps along the path, so it doesn't count for
    // the section.
    int sides =
        std::clamp(shape.sides > 0 && shape.kind == ModelShape::Kind::Tube ? shape.sides : sidesFor(width), 3, 24);
    bool closed = shape.kind == ModelShape::Kind::Ring;
    size_t count = path.size() - (closed ? 1 : 0);

    vec3 side(0);
    std::vector<uint32_t> rows;
    auto addRow = [&](vec3 at, float radius, vec3 along) {
        vec3 up = normalized(glm::cross(along, side));
        rows.push_back(uint32_t(skin.points.size()));
        for (int i = 0; i < sides; i++) {
            float turn = 2 * pi * float(i) / float(sides);
            skin.points.push_back(at + (side * std::cos(turn) + up * std::sin(turn)) * radius);
        }
    };
    auto direction = [&](size_t i) {
        size_t last = path.size() - 1;
        // The last node of a ring repeats the first, so the one before node 0 is last - 1. At an
        // open end one of the two directions is 0 and the other decides alone.
        vec3 before = path[i].at - path[i ? i - 1 : closed ? last - 1 : 0].at;
        vec3 after = path[std::min(i + 1, last)].at - path[i].at;
        vec3 way = normalized(normalized(before) + normalized(after));
        return way == vec3(0) ? axisUp : way;
    };
    auto cap = [&](const Node& end, vec3 out, bool first) {
        int rings = std::min(sidesFor(end.radius) / 4, 3) - 1; // between the end and its tip
        for (int i = 1; i <= rings; i++) {
            // Rows are stitched in the order they are added, so the first cap begins beside its
            // tip and works back. Two rings stand at 30 and 60 degrees.
            float turned = pi / 2 * float(first ? rings + 1 - i : i) / float(rings + 1);
            addRow(end.at + out * (end.radius * std::sin(turned)), end.radius * std::cos(turned), first ? -out : out);
        }
    };
    for (size_t i = 0; i < count; i++) {
        vec3 along = direction(i);
        // Carrying side on from row to row, only levelled to the new direction, keeps the tube
        // from twisting. addRow() and cap() use it, so it must be set before them.
        side = normalized(projectOnPlane(side, along));
        if (side == vec3(0))
            side = normalized(projectOnPlane(std::abs(along.z) < 0.9f ? axisForward : axisRight, along));
        if (i == 0 && !closed) cap(path[0], -along, true);
        addRow(path[i].at, path[i].radius, along);
        if (i + 1 == count && !closed) cap(path[i], along, false);
    }
    for (size_t i = 0; i + 1 < rows.size(); i++) stitch(skin, rows[i], rows[i + 1], sides);
    if (closed)
        stitch(skin, rows.back(), rows.front(), sides);
    else {
        uint32_t first = uint32_t(skin.points.size());
        skin.points.push_back(path.front().at - direction(0) * path.front().radius);
        skin.points.push_back(path.back().at + direction(path.size() - 1) * path.back().radius);
        closeBelow(skin, first, rows.front(), sides);
        closeAbove(skin, first + 1, rows.back(), sides);
    }
    // Flattening comes last, because the path is kept unflattened; pathDistance() undoes the same
    // factor.
    for (vec3& p : skin.points) p.z *= shape.flat;
    return skin;
}

// Stars have ridges from their middle to the tips, hearts are puffy.
Skin Solid::plateSkin() const {
    Skin skin;
    int count = int(profile.size());
    float thick = shape.size.z * 0.5f;
    std::vector<vec2> rings; // how much of the outline is left, and at which depth
    if (shape.kind == ModelShape::Kind::Star)
        rings = {{1, -0.35f}, {1, 0.35f}};
    else
        rings = {{0.5f, -0.86f}, {0.85f, -0.5f}, {1, 0}, {0.85f, 0.5f}, {0.5f, 0.86f}};
    for (vec2 ring : rings)
        for (vec2 p : profile) skin.points.push_back({p * ring.x, ring.y * thick});
    // The later ring goes in as lower. The two fans below rely on that order to wind the same way
    // as the sides.
    for (size_t i = 0; i + 1 < rings.size(); i++) stitch(skin, uint32_t((i + 1) * count), uint32_t(i * count), count);
    uint32_t middle = uint32_t(skin.points.size());
    skin.points.push_back({0, 0, -thick});
    skin.points.push_back({0, 0, thick});
    closeAbove(skin, middle, 0, count);
    closeBelow(skin, middle + 1, uint32_t((rings.size() - 1) * count), count);
    return skin;
}
