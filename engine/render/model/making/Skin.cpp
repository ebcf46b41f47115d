/*
 * Builds and reworks closed meshes of numbered points and triangles. A shape adds its points row
 * by row and links them: `closeFirst` from a pole to the first row, `join` from row to row,
 * `closeLast` to the last pole. These three wind their triangles in agreement, which
 * `lookOutwards` relies on, since it judges the whole skin by one sum and turns it as a whole.
 * `block` gives a divided box, and `cut` makes a new skin from one side of a plane, keeping the
 * winding it finds.
 */
#include "engine/render/model/making/Skin.h"

#include <algorithm>
#include <map>

uint32_t Skin::add(vec3 point) {
    points.push_back(point);
    return uint32_t(points.size() - 1);
}

// Two neighbours in a row and the two above them make a quad of two triangles. The modulo leads
// from the last point back to the first, so a row must not repeat its first point at the end.
void Skin::join(uint32_t row, uint32_t nextRow, int sides) {
    for (uint32_t i = 0, count = uint32_t(sides); i < count; i++) {
        uint32_t next = (i + 1) % count;
        add(row + i, nextRow + i, row + next);
        add(row + next, nextRow + i, nextRow + next);
    }
}

void Skin::closeFirst(uint32_t pole, uint32_t row, int sides) {
    for (uint32_t i = 0, count = uint32_t(sides); i < count; i++) add(pole, row + i, row + (i + 1) % count);
}

// The row's points are taken in the opposite order to `closeFirst`, because the row is now met
// from its other side. Shared edges then run against each other, as an even winding needs.
void Skin::closeLast(uint32_t row, uint32_t pole, int sides) {
    for (uint32_t i = 0, count = uint32_t(sides); i < count; i++) add(pole, row + (i + 1) % count, row + i);
}

// Needs at least two places along each axis, in rising order, or the faces wind wrongly. Points
// lie on the hull alone: three places along each axis give 26 points, not 27.
Skin Skin::block(const std::array<std::vector<float>, 3>& cuts) {
    Skin skin;
    std::map<std::array<size_t, 3>, uint32_t> known; // neighbouring faces share their corners
    auto corner = [&](const std::array<size_t, 3>& cell) {
        // The key holds grid numbers instead of places, so rounding cannot split a corner in two.
        auto [found, isNew] = known.try_emplace(cell, 0);
        if (isNew) found->second = skin.add({cuts[0][cell[0]], cuts[1][cell[1]], cuts[2][cell[2]]});
        return found->second;
    };
    for (size_t axis = 0; axis < 3; axis++) {
        size_t u = (axis + 1) % 3, v = (axis + 2) % 3, rows = cuts[u].size() - 1, columns = cuts[v].size() - 1;
        for (size_t side : {size_t(0), cuts[axis].size() - 1}) {
            for (size_t i = 0; i < rows; i++) {
                for (size_t j = 0; j < columns; j++) {
                    auto at = [&](size_t row, size_t column) {
                        std::array<size_t, 3> cell{};
                        cell[axis] = side, cell[u] = row, cell[v] = column;
                        return corner(cell);
                    };
                    uint32_t a = at(i, j), b = at(i + 1, j), c = at(i + 1, j + 1), d = at(i, j + 1);
                    // The corners run anticlockwise when seen from the high end of the axis. The
                    // low face is seen from the other end, so its order is turned; the diagonals
                    // stay where they are.
                    if (!side) std::swap(b, d);
                    // Cut each quad towards the middle of the face, so that roundness stays even.
                    if ((2 * i + 1 < rows) == (2 * j + 1 < columns))
                        skin.add(a, b, c), skin.add(a, c, d);
                    else
                        skin.add(a, b, d), skin.add(b, c, d);
                }
            }
        }
    }
    return skin;
}

void Skin::turnAround() {
    for (size_t i = 0; i < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
}

// Adds up six times the signed volume between the origin and each triangle. For a closed skin the
// sum does not depend on where the origin lies, and it is below 0 when the triangles face inwards.
void Skin::lookOutwards() {
    float volume = 0;
    for (size_t i = 0; i < triangles.size(); i += 3)
        volume += glm::dot(points[triangles[i]], glm::cross(points[triangles[i + 1]], points[triangles[i + 2]]));
    if (volume < 0) turnAround();
}

Skin Skin::cut(vec3 place, vec3 normal) const {
    Skin skin;
    // Old points are copied with their numbers, so triangles that stay need no renumbering. Points
    // cut off remain, without triangles.
    skin.points = points;
    std::vector<float> height;
    for (vec3 point : points) height.push_back(glm::dot(point - place, normal));
    std::map<std::pair<uint32_t, uint32_t>, uint32_t> crossings; // by edge
    auto crossing = [&](uint32_t a, uint32_t b) {
        // The ends are put in order, so both triangles along an edge find the same new point.
        auto [found, isNew] = crossings.try_emplace(std::minmax(a, b), 0);
        // Heights of 3 and -1 put the point 3/4 of the way from a to b. The ends lie on different
        // sides, so the divisor is not 0.
        if (isNew) found->second = skin.add(glm::mix(points[a], points[b], height[a] / (height[a] - height[b])));
        return found->second;
    };
    std::vector<std::pair<uint32_t, uint32_t>> rim;
    for (size_t i = 0; i < triangles.size(); i += 3) {
        std::vector<uint32_t> kept;
        uint32_t leaving = 0, entering = 0;
        // Going round the triangle gathers kept corners and crossings in their order: 0, 3 or 4
        // points, which the fan below fills.
        for (size_t k = 0; k < 3; k++) {
            uint32_t a = triangles[i + k], b = triangles[i + (k + 1) % 3];
            if (height[a] >= 0) kept.push_back(a);
            if ((height[a] >= 0) == (height[b] >= 0)) continue;
            kept.push_back(crossing(a, b));
            (height[a] >= 0 ? leaving : entering) = kept.back();
        }
        for (size_t k = 2; k < kept.size(); k++) skin.add(kept[0], kept[k - 1], kept[k]);
        // Both are still 0 in a triangle that was not cut; crossings are numbered after the old
        // points, so none of them is 0.
        if (leaving != entering) rim.push_back({leaving, entering});
    }
    vec3 middle(0);
    // When the plane misses the skin there is no rim: nothing is divided, and the center stays
    // without triangles.
    for (auto [from, to] : rim) middle += skin.points[from] / float(rim.size());
    uint32_t center = skin.add(middle);
    std::map<uint32_t, uint32_t> lid; // has corners of its own, which keeps the rim crisp
    auto onLid = [&](uint32_t point) {
        auto [found, isNew] = lid.try_emplace(point, 0);
        if (isNew) found->second = skin.add(vec3(skin.points[point]));
        return found->second;
    };
    for (auto [from, to] : rim) {
        uint32_t a = onLid(from);
        // The kept piece runs along the rim from leaving to entering, so the lid goes the other
        // way to face outwards.
        skin.add(center, onLid(to), a);
    }
    return skin;
}
