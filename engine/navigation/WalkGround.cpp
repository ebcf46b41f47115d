/*
 * Keeps a list of the grounds that are switched on, gives each its mesh and answers questions
 * about ways from the nearest one. Switching on either bakes the whole mesh, or takes it from the
 * cache, or begins one that onFrame() completes tile by tile. turns() searches at once,
 * requestPath() a frame later.
 */
#include "engine/navigation/WalkGround.h"

#include "engine/base/Bytes.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

DESCRIBE(WalkGround) {
    FIELDS(_size, _radius, _height, _step, _slope, _tile, _whilePlaying)
    d.order(900); // everything else stands by then
}

static std::vector<Ref<WalkGround>>& grounds() {
    static std::vector<Ref<WalkGround>> grounds;
    return grounds;
}

// The distance to a box is that to the place clamped into it, so it is 0 inside. If boxes overlap,
// the one switched on first wins. Null when there is no ground.
Ref<WalkGround> WalkGround::around(vec3 place) {
    const auto away = [&](const Ref<WalkGround>& ground) {
        const Bounds area = ground->area();
        return glm::distance(place, glm::clamp(place, area.min, area.max));
    };
    const auto nearest = std::ranges::min_element(grounds(), {}, away);
    return nearest == grounds().end() ? Ref<WalkGround>() : *nearest;
}

static float away(vec3 a, vec3 b) { return glm::length((a - b) * vec3(1, 0, 1)); }

std::vector<vec3> WalkGround::turns(vec3 from, vec3 to, bool goesRound) {
    const Ref<WalkGround> ground = around(from);
    to.y = std::min(to.y, from.y); // what leads him may hang over heads
    std::vector<vec3> way = ground ? ground->mesh().path(from, to, true) : std::vector<vec3>();
    constexpr float there = 0.5f; // metres
    // The first corner is where he stands. It stays if the mesh begins farther off, as he has to
    // get there first.
    if (!way.empty() && away(from, way[0]) < there) way.erase(way.begin());
    // Only the end is left, so the way is straight.
    if (way.size() < 2) return {};
    constexpr float corner = 1.5f; // times as far away as the thing's nearest side
    // The way ends beside the thing when it can't reach it. If that is 2 m from `to`, the last
    // turns within 3 m only lead round it and are dropped for those who run straight at it.
    const float side = away(way.back(), to);
    way.pop_back();
    while (!goesRound && !way.empty() && away(way.back(), to) < corner * side) way.pop_back();
    return way;
}

vec3 WalkGround::next(const std::vector<vec3>& turns, vec3 here, vec3 end) {
    constexpr float passed = 0.5f; // metres
    const auto isAhead = [&](vec3 turn) { return away(turn, here) > passed; };
    const auto next = std::ranges::find_if(turns, isAhead);
    return next == turns.end() ? end : *next;
}

void WalkGround::onEnable() {
    grounds().push_back(this);
    if (!_whilePlaying) return bake();
    _mesh = std::make_shared<WalkMesh>(WalkMesh::begin(area(), shape()));
}

// Returns at once when no tiles are left, so it costs a finished mesh nothing.
void WalkGround::onFrame() { _mesh->bakeNext(); }

void WalkGround::onDisable() { std::erase(grounds(), Ref<WalkGround>(this)); }

Bounds WalkGround::area() const {
    const vec3 middle = object().position();
    return {middle - _size * 0.5f, middle + _size * 0.5f};
}

WalkShape WalkGround::shape() const { return {_radius, _height, _step, _slope, object().layer(), _tile}; }

std::string WalkGround::fileName() const {
    std::string name = Scenes::active().name + label() + ".walk";
    // The cast matters: isalnum() is undefined for negative characters.
    std::ranges::replace_if(name, [](unsigned char c) { return !std::isalnum(c) && c != '.'; }, '-');
    return name;
}

void WalkGround::bake() {
    const Bounds area = this->area();
    const WalkShape shape = this->shape();
    const uint64_t source = WalkMesh::sourceOf(area, shape);
    const std::string_view mark = bytesOf(source);

    Files cache(Application::cacheFolder() + "/ways");
    const std::string file = fileName();
    // A file with another mark, or one that load() refuses, is baked anew and replaced.
    if (const auto known = cache.read(file))
        if (std::string_view bytes = *known; bytes.starts_with(mark) && load(bytes.substr(mark.size()))) return;
    _mesh = std::make_shared<WalkMesh>(WalkMesh::bake(area, shape));
    cache.replace(file, std::string(mark) + _mesh->save());
}

bool WalkGround::load(std::string_view bytes) {
    auto loaded = std::make_shared<WalkMesh>();
    if (!WalkMesh::load(bytes, *loaded)) return false;
    _mesh = loaded;
    return true;
}

Task<WalkPath> requestPath(vec3 from, vec3 to) {
    const Ref<WalkGround> ground = WalkGround::around(from);
    // Held across the wait, so the mesh outlives a ground that is removed or baked again
    // meanwhile.
    const std::shared_ptr<const WalkMesh> mesh = ground ? ground->_mesh : nullptr;
    co_await nextFrame();
    WalkPath path;
    if (mesh) path.corners = mesh->path(from, to);
    path.failed = path.corners.empty();
    co_return path;
}
