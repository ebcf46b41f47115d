// The triangles round each kind of shape.
#include <algorithm>
#include <cmath>

#include "engine/render/model/making/Solid.h"

// Builds the triangles in the shape's own space, choosing the maker by kind. The makers wind
// evenly, but a profile may run up or down, so the skin is turned outwards afterwards. That must
// come before the cut, which keeps the winding and fits its lid to it. A ball makes its own cut,
// to get a rolled rim.
Skin Solid::skin() const {
    using Kind = ModelShape::Kind;
    bool whole = shape.keep == ModelShape::Keep::All;
    Skin skin;
    switch (shape.kind) {
    case Kind::Ball: skin = whole ? ballSkin() : cutBallSkin(); break;
    case Kind::Box: skin = boxSkin(); break;
    case Kind::Lathe: skin = latheSkin(); break;
    case Kind::Tube:
    case Kind::Ring: skin = pathSkin(); break;
    default: skin = plateSkin();
    }
    skin.lookOutwards();
    return whole || shape.kind == Kind::Ball ? skin : skin.cut(cutPlace, cutNormal);
}

// A block blown up: its triangles are more even than those between poles.
Skin Solid::ballSkin() const {
    vec3 half = shape.size * 0.5f;
    float widest = std::max({half.x, half.y, half.z}), e = shape.square;
    int sides = shape.sides > 0 ? shape.sides : sidesFor(widest);
    std::array<std::vector<float>, 3> cuts;
    for (int axis = 0; axis < 3; axis++) { // flat balls need few rows over their rim
        // A way round the ball crosses four faces, so each gets a quarter of the sides: 20 sides
        // give 5 cells. An axis with a tenth of the widest half gets 2.
        float wanted = float(sides + 2) / 4 * std::sqrt(std::min(1.0f, 1.6f * half[axis] / widest));
        int cells = std::clamp(int(wanted), shape.sides ? 1 : 2, 12);
        // The tangents of even angles from -45 to 45 degrees make the points lie evenly once they
        // are pushed onto the ball. Four cells give -1, -0.414, 0, 0.414 and 1.
        for (int i = 0; i <= cells; i++)
            cuts[size_t(axis)].push_back(std::tan(pi / 4 * (2 * float(i) / float(cells) - 1)));
    }
    Skin skin = Skin::block(cuts);
    for (vec3& p : skin.points) {
        vec3 q = glm::abs(p);
        // Dividing by the same norm that `ballDistance` uses puts the points on its level 1. One
        // coordinate is 1 or -1 on the block, so the norm is not 0.
        p *= half / std::pow(std::pow(q.x, e) + std::pow(q.y, e) + std::pow(q.z, e), 1 / e);
    }
    return skin;
}

// The rest of a ball on one side of a plane, its rim rolled in.
Skin Solid::cutBallSkin() const {
    vec3 half = shape.size * 0.5f, up = cutNormal, side = axisRight, deep = glm::cross(side, up);
    float roll = shape.round >= 0 ? shape.round : std::min(0.025f, 0.08f * std::min({half.x, half.y, half.z}));
    // Rays start above the plane by the radius of the roll, so that the rolled rim comes down
    // exactly to the plane. This point has to lie inside the ball.
    vec3 start = cutPlace + up * roll;
    auto onSkin = [&](vec3 way) {
        float low = 0, high = 2 * (half.x + half.y + half.z);
        // Halves the range between inside and outside 18 times, which leaves 1/262144 of it; a ray
        // of 6 metres ends within 0.03 millimetres.
        for (int i = 0; i < 18; i++) {
            float mid = (low + high) * 0.5f;
            (ballDistance(start + way * mid) < 0 ? low : high) = mid;
        }
        return start + way * low;
    };
    int sides = shape.sides > 0 ? shape.sides : sidesFor(std::max(half.x, half.z)), rows = std::max(2, sides / 3);
    Skin skin;
    skin.add(onSkin(up));
    uint32_t before = 0;
    // Rows go from the pole down to a right angle, where rays run level with the plane; the two
    // further ones repeat those rays and are bent inwards.
    for (int row = 1; row <= rows + 2; row++) {
        uint32_t here = uint32_t(skin.points.size());
        for (int i = 0; i < sides; i++) {
            float turn = 2 * pi * float(i) / float(sides), fall = pi / 2 * std::min(float(row) / float(rows), 1.0f);
            vec3 out = side * std::cos(turn) + deep * std::sin(turn);
            vec3 p = onSkin(up * std::cos(fall) + out * std::sin(fall));
            float rolled = pi / 4 * float(std::max(row - rows, 0)); // the last two rows turn round the rim
            // Halfway round, a point has moved in by 0.29 and down by 0.71 of the radius; at the
            // end by the whole radius both ways.
            skin.add(p - out * (roll * (1 - std::cos(rolled))) - up * (roll * std::sin(rolled)));
        }
        if (row == 1)
            skin.closeFirst(0, here, sides);
        else
            skin.join(before, here, sides);
        before = here;
    }
    // The last row lies in the plane of the cut, so the fan round this point is flat.
    skin.closeLast(before, skin.add(cutPlace), sides);
    return skin;
}

Skin Solid::boxSkin() const {
    vec3 half = shape.size * 0.5f, flat = half - edge;
    if (edge * 0.07f > tolerance) { // wide edges are really round
        std::array<std::vector<float>, 3> cuts;
        float longest = std::max({half.x, half.y, half.z});
        for (int axis = 0; axis < 3; axis++) {
            std::vector<float>& cut = cuts[size_t(axis)];
            cut = {-half[axis], -flat[axis], flat[axis], half[axis]};
            // Sides near the longest get a cut in their middle as well. It goes between the two
            // inner places, since the block needs them in rising order.
            if (flat[axis] > 0.75f * longest) cut.insert(cut.begin() + 2, 0);
        }
        Skin skin = Skin::block(cuts);
        for (vec3& p : skin.points) {
            // Points above the flat part of a face keep their place, while those at edges and
            // corners are drawn in to the edge radius round the core.
            vec3 core = glm::clamp(p, -flat, flat);
            p = core + normalized(p - core) * edge;
        }
        return skin;
    }
    // Small ones are one slanted strip, which smooth shading rounds off; from afar there are none.
    bool sharp = edge < tolerance;
    Skin skin;
    for (int i = 0; i < 24; i++) { // the corners of the two faces across each axis
        // A point's number is 8 * axis + corner, and the corner's bits 1, 2 and 4 mean the high
        // side of x, y and z. Number 13 is 8 + 5: on the y faces, high in x, low in y, high in z.
        vec3 sign{i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1}, p = (sharp ? half : flat) * sign;
        p[i / 8] = half[i / 8] * sign[i / 8];
        skin.add(p);
    }
    auto outwards = [&](uint32_t a, uint32_t b, uint32_t c) {
        vec3 normal = glm::cross(skin.points[b] - skin.points[a], skin.points[c] - skin.points[a]);
        // The box lies round the origin, so a normal that agrees with the sum of the corners
        // points outwards.
        bool good = glm::dot(normal, skin.points[a] + skin.points[b] + skin.points[c]) > 0;
        skin.add(a, good ? b : c, good ? c : b);
    };
    auto quad = [&](uint32_t a, uint32_t b, uint32_t c, uint32_t d) { outwards(a, b, c), outwards(a, c, d); };
    for (uint32_t axis = 0; axis < 3; axis++) {
        // Adding one of these to a point's number moves it to the high side of that axis, on the
        // same pair of faces.
        uint32_t own = 1u << axis, u = 1u << (axis + 1) % 3, v = 1u << (axis + 2) % 3;
        for (uint32_t face : {axis * 8, axis * 8 + own}) quad(face, face + u, face + u + v, face + v);
        if (sharp) continue;
        // The strips along this axis lie between the faces of the two others.
        uint32_t first = (axis + 1) % 3 * 8, second = (axis + 2) % 3 * 8;
        // Four edges run along the axis, one for each choice of low and high across it. A strip
        // joins the same edge on its two neighbouring faces.
        for (uint32_t corner : {0u, u, v, u + v})
            quad(first + corner, first + corner + own, second + corner + own, second + corner);
    }
    // What is left at a corner is a triangle between its three copies, one for each axis.
    for (uint32_t corner = 0; corner < 8 && !sharp; corner++) outwards(corner, 8 + corner, 16 + corner);
    return skin;
}

// Turns the profile round the y axis, one row of points for each height. It relies on the profile
// running from pole to pole, which closes the body at both ends. With teeth, the lid gives way to
// an inner wall, and the body closes at a second pole inside.
Skin Solid::latheSkin() const {
    float width = 0;
    for (vec2 p : profile) width = std::max(width, p.x);
    int sides = std::clamp(shape.sides > 0 ? shape.sides : sidesFor(width), 3, 48);
    std::vector<vec2> rows = profile;
    size_t rim = rows.size();
    vec2 torn(0);
    if (shape.jag > 0 && rim > 3) { // a broken shell has no lid: out to its rim, and back inside
        // The pattern of teeth is eight points long, so the sides become a multiple of 8 to let it
        // meet itself: 21 becomes 24.
        sides = std::max(16, (sides + 4) / 8 * 8);
        rows.pop_back();
        rim = rows.size();
        // Teeth grow in the direction in which the wall reaches its rim, so on a flaring shell
        // they lean outwards.
        torn = normalized(rows[rim - 1] - rows[rim - 2]) * shape.jag;
        float thick = std::copysign(0.05f * width, rows[rim - 1].y - rows[0].y);
        // The wall comes back from the rim at 94% of the radius. It is raised by 5% of the width
        // at the axis and by nothing at the widest place, towards the rim, which gives the bottom
        // its thickness.
        for (size_t i = rim; i-- > 0;) rows.push_back({rows[i].x * 0.94f, rows[i].y + thick * (1 - rows[i].x / width)});
    }
    static const float teeth[] = {0, 0.6f, 1, 0.5f, 0, 0.35f, 0.7f, 0.35f};
    Skin skin;
    uint32_t before = 0;
    bool poleBefore = true;
    for (size_t row = 0; row < rows.size(); row++) {
        uint32_t here = uint32_t(skin.points.size());
        // On the axis a whole row would fall together, so one point stands for it.
        bool pole = rows[row].x < 0.0005f;
        for (int i = 0; i < (pole ? 1 : sides); i++) {
            vec2 p = rows[row];
            // The last outer row and the first inner one move alike, which keeps the torn edge
            // closed. Without teeth the shift is 0.
            if (row + 1 == rim || row == rim) p += torn * teeth[i % 8];
            float turn = 2 * pi * float(i) / float(sides);
            skin.add({std::sin(turn) * p.x, p.y, std::cos(turn) * p.x * shape.flat});
        }
        // Two poles in a row make no triangles, and the first row has nothing before it to link
        // to.
        if (!poleBefore)
            pole ? skin.closeLast(before, here, sides) : skin.join(before, here, sides);
        else if (row > 0 && !pole)
            skin.closeFirst(before, here, sides);
        before = here, poleBefore = pole;
    }
    return skin;
}

// Sets a circle of points across the path at each node and joins them in order. Tubes get round
// ends, and a ring is joined back to its start.
Skin Solid::pathSkin() const {
    bool closed = shape.kind == ModelShape::Kind::Ring;
    size_t last = path.size() - 1;
    float width = 0;
    for (const Node& node : path) width = std::max(width, node.radius);
    // A ring has used `sides` for its steps along the path, so its thickness is divided by size
    // alone.
    int sides = std::clamp(shape.sides > 0 && !closed ? shape.sides : sidesFor(width), 3, 24);

    Skin skin;
    std::vector<uint32_t> rows;
    vec3 side(0); // turns along with the path, as little as it can
    auto addRow = [&](vec3 at, float radius, vec3 along) {
        // Uses the side as it stands, so the side must be brought up to date before a row is
        // added.
        vec3 up = normalized(glm::cross(along, side));
        rows.push_back(uint32_t(skin.points.size()));
        for (int i = 0; i < sides; i++) {
            float turn = 2 * pi * float(i) / float(sides);
            skin.add(at + (side * std::cos(turn) + up * std::sin(turn)) * radius);
        }
    };
    auto direction = [&](size_t i) {
        // The last node of a ring repeats the first, so the one before the start is last - 1.
        vec3 before = path[i].at - path[i ? i - 1 : closed ? last - 1 : 0].at;
        vec3 after = path[std::min(i + 1, last)].at - path[i].at;
        vec3 way = normalized(normalized(before) + normalized(after));
        return way == vec3(0) ? axisUp : way;
    };
    // Round ends, from the tip inwards on the first one.
    auto addEnd = [&](const Node& end, vec3 out, vec3 along) {
        int count = std::min(sidesFor(end.radius) / 4, 3) - 1;
        for (int i = 1; i <= count; i++) {
            // Rows must come in the order of the path: with two, the first end has 60 and then 30
            // degrees, the last end 30 and then 60. The circles shrink by the cosine while they
            // move out by the sine.
            float turned = pi / 2 * float(out == along ? i : count + 1 - i) / float(count + 1);
            addRow(end.at + out * (end.radius * std::sin(turned)), end.radius * std::cos(turned), along);
        }
    };
    // The repeated last node of a ring is left out, as it would double the first row.
    for (size_t i = 0; i <= last - (closed ? 1 : 0); i++) {
        vec3 along = direction(i);
        // The side of the node before is laid flat against the new direction, which keeps the tube
        // from twisting. At the start, or when nothing is left of it, an axis well away from the
        // direction takes its place.
        side = normalized(projectOnPlane(side, along));
        if (side == vec3(0))
            side = normalized(projectOnPlane(std::abs(along.z) < 0.9f ? axisForward : axisRight, along));
        if (i == 0 && !closed) addEnd(path[0], -along, along);
        addRow(path[i].at, path[i].radius, along);
        if (i == last) addEnd(path[i], along, along);
    }
    for (size_t i = 0; i + 1 < rows.size(); i++) skin.join(rows[i], rows[i + 1], sides);
    // A ring lies flat, so the side is the same at each node and the last row meets the first
    // without a twist.
    if (closed)
        skin.join(rows.back(), rows.front(), sides);
    else {
        skin.closeFirst(skin.add(path[0].at - direction(0) * path[0].radius), rows.front(), sides);
        if (path[last].radius > tolerance) // or nobody sees that it is open
            skin.closeLast(rows.back(), skin.add(path[last].at + direction(last) * path[last].radius), sides);
    }
    // Squeezed at the very end, so that circles and directions are worked out on the round form,
    // as `pathDistance` does.
    for (vec3& p : skin.points) p.z *= shape.flat;
    return skin;
}

// Stars have ridges from their middle to the tips, hearts are puffy.
Skin Solid::plateSkin() const {
    struct Row {
        float share, depth; // of the outline, of half the thickness
    };
    // Both rows of a star have the full outline, and the poles stand higher than they do. With
    // size.z 0.2 the rim is at 0.035 and the middle at 0.1, and that slope makes the ridges.
    static const std::vector<Row> star = {{1, -0.35f}, {1, 0.35f}};
    static const std::vector<Row> heart = {{0.5f, -0.86f}, {0.85f, -0.5f}, {1, 0}, {0.85f, 0.5f}, {0.5f, 0.86f}};
    const std::vector<Row>& rows = shape.kind == ModelShape::Kind::Star ? star : heart;
    float thick = shape.size.z * 0.5f;
    int sides = int(profile.size());
    Skin skin;
    uint32_t before = skin.add({0, 0, -thick});
    for (const Row& row : rows) {
        uint32_t here = uint32_t(skin.points.size());
        for (vec2 p : profile) skin.add({p * row.share, row.depth * thick});
        // The first pole has number 0 and no later row can start there, so 0 marks the first row.
        if (before == 0)
            skin.closeFirst(before, here, sides);
        else
            skin.join(before, here, sides);
        before = here;
    }
    skin.closeLast(before, skin.add({0, 0, thick}), sides);
    return skin;
}
