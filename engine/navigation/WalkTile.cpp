/*
 * Turns the solids around one square of ground into the bytes that Detour loads, and checks such
 * bytes before they are used. bakeTile() gathers solids in Columns, makePolygons() leads them
 * through Recast's steps, and Detour packs the result. The sizes that WalkTiles gives, in whole
 * cells, must agree with the width of the columns, or neighbours wouldn't meet. isSoundTile()
 * reads the same layout list by list, then compares indices with the lengths of the lists they
 * point into.
 */
#include "engine/navigation/WalkTile.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include "engine/physics/SolidForms.h"

namespace {
constexpr float cell = 0.15f, cellHeight = 0.05f; // metres

template<auto free> struct Free {
    template<class T> void operator()(T* thing) const { free(thing); }
};
template<class T, auto free> using Owned = std::unique_ptr<T, Free<free>>;
using Heights = Owned<rcHeightfield, rcFreeHeightField>;

// Rounds up, but forgives a hundredth of a cell, so that a rounding error doesn't add one: 0.4 m
// is 2.67 cells and gives 3, while 0.45 m gives 3 and not 4.
int cells(float metres) { return int(std::ceil(metres / cell - 0.01f)); }
// Eroding by the radius also eats into the outer edge of the columns, so the border is wider than
// that: a radius of 0.4 m gives 3 + 3 = 6 cells, or 0.9 m.
int borderCells(const WalkShape& shape) { return cells(shape.radius) + 3; }
int tileCells(const WalkShape& shape) { return std::max(int(std::lround(shape.tile / cell)), 8); }

// The columns of a tile, with what each is filled with from where to where.
class Columns {
public:
    // The width is in cells and has to fit the room, as Recast doesn't compare the two.
    Columns(const Bounds& room, int width, float slope)
        : heights(rcAllocHeightfield()), flattest(std::cos(glm::radians(slope))) {
        rcCreateHeightfield(&context, *heights, width, width, &room.min.x, &room.max.x, cell, cellHeight);
    }
    void add(const SolidForm& form) { form.filled ? fill(form) : rasterise(form, *heights); }

    rcContext context{false};
    Heights heights;

private:
    void rasterise(const SolidForm& form, rcHeightfield& into) {
        for (size_t i = 0; i + 2 < form.corners.size(); i += 3) {
            const vec3 *a = &form.corners[i], *b = a + 1, *c = a + 2;
            // Depends on the order of the corners: a face that looks down has a negative y and
            // isn't walkable. At 55 degrees the normal's y must be above 0.574.
            const bool walkable = normalized(glm::cross(*b - *a, *c - *a)).y > flattest;
            rcRasterizeTriangle(&context, &a->x, &b->x, &c->x, walkable ? RC_WALKABLE_AREA : RC_NULL_AREA, into);
        }
    }
    // Between its faces a solid would look like a room to stand in.
    void fill(const SolidForm& form) {
        // The form is drawn into a heightfield of its own first. In the shared one its spans would
        // mix with those of other solids, and the gaps between them would be filled too.
        Bounds box;
        for (vec3 corner : form.corners) box.add(corner);
        const vec3 origin(heights->bmin[0], heights->bmin[1], heights->bmin[2]);
        const vec2 count(heights->width, heights->height);
        const vec3 low = (box.min - origin) / cell, high = (box.max - origin) / cell;
        // The limits differ on purpose, so that a box beside the tile leaves nothing: with 92
        // columns, one beyond the far side gives from 92 and to 91, one before the near side 0 and
        // -1.
        const ivec2 from(glm::clamp(glm::floor(vec2(low.x, low.z)), vec2(0), count));
        const ivec2 to(glm::clamp(glm::floor(vec2(high.x, high.z)), vec2(-1), count - 1.0f));
        if (to.x < from.x || to.y < from.y) return;

        const ivec2 size = to - from + 1;
        // Starts on a cell edge of the shared grid and at the same bottom, so that columns and
        // heights can be carried over without converting them.
        const vec3 begin = origin + vec3(from.x, 0, from.y) * cell;
        const vec3 end(begin.x + float(size.x) * cell, heights->bmax[1], begin.z + float(size.y) * cell);
        const Heights alone(rcAllocHeightfield());
        rcCreateHeightfield(&context, *alone, size.x, size.y, &begin.x, &end.x, cell, cellHeight);
        rasterise(form, *alone);
        for (int z = 0; z < size.y; z++)
            for (int x = 0; x < size.x; x++) {
                const rcSpan* lowest = alone->spans[z * size.x + x];
                if (!lowest) continue;
                // Spans are linked from the bottom up. The lowest start and the last end make a
                // single span: 0 to 1 and 40 to 41 become 0 to 41, with the area of the top face.
                const rcSpan* top = lowest;
                while (top->next) top = top->next;
                rcAddSpan(&context, *heights, from.x + x, from.y + z, lowest->smin, top->smax, top->area, 1);
            }
    }
    float flattest; // upward part of the steepest walkable normal
};

struct Polygons {
    Owned<rcPolyMesh, rcFreePolyMesh> mesh{rcAllocPolyMesh()};
    Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> detail{rcAllocPolyMeshDetail()};
};

bool makePolygons(Columns& columns, const WalkShape& shape, Polygons& out) {
    rcContext* context = &columns.context;
    const int height = int(std::ceil(shape.height / cellHeight - 0.01f)), step = int(shape.step / cellHeight + 0.01f);
    // Takes the mark off spans with too little room above them. It has to come before the compact
    // heightfield, which copies the marks.
    rcFilterWalkableLowHeightSpans(context, height, *columns.heights);
    const Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    const Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    // Erosion comes before the regions, so that the polygons say where the middle of the body may
    // be, not its edge. Regions need the distance field, and leave the border out.
    return rcBuildCompactHeightfield(context, height, step, *columns.heights, *open) &&
           rcErodeWalkableArea(context, cells(shape.radius), *open) && rcBuildDistanceField(context, *open) &&
           rcBuildRegions(context, *open, borderCells(shape), 16, 400) &&
           rcBuildContours(context, *open, 1, 0, *contours) &&
           rcBuildPolyMesh(context, *contours, DT_VERTS_PER_POLYGON, *out.mesh) && out.mesh->npolys &&
           rcBuildPolyMeshDetail(context, *out.mesh, *open, 0.45f, 0.2f, *out.detail);
}
} // namespace

// The count comes last, when the sizes are known to be within bounds. Tiles of 2 m become 1.95 m,
// so 10 km make 5,129 a side, whose square still fits an int. A height of 400 m is 8,000 cells,
// below the 8,191 that a Recast span can hold.
bool WalkTiles::possible() const {
    const vec3 room = area.size();
    return shape.tile >= 2 && shape.tile <= 100 && std::min({room.x, room.y, room.z}) > 0 && room.y <= 400 &&
           std::max(room.x, room.z) <= 10'000 && count().x * count().y <= 4000;
}

// May differ from shape.tile, as it is a whole number of cells: 2 m becomes 13 cells, or 1.95 m.
float WalkTiles::size() const { return float(tileCells(shape)) * cell; }

// A remainder of up to a hundredth of a tile gets no tile of its own: 24.05 m in tiles of 12 m
// make 2, not 3.
ivec2 WalkTiles::count() const {
    const vec3 room = area.size();
    return glm::max(ivec2(glm::ceil(vec2(room.x, room.z) / size() - 0.01f)), ivec2(1));
}

// Neighbouring rooms overlap by two borders, so both see the same solids along their common edge.
// The height is that of the whole area.
Bounds WalkTiles::room(ivec2 tile) const {
    const float border = float(borderCells(shape)) * cell;
    const vec3 corner = area.min + vec3(tile.x, 0, tile.y) * size();
    return {corner - vec3(border, 0, border), {corner.x + size() + border, area.max.y, corner.z + size() + border}};
}

// Gives no bytes when any step fails, just as where there is nothing to walk on.
std::string bakeTile(const WalkTiles& tiles, ivec2 tile) {
    const WalkShape& shape = tiles.shape;
    const Bounds room = tiles.room(tile);
    Columns columns(room, tileCells(shape) + 2 * borderCells(shape), shape.slope);
    for (const SolidForm& form : solidForms(room, shape.layer)) columns.add(form);
    Polygons polygons;
    if (!makePolygons(columns, shape, polygons)) return {};

    const rcPolyMesh& mesh = *polygons.mesh;
    const rcPolyMeshDetail& detail = *polygons.detail;
    std::fill_n(mesh.flags, mesh.npolys, 1); // without any, Detour passes them by
    // What isn't set stays zero: layer 0 and no off-mesh connections, which is what isSoundTile()
    // asks for.
    dtNavMeshCreateParams p{};
    p.verts = mesh.verts, p.vertCount = mesh.nverts;
    p.polys = mesh.polys, p.polyCount = mesh.npolys, p.nvp = mesh.nvp;
    p.polyFlags = mesh.flags, p.polyAreas = mesh.areas;
    p.detailMeshes = detail.meshes;
    p.detailVerts = detail.verts, p.detailVertsCount = detail.nverts;
    p.detailTris = detail.tris, p.detailTriCount = detail.ntris;
    p.tileX = tile.x, p.tileY = tile.y;
    // Recast has already taken the border off these bounds, so they are those of the tile alone.
    std::copy_n(mesh.bmin, 3, p.bmin);
    std::copy_n(mesh.bmax, 3, p.bmax);
    p.walkableHeight = shape.height, p.walkableRadius = shape.radius, p.walkableClimb = shape.step;
    p.cs = cell, p.ch = cellHeight;
    p.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&p, &data, &size)) return {};
    // Detour allocated the bytes, so dtFree has to release them, which happens after they are
    // copied into the string.
    const Owned<unsigned char, dtFree> owned(data);
    return {reinterpret_cast<const char*>(data), size_t(size)};
}

// ---- checking bytes ----

namespace {
// Hands out the lists of a tile, one behind the other, as long as there are bytes.
class Lists {
public:
    explicit Lists(std::string_view bytes) : bytes(bytes) {}
    // Each list takes up a multiple of four bytes, as Detour lays them out. Once one doesn't fit,
    // whole() stays false, so callers may go on reading and ask at the end.
    template<class T> std::span<const T> next(int64_t count) {
        const size_t size = (size_t(count) * sizeof(T) + 3) / 4 * 4;
        if (count < 0 || size > bytes.size()) return good = false, std::span<const T>();
        const std::span<const T> list(reinterpret_cast<const T*>(bytes.data()), size_t(count));
        bytes.remove_prefix(size);
        return list;
    }
    bool whole() const { return good && bytes.empty(); }

private:
    std::string_view bytes;
    bool good = true;
};
// NaN and infinity fail the comparison as well.
bool finite(std::span<const float> numbers) {
    return std::ranges::all_of(numbers, [](float n) { return std::abs(n) < 1e6f; });
}
bool finite(std::span<const vec3> points) {
    return std::ranges::all_of(points, [](vec3 p) { return finite({&p.x, 3}); });
}
} // namespace

bool isSoundTile(std::string_view bytes, const WalkTiles& tiles) {
    Lists lists(bytes);
    const auto heads = lists.next<dtMeshHeader>(1);
    if (heads.empty()) return false;
    const dtMeshHeader& head = heads[0];
    const ivec2 count = tiles.count();
    if (head.magic != DT_NAVMESH_MAGIC || head.version != DT_NAVMESH_VERSION || head.layer || head.x < 0 ||
        head.y < 0 || head.x >= count.x || head.y >= count.y || head.polyCount < 1 || head.offMeshConCount ||
        head.offMeshBase != head.polyCount || head.detailMeshCount != head.polyCount)
        return false;
    const auto corners = lists.next<vec3>(head.vertCount);
    const auto polys = lists.next<dtPoly>(head.polyCount);
    // Only passed over: Detour builds the links itself when it adds the tile.
    lists.next<dtLink>(head.maxLinkCount);
    const auto details = lists.next<dtPolyDetail>(head.detailMeshCount);
    const auto detailCorners = lists.next<vec3>(head.detailVertCount);
    const auto triangles = lists.next<std::array<uint8_t, 4>>(head.detailTriCount);
    const auto boxes = lists.next<dtBVNode>(head.bvNodeCount);
    if (!lists.whole() || !finite(corners) || !finite(detailCorners) || !finite(head.bmin) || !finite(head.bmax) ||
        !finite(std::array{head.walkableHeight, head.walkableRadius, head.walkableClimb, head.bvQuantFactor}))
        return false;

    for (size_t i = 0; i < polys.size(); i++) {
        const dtPoly& poly = polys[i];
        const dtPolyDetail& detail = details[i];
        // Added in 64 bits, as a base near the end of 32 bits would wrap round to a small number
        // and pass.
        if (poly.vertCount < 3 || poly.vertCount > DT_VERTS_PER_POLYGON || poly.getType() != DT_POLYTYPE_GROUND ||
            uint64_t(detail.vertBase) + detail.vertCount > uint64_t(head.detailVertCount) ||
            uint64_t(detail.triBase) + detail.triCount > triangles.size())
            return false;
        // A neighbour of 0 means none and n means polygon n - 1, hence polyCount itself is
        // allowed. Edges with DT_EXT_LINK lead to another tile and hold no index.
        for (int j = 0; j < poly.vertCount; j++)
            if (poly.verts[j] >= head.vertCount || (!(poly.neis[j] & DT_EXT_LINK) && poly.neis[j] > head.polyCount))
                return false;
        // Indices count the polygon's own corners first, then the detail's: with 4 and 2 of them,
        // 0 to 5 are valid. The fourth byte is no index.
        for (const auto& triangle : triangles.subspan(detail.triBase, detail.triCount))
            if (std::max({triangle[0], triangle[1], triangle[2]}) >= poly.vertCount + detail.vertCount) return false;
    }
    // Leaves name a polygon, others how far it is to the next branch.
    return std::ranges::all_of(
        boxes, [&](const dtBVNode& box) { return box.i < head.polyCount && box.i >= -head.bvNodeCount; });
}
