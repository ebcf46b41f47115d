/*
 * Makes coarser copies of a mesh and measures them. merged() sorts vertices into the cells of a
 * grid, averages those that share one and keeps the triangles whose corners still differ. areaOf()
 * and strayOf() let a caller judge the result: how much surface is left, and how far the flat
 * triangles are from the curve they stand for.
 */
#include "engine/render/model/making/MeshMerge.h"

#include <algorithm>
#include <unordered_map>

namespace {
vec3 normalOf(const ModelVertex& v) { return normalized(vec3(v.normal[0], v.normal[1], v.normal[2])); }

template<class Action> void eachTriangle(const ModelMesh& mesh, Action&& action) {
    for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3)
        action(mesh.vertices[mesh.indices[i]], mesh.vertices[mesh.indices[i + 1]], mesh.vertices[mesh.indices[i + 2]]);
}
float area(const ModelVertex& a, const ModelVertex& b, const ModelVertex& c) {
    return glm::length(glm::cross(b.position - a.position, c.position - a.position)) / 2;
}

// Vertices that become one.
struct Cluster {
    vec3 position{0}, normal{0};
    float occlusion = 0, blend = 0, count = 0;

    void add(const ModelVertex& v) {
        position += v.position;
        normal += normalOf(v);
        occlusion += v.occlusion;
        blend += v.blend;
        count++;
    }
    void shape(ModelVertex& v) const {
        const vec3 up = normalized(normal);
        v.position = shortened(position / count);
        for (int axis = 0; axis < 3; axis++) v.normal[axis] = int8_t(std::lround(up[axis] * 127));
        v.occlusion = uint8_t(occlusion / count);
        v.blend = uint8_t(blend / count);
    }
};
} // namespace

float areaOf(const ModelMesh& mesh) {
    float all = 0;
    eachTriangle(mesh, [&](auto& a, auto& b, auto& c) { all += area(a, b, c); });
    return all;
}

float strayOf(const ModelMesh& mesh) {
    struct Bend {
        float stray, area;
    };
    std::vector<Bend> bends;
    std::vector<vec3> normals;
    for (const ModelVertex& vertex : mesh.vertices) normals.push_back(normalOf(vertex));
    auto normal = [&](const ModelVertex& vertex) { return normals[size_t(&vertex - mesh.vertices.data())]; };
    float all = 0;
    // An edge is the chord of an arc that turns from one normal to the other; its part along a fold bends nothing.
    auto stray = [&](const ModelVertex& a, const ModelVertex& b) {
        // On a circle of radius 1 with a turn of 30 degrees, the chord and the difference of the
        // normals are both 0.518 long; 0.268 / 8 gives 0.034, the height of the arc over its
        // chord.
        return std::abs(glm::dot(b.position - a.position, normal(b) - normal(a))) / 8;
    };
    eachTriangle(mesh, [&](auto& a, auto& b, auto& c) {
        float most = std::max({stray(a, b), stray(b, c), stray(c, a)}), size = area(a, b, c);
        if (most < 1e-4f) return;
        bends.push_back({most, size});
        all += size;
    });
    std::ranges::sort(bends, {}, &Bend::stray);
    float sum = 0;
    // Weighed by area: the stray that nine tenths of the curved surface don't exceed. With areas
    // of 6, 3 and 1 the second bend is the answer, so a few small sharp ones don't count.
    for (const Bend& bend : bends)
        if ((sum += bend.area) >= all * 0.9f) return bend.stray;
    return 0;
}

ModelMesh merged(const ModelMesh& mesh, int cells, bool withColors) {
    ModelMesh result;
    result.joints = mesh.joints;
    result.colors = mesh.colors;
    vec3 size = mesh.bounds.size();
    float width = std::max({size.x, size.y, size.z}) / float(cells);

    std::vector<Cluster> clusters;
    std::vector<uint16_t> clusterOf;
    std::unordered_map<uint64_t, uint32_t> known;
    for (const ModelVertex& v : mesh.vertices) {
        bool fixed = withColors && mesh.colors[v.color].fixed;
        ivec3 cell((v.position - mesh.bounds.min) / (fixed ? width * 0.3f : width));
        // Joint and colour take a byte each and the cell 16 bits per axis, so vertices of
        // different joints don't merge. Fixed colours use cells of 0.3 the width; the colour in
        // the key keeps their cell numbers apart from the coarse ones.
        uint64_t key = uint64_t(v.joint) << 56 | uint64_t(withColors ? v.color : 0) << 48 | uint64_t(cell.x) << 32 |
                       uint64_t(cell.y) << 16 | uint64_t(cell.z);
        auto [found, isNew] = known.try_emplace(key, uint32_t(clusters.size()));
        if (isNew) {
            clusters.emplace_back();
            // The first vertex lends gloss, colour and whatever else shape() doesn't average. Both
            // lists grow together, so one number serves for both.
            result.vertices.push_back(v);
        }
        clusterOf.push_back(uint16_t(found->second));
        clusters[found->second].add(v);
    }
    for (size_t i = 0; i < clusters.size(); i++) {
        clusters[i].shape(result.vertices[i]);
        result.bounds.add(result.vertices[i].position);
    }
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
        // Opaque triangles come first and keep their order, so the border is the count kept so
        // far: 240 opaque indices with 60 dropped give 180. The loop doesn't reach a border at the
        // very end, which is set after it.
        if (i == mesh.opaqueIndices) result.opaqueIndices = uint32_t(result.indices.size());
        uint16_t a = clusterOf[mesh.indices[i]], b = clusterOf[mesh.indices[i + 1]], c = clusterOf[mesh.indices[i + 2]];
        if (a != b && b != c && c != a) result.indices.insert(result.indices.end(), {a, b, c});
    }
    if (mesh.opaqueIndices >= mesh.indices.size()) result.opaqueIndices = uint32_t(result.indices.size());
    return result;
}
