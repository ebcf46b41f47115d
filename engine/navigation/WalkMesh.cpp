/*
 * Makes, saves and searches the mesh that characters walk on, by way of Detour. begin() lays out
 * the tiles, bakeNext() makes one at a time, and after the last one connect() prepares the search
 * and numbers the connected islands; load() ends in the same step. Until then `left` isn't zero
 * and searches find nothing.
 */
#include "engine/navigation/WalkMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/base/Bytes.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/navigation/WalkTile.h"
#include "engine/physics/SolidForms.h"

namespace {
struct Head {
    std::array<char, 8> kind{'W', 'A', 'L', 'K', 'M', 'E', 'S', '1'}; // the last one grows when meshes are made anew
    WalkTiles tiles;
    uint32_t count = 0; // of tiles with ground
};
constexpr float reach = 2; // metres from the ends of a way to the mesh
} // namespace

// The query keeps a pointer to the mesh beside it, so a Net must not move. It lives on the heap,
// and moving a WalkMesh only hands over the pointer.
struct WalkMesh::Net {
    WalkTiles tiles;
    dtNavMesh mesh;
    dtNavMeshQuery query;
    dtQueryFilter filter;
    int left;                   // tiles that bakeNext() has still to make
    std::vector<int> firstPoly; // of each of Detour's tiles, in `island`
    std::vector<int> island;    // polygons with the same number are connected

    explicit Net(const WalkTiles& tiles) : tiles(tiles) {
        const ivec2 count = tiles.count();
        left = count.x * count.y;
        dtNavMeshParams p{};
        std::copy_n(&tiles.area.min.x, 3, p.orig);
        p.tileWidth = p.tileHeight = tiles.size();
        p.maxTiles = left;
        // Detour packs tile, polygon and a salt of at least 10 bits into a reference of 32, which
        // leaves 22 for the first two. With 25 tiles, 5 bits go to the tile and 17 to the polygon:
        // at most 131072 in each tile.
        p.maxPolys = 1 << (22 - std::bit_width(unsigned(p.maxTiles)));
        mesh.init(&p);
    }
    bool add(std::string_view bytes) {
        auto* data = static_cast<unsigned char*>(dtAlloc(bytes.size(), DT_ALLOC_PERM));
        std::memcpy(data, bytes.data(), bytes.size());
        // From here on Detour owns the data and frees it with dtFree, which is why it came from
        // dtAlloc. When it refuses the tile, the data is still ours to free.
        if (dtStatusSucceed(mesh.addTile(data, int(bytes.size()), DT_TILE_FREE_DATA, 0, nullptr))) return true;
        dtFree(data);
        return false;
    }
    void bake(ivec2 tile) {
        // Empty bytes mean a tile without ground; its slot stays free and eachTile() passes over
        // it.
        if (const std::string bytes = bakeTile(tiles, tile); !bytes.empty()) add(bytes);
    }
    template<class Call> void eachTile(Call&& call) const {
        for (int i = 0; i < mesh.getMaxTiles(); i++)
            if (const dtMeshTile* tile = mesh.getTile(i); tile->header) call(i, *tile);
    }

    // After the tiles have changed.
    void connect();
    // If the first tile has 10 polygons, polygon 3 of the second is at 13. Valid only after
    // connect() has filled both lists.
    int& islandOf(dtPolyRef poly) {
        return island[size_t(firstPoly[mesh.decodePolyIdTile(poly)]) + mesh.decodePolyIdPoly(poly)];
    }
    dtPolyRef nearest(vec3 point, float max, vec3& found) const {
        dtPolyRef poly = 0;
        const vec3 room(max);
        query.findNearestPoly(&point.x, &room.x, &filter, &poly, &found.x);
        // Detour searches a box, whose corners are farther away than max: with max 2, a point 1.9
        // off in both x and z lies inside, yet is 2.7 away.
        return poly && glm::distance(point, found) <= max ? poly : 0;
    }
    int sizeOf(int island) const { return int(std::ranges::count(this->island, island)); }
    // On ground from which one gets to another polygon.
    dtPolyRef nearestWithWayTo(dtPolyRef goal, vec3 point, float max, vec3& found) {
        std::array<dtPolyRef, 128> polys;
        int count = 0;
        // Up and down only by a step, so that he isn't put on another floor.
        const vec3 room(max, tiles.shape.step, max);
        query.queryPolygons(&point.x, &room.x, &filter, polys.data(), &count, int(polys.size()));
        dtPolyRef best = 0;
        for (const dtPolyRef poly : std::span(polys).first(size_t(count))) {
            vec3 place;
            if (islandOf(poly) != islandOf(goal)) continue;
            query.closestPointOnPoly(poly, &point.x, &place.x, nullptr);
            // max shrinks with each hit, so the nearest one remains. `found` is left alone when
            // there is none, and path() relies on that.
            if (const float away = glm::distance(point, place); away < max) max = away, best = poly, found = place;
        }
        return best;
    }
};

void WalkMesh::Net::connect() {
    firstPoly.assign(size_t(mesh.getMaxTiles()), 0);
    int polys = 0;
    eachTile([&](int i, const dtMeshTile& tile) {
        firstPoly[size_t(i)] = polys;
        polys += tile.header->polyCount;
    });
    query.init(&mesh, std::clamp(polys, 64, 0xffff)); // no search needs more nodes than there are polygons
    // -1 is for polygons not reached yet.
    island.assign(size_t(polys), -1);
    int islands = 0;
    std::vector<dtPolyRef> open;
    // A flood fill: each polygon without a number starts a new island and passes its number on
    // along the links, also into neighbouring tiles. Polygons are numbered when they are put on
    // the list, not when taken off, so none gets there twice.
    eachTile([&](int, const dtMeshTile& tile) {
        for (int i = 0; i < tile.header->polyCount; i++) {
            open = {mesh.getPolyRefBase(&tile) | dtPolyRef(i)};
            if (islandOf(open[0]) >= 0) continue;
            islandOf(open[0]) = islands;
            while (!open.empty()) {
                const dtMeshTile* at;
                const dtPoly* poly;
                mesh.getTileAndPolyByRefUnsafe(open.back(), &at, &poly);
                open.pop_back();
                for (unsigned link = poly->firstLink; link != DT_NULL_LINK; link = at->links[link].next)
                    if (int& next = islandOf(at->links[link].ref); next < 0)
                        next = islands, open.push_back(at->links[link].ref);
            }
            islands++;
        }
    });
}

// These stand here because Net is complete only in this file.
WalkMesh::WalkMesh() = default;
WalkMesh::~WalkMesh() = default;
WalkMesh::WalkMesh(WalkMesh&&) noexcept = default;
WalkMesh& WalkMesh::operator=(WalkMesh&&) noexcept = default;

WalkMesh WalkMesh::begin(const Bounds& area, const WalkShape& shape) {
    WalkMesh begun;
    const WalkTiles tiles{area, shape};
    // The result has no net; the other methods take that as an empty mesh.
    if (!tiles.possible()) return logError("a walk mesh is too large, or has no size"), std::move(begun);
    begun.net = std::make_unique<Net>(tiles);
    return begun;
}

bool WalkMesh::bakeNext() {
    if (!net || !net->left) return false;
    const int row = net->tiles.count().x;
    net->left--;
    // Counts down from the last tile to the first: with 5 by 5 tiles, left becomes 24 and gives
    // (4, 4), and 0 at last gives (0, 0).
    net->bake({net->left % row, net->left / row});
    if (!net->left) net->connect();
    return net->left;
}

WalkMesh WalkMesh::bake(const Bounds& area, const WalkShape& shape) {
    WalkMesh made = begin(area, shape);
    while (made.bakeNext()) {
    }
    return made;
}

uint64_t WalkMesh::sourceOf(const Bounds& area, const WalkShape& shape) {
    uint64_t source = hashOf(bytesOf(WalkTiles{area, shape}));
    for (const SolidForm& form : solidForms(area, shape.layer)) {
        const std::string_view corners(reinterpret_cast<const char*>(form.corners.data()),
                                       form.corners.size() * sizeof(vec3));
        // In a sum two equal forms count twice, where an exclusive or would cancel them.
        source += hashOf(corners); // they come in any order
    }
    return source;
}

std::string WalkMesh::save() const {
    if (!net) return {};
    Head head{.tiles = net->tiles};
    // Counted in a pass of its own, since the head is written before the tiles.
    net->eachTile([&](int, const dtMeshTile&) { head.count++; });
    ByteWriter writer;
    writer.value(head);
    net->eachTile([&](int, const dtMeshTile& tile) {
        writer.text({reinterpret_cast<const char*>(tile.data), size_t(tile.dataSize)});
    });
    // Covers all bytes before it; load() checks it before it reads anything else.
    writer.value(hashOf(writer.bytes));
    return writer.bytes;
}

bool WalkMesh::load(std::string_view bytes, WalkMesh& out) {
    uint64_t hash = 0;
    if (bytes.size() < sizeof hash) return false;
    const std::string_view all = bytes.substr(0, bytes.size() - sizeof hash);
    ByteReader{bytes.substr(all.size())}.value(hash);
    if (hashOf(all) != hash) return false;

    ByteReader reader{all};
    Head head;
    reader.value(head);
    if (!reader.good || head.kind != Head().kind || !head.tiles.possible()) return false;
    auto net = std::make_unique<Net>(head.tiles);
    for (uint32_t i = 0; i < head.count; i++) {
        std::string tile; // aligned
        reader.text(tile);
        if (!reader.good || !isSoundTile(tile, head.tiles) || !net->add(tile)) return false;
    }
    if (!reader.left.empty()) return false;
    // Tiles without ground aren't in the file, so without this bakeNext() would go on to bake and
    // searches would stay shut.
    net->left = 0;
    net->connect();
    // `out` is touched only now, so a refused file leaves it as it was.
    out.net = std::move(net);
    return true;
}

std::optional<vec3> WalkMesh::nearestWalkable(vec3 point, float max) const {
    vec3 found;
    if (!net || net->left || !net->nearest(point, max, found)) return {};
    return found;
}

std::vector<vec3> WalkMesh::path(vec3 from, vec3 to, bool endsNear) const {
    if (!net || net->left) return {};
    vec3 start, end;
    dtPolyRef first = net->nearest(from, reach, start);
    const dtPolyRef last = net->nearest(to, reach, end);
    if (!first || !last) return {};
    const int here = net->islandOf(first), there = net->islandOf(last);
    // Spares a search that would go through the whole island and fail.
    if (here != there && !endsNear) return {};
    // Players squeeze in where nobody else would go, such as behind a stall.
    if (here != there && net->sizeOf(here) < net->sizeOf(there)) {
        constexpr float squeezed = 3.3f; // metres
        // On success `start` has moved there too. Otherwise the way stays on his own island and
        // ends as near as it gets.
        if (const dtPolyRef out = net->nearestWithWayTo(last, from, squeezed, start)) first = out;
    }
    // A way enters no polygon twice, so this is room enough.
    std::vector<dtPolyRef> polys(net->island.size());
    int count = 0;
    net->query.findPath(first, last, &start.x, &end.x, &net->filter, polys.data(), &count, int(polys.size()));
    // Detour also returns ways that stop short of the goal; they count only with endsNear.
    if (!count || (!endsNear && polys[size_t(count) - 1] != last)) return {};
    std::vector<vec3> corners(size_t(count) + 2);
    // `count` goes in as the number of polygons and comes out as that of corners.
    net->query.findStraightPath(&start.x, &end.x, polys.data(), count, &corners[0].x, nullptr, nullptr, &count,
                                int(corners.size()));
    corners.resize(size_t(count));
    constexpr float near = 3; // metres: a stall's width
    // A way that stops short is of use only if it ends close to the goal.
    if (glm::distance(corners.back(), end) > near) return {};
    return corners;
}
