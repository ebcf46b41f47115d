// The ground's surface made the textbook way, to compare the fast one with.
#pragma once
#include "engine/terrain/TerrainField.h"

struct PlainMesh {
    std::vector<vec3> points;
    std::vector<uint32_t> indices;
};

// Naive surface nets: a cell that the surface crosses gets one point, at the mean of the cuts
// through its edges, and a grid edge between solid and air gets a quad joining the four cells
// around it.
inline PlainMesh plainMesh(const TerrainField& field, ivec3 chunk) {
    PlainMesh mesh;
    const ivec3 first = chunk * TerrainField::chunkSize, nodes = field.nodes();
    auto value = [&](ivec3 node) { return float(field.distances()[field.index(node.x, node.y, node.z)]); };
    auto solid = [&](ivec3 node) { return value(node) < 0; };
    constexpr int cells = TerrainField::chunkSize + 1;
    // Quads reach back to the cells just before the chunk, hence one more per axis and the + 1 in
    // place. -1 means that the cell has no point yet, so quads share the points they have in
    // common.
    std::vector<int> pointOf(cells * cells * cells, -1);
    auto pointIn = [&](ivec3 cell) {
        const ivec3 place = cell - first + 1;
        int& number = pointOf[size_t((place.y * cells + place.z) * cells + place.x)];
        if (number >= 0) return uint32_t(number);
        number = int(mesh.points.size());
        vec3 sum(0);
        int cuts = 0;
        for (int axis = 0; axis < 3; axis++)
            for (int corner = 0; corner < 8; corner++) {
                // Starting only from corners whose bit for this axis is 0 visits each of the
                // cell's 12 edges once.
                if (corner >> axis & 1) continue;
                ivec3 a(corner & 1, corner >> 1 & 1, corner >> 2 & 1), b = a;
                b[axis] = 1;
                if (solid(cell + a) == solid(cell + b)) continue;
                vec3 cut(a);
                // Linear zero crossing: values -1 and 3 give -1 / (-1 - 3) = 0.25. The signs
                // differ, so the divisor can't be 0.
                cut[axis] = value(cell + a) / (value(cell + a) - value(cell + b));
                sum += cut;
                cuts++;
            }
        // cuts is at least 1, as pointIn() is called just for cells around a cut edge.
        mesh.points.push_back(field.origin() + (vec3(cell) + sum / float(cuts)) * TerrainField::spacing);
        return uint32_t(number);
    };
    for (int z = first.z; z < std::min(first.z + 32, nodes.z); z++)
        for (int y = first.y; y < std::min(first.y + 32, nodes.y); y++)
            for (int x = first.x; x < std::min(first.x + 32, nodes.x); x++)
                for (int axis = 0; axis < 3; axis++) {
                    const ivec3 node(x, y, z);
                    ivec3 next = node, side(0), up(0);
                    next[axis]++;
                    side[(axis + 1) % 3] = up[(axis + 2) % 3] = 1;
                    if (next[axis] >= nodes[axis] || solid(node) == solid(next)) continue;
                    // The four cells around the edge start at corner. Edges at the field's border
                    // lack some of them and get no quad.
                    const ivec3 corner = node - side - up;
                    if (glm::any(glm::lessThan(corner, ivec3(0))) || glm::any(glm::greaterThan(node, nodes - 2)))
                        continue;
                    uint32_t quad[4] = {pointIn(corner), pointIn(corner + side), pointIn(node), pointIn(corner + up)};
                    // The order of the corners turns the triangles' front from solid to air, so it
                    // is reversed when the air is on node's side.
                    if (!solid(node)) std::swap(quad[1], quad[3]);
                    auto apart = [&](int a, int b) {
                        return glm::distance(mesh.points[quad[a]], mesh.points[quad[b]]);
                    };
                    // Splits along the shorter diagonal; equal ones take 0 to 2.
                    if (apart(0, 2) <= apart(1, 3))
                        mesh.indices.insert(mesh.indices.end(), {quad[0], quad[1], quad[2], quad[0], quad[2], quad[3]});
                    else
                        mesh.indices.insert(mesh.indices.end(), {quad[0], quad[1], quad[3], quad[1], quad[2], quad[3]});
                }
    return mesh;
}
