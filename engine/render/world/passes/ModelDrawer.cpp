#include "engine/render/world/passes/ModelDrawer.h"

#include <bit>

#include "engine/base/Clock.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/world/passes/ModelShader.h"
#include "engine/render/world/passes/SightLine.h"

namespace {
constexpr float coarseBelow = 150, farBelow = 72, nothingBelow = 4; // pixels along the longest side
constexpr float mostStray = 3;                                      // pixels by which an outline may stray ...
constexpr float unseenStray = 1.3f;                                 // ... in what is larger than that ...
constexpr float mostShadowStray = 7;                                // ... and texels of the shadow map
constexpr int mostFarShadows = 10'000;                              // triangles in one picture
constexpr int drawCost = 1300;                                      // triangles that are worth a draw less
// Bits of Record::where; travelling and wind follow.
constexpr uint32_t paletteRow = 0x7fff, sunken = 0x8000, posed = 0x10000;
constexpr float step = 1.12f, widestLimits = 2.2f;

float largestScale(const mat4& m) {
    return std::max({glm::length(vec3(m[0])), glm::length(vec3(m[1])), glm::length(vec3(m[2]))});
}

// Whether a thing, or anything in its shadow, can be in the picture.
bool seesShadow(const View& eye, vec3 thing, float radius, vec3 fall) {
    if (eye.orthographicSize > 0) return true;
    const quat toEye = glm::conjugate(eye.rotation);
    const vec3 from = toEye * (thing - eye.position), way = toEye * fall;
    const float up = eye.heightAt(1) / 2, side = up * eye.aspect();
    float enters = 0, leaves = INFINITY; // metres along its way
    for (vec3 inwards : {vec3(1, 0, side), {-1, 0, side}, {0, 1, up}, {0, -1, up}}) {
        const float inside = glm::dot(from, inwards) + radius * glm::length(inwards), gains = glm::dot(way, inwards);
        if (inside < 0 && gains <= 0) return false;
        if (inside < 0)
            enters = std::max(enters, -inside / gains);
        else if (gains < 0)
            leaves = std::min(leaves, -inside / gains);
    }
    return enters <= leaves;
}

// What is left of the shadow of something right beside the eye: outside the picture, nobody would know whose it is.
float shadowLeft(const View& eye, vec3 thing, float radius) {
    constexpr float giant = 4, near = 10, far = 14; // metres: its radius; from the eye
    const vec3 from = glm::conjugate(eye.rotation) * (thing - eye.position);
    const float away = glm::length(from);
    if (eye.orthographicSize > 0 || radius > giant || away > far) return 1;
    const float up = eye.heightAt(1) / 2, side = up * eye.aspect();
    const float outside = std::max((std::abs(from.x) - side * from.z) / std::hypot(1.f, side),
                                   (std::abs(from.y) - up * from.z) / std::hypot(1.f, up));
    return clamp01(std::max(1.1f - 2.6f * outside / radius, (away - near) / (far - near)));
}
} // namespace

void ModelDrawer::applyLook(Item& item, const ModelLook& look) {
    Record& r = item.record;
    std::ranges::copy(look.palettes, item.palettes);
    r.where = (r.where & posed) | uint32_t(look.palettes[0]) | (look.sunken ? sunken : 0) |
              uint32_t(clamp01(look.travels) * 255 + 0.5f) << 17 | uint32_t(clamp01(look.wind) * 127 + 0.5f) << 25;
    r.hue = look.hue;
    r.glow = look.glow;
    r.opacity = look.opacity;
    r.fog = look.fog;
    r.tint = packed(look.tint);
    r.light = packed(look.light);
    item.layer = look.shown && look.opacity > 0 ? 1u << look.layer : 0;
    item.travels = clamp01(look.travels);
    item.heroPart = look.heroPart;
    item.givesWay = look.givesWay && look.heroPart == HeroPart::None;
    item.castsShadow = look.castsShadow && look.travels <= 0 && look.opacity >= 1;
}

void ModelDrawer::reserve(Item& item, JointTexture::Kind kind, int slots) {
    if (item.slots == slots && item.kind == kind) return;
    if (item.slots) joints.release(int(item.record.joint), item.slots, item.kind);
    item.kind = kind;
    item.slots = slots;
    item.record.joint = uint32_t(joints.allocate(slots, kind));
}

void ModelDrawer::place(Item& item, const mat4& place, std::span<const mat4> pose) {
    int first = int(item.record.joint);
    if (pose.empty()) {
        joints.write(first, place);
        item.record.where &= ~posed;
    } else {
        for (int i = 0; i < item.slots; i++) joints.write(first + i, place * pose[size_t(i)]);
        item.record.where |= posed;
    }
    const Bounds& bounds = item.mesh->bounds;
    item.place = place;
    item.center = vec3(place * vec4(bounds.center(), 1));
    item.scale = largestScale(place);
    item.radius = glm::length(bounds.size()) * 0.5f * item.scale;
    if (!pose.empty()) item.radius *= 1.3f; // limbs reach out
}

ModelDrawer::Item ModelDrawer::makeItem(Mesh mesh, const ModelLook& look, const mat4& where, JointTexture::Kind kind) {
    Item item{.mesh = std::move(mesh), .record = {}, .kind = kind, .slots = 0};
    reserve(item, kind, 1);
    applyLook(item, look);
    place(item, where, {});
    return item;
}

int ModelDrawer::add(Mesh mesh, const ModelLook& look, const mat4& place) {
    Item item = makeItem(std::move(mesh), look, place, JointTexture::Still);
    if (freeItems.empty()) {
        items.push_back(std::move(item));
        return int(items.size() - 1);
    }
    int id = freeItems.back();
    freeItems.pop_back();
    items[size_t(id)] = std::move(item);
    return id;
}

void ModelDrawer::remove(int id) {
    Item& item = items[size_t(id)];
    joints.release(int(item.record.joint), item.slots, item.kind);
    item = {};
    freeItems.push_back(id);
}

void ModelDrawer::setLook(int id, const ModelLook& look) { applyLook(items[size_t(id)], look); }

void ModelDrawer::move(int id, const mat4& where) {
    Item& item = items[size_t(id)];
    reserve(item, JointTexture::Moving, 1);
    place(item, where, {});
}

void ModelDrawer::pose(int id, const mat4& where, std::span<const mat4> pose) {
    Item& item = items[size_t(id)];
    if (int(pose.size()) < item.mesh->joints) return move(id, where);
    reserve(item, JointTexture::Moving, item.mesh->joints);
    place(item, where, pose);
}

void ModelDrawer::addOnce(const Mesh& mesh, const ModelLook& look, const mat4& where) {
    if (mesh) passing.push_back(makeItem(mesh, look, where, JointTexture::Once));
}

void ModelDrawer::endFrame() {
    passing.clear();
    joints.endFrame();
}

void ModelDrawer::upload() {
    if (!opaqueShader) prepareShaders();
    joints.upload();
}

void ModelDrawer::prepareShaders() {
    opaqueShader = makeModelShader("model");
    openedShader = makeModelShader("opened", "OPENED");
    glassShader = makeModelShader("glass", "GLASS");
    shadowShader = makeModelShadowShader();
    fadingShadowShader = makeFadingShadowShader();
    opaqueShader.begin();
    instances = Buffer(Buffer::Vertices);
}

template<class Action> void ModelDrawer::each(uint32_t layers, Action&& action) {
    for (Item& item : items)
        if (item.layer & layers) action(item);
    for (Item& item : passing)
        if (item.layer & layers) action(item);
}

bool ModelDrawer::isSeen(const Item& item, const View& view, const Frustum& frustum) const {
    const vec3 place = item.seenFrom(view);
    // What sticks in the plane or leans out of it stays whole.
    const float before = glm::dot(place, vec3(front)) - front.w;
    if (item.givesWay && before > glm::clamp(item.radius * 0.3f, 0.25f, 1.f)) return false;
    constexpr float alone = 3; // metres: whoever keeps a stall there would stand before the earth without it
    const bool isPerson = bool(item.record.where & posed) && item.heroPart == HeroPart::None;
    if (isPerson && before > alone) return false;
    return frustum.sees(place, item.radius) && view.pixelsOf(item.mesh->longest * item.scale, place) >= nothingBelow;
}

// The farthest level whose outline nobody can tell from a round one. An item stays with its last one for a while, or
// it would flicker between two.
RenderMesh::LevelName ModelDrawer::levelFor(const Item& item, float limits) {
    using enum RenderMesh::LevelName;
    for (auto [level, below] : {std::pair(Far, farBelow), {Coarse, coarseBelow}}) {
        if (!item.mesh->has(level)) continue;
        float limit = limits * (item.level >= level ? step : 1 / step);
        const bool isSmall = item.mesh->longest * item.metre < below * limit;
        if (item.mesh->level(level).stray() * item.metre <= (isSmall ? mostStray : unseenStray) * limit) return level;
    }
    return Fine;
}

void ModelDrawer::count(const Item& item, RenderMesh::LevelName level) {
    const size_t number = size_t(item.mesh->number);
    if (number >= levelCounts.size()) levelCounts.resize(number + 1);
    levelCounts[number][level]++;
}

void ModelDrawer::keepToBudget(std::span<Item* const> seen) {
    static std::vector<RenderMesh::LevelName> levels;
    auto triangles = [&](float limits) {
        levels.clear();
        levelCounts.clear();
        for (const Item* item : seen) count(*item, levels.emplace_back(levelFor(*item, limits)));
        int sum = 0;
        for (size_t i = 0; i < seen.size(); i++)
            sum += seen[i]->mesh->level(drawnLevelOf(*seen[i], levels[i])).triangles();
        return sum;
    };
    if (limits > 1 && triangles(limits / step) < budget * 0.95f) limits = std::max(limits / step, 1.0f);
    while (limits < widestLimits && triangles(limits) > budget) limits = std::min(limits * step, widestLimits);
    budget = 0;
}

void ModelDrawer::collect(const Item& item, RenderMesh::LevelName name, float left) {
    size_t index = size_t(item.mesh->number) * RenderMesh::levelCount + name;
    if (index >= batches.size()) batches.resize(index + RenderMesh::levelCount);
    Batch& batch = batches[index];
    if (batch.records.empty()) {
        filled.push_back(index);
        batch.level = &item.mesh->uploaded(name);
    }
    batch.records.push_back(recordFor(item, *batch.level, left));
}

void ModelDrawer::drawBatches(const Shader& shader) {
    if (filled.empty()) return;
    shader.use();
    records.clear();
    for (size_t index : filled)
        records.insert(records.end(), batches[index].records.begin(), batches[index].records.end());
    instances.upload(records.data(), records.size() * sizeof(Record));
    joints.bind(1);
    palettes.bind(2);
    size_t first = 0;
    for (size_t index : filled) {
        Batch& batch = batches[index];
        pointAt(*batch.level, first);
        shader.set("stray", batch.level->stray());
        drawIndexed(batch.level->opaque, 0, int(batch.records.size()));
        first += batch.records.size();
        batch.records.clear();
    }
    filled.clear();
}

void ModelDrawer::pointAt(const RenderMesh::Level& level, size_t record) {
    using enum VertexArray::Type;
    level.array.bind();
    level.array.attributes(instances, sizeof(Record),
                           {{.location = 6, .count = 2, .type = Int, .whole = true},
                            {.location = 7, .count = 4, .offset = 8},
                            {.location = 8, .count = 4, .type = Byte, .offset = 24},
                            {.location = 9, .count = 4, .type = Byte, .offset = 28}},
                           true, record * sizeof(Record));
}

RenderMesh::LevelName ModelDrawer::shadowLevelFor(const Item& item, const View& light) const {
    const float metre = light.pixelsOf(item.scale, item.center);
    const float unseen = std::max(mostShadowStray * limits / metre, item.mesh->level(RenderMesh::Fine).stray());
    for (auto level : {RenderMesh::Shade, RenderMesh::Far, RenderMesh::Coarse})
        if (item.mesh->has(level) && item.mesh->level(level).stray() <= unseen) return level;
    return RenderMesh::Fine;
}

size_t ModelDrawer::drawFarShadows(const View& light, uint32_t layers, size_t from) {
    constexpr float giant = 2.5f; // metres from the middle
    const Frustum lit(light);
    int triangles = 0;
    size_t next = from;
    for (; next < items.size() && triangles < mostFarShadows; next++) {
        const Item& item = items[next];
        if (!(item.layer & layers) || !item.castsShadow || item.radius < giant || leftOf(item) <= 0) continue;
        if (!lit.sees(item.center, item.radius)) continue;
        const RenderMesh::LevelName level = shadowLevelFor(item, light);
        triangles += item.mesh->level(level).triangles();
        collect(item, level);
    }
    drawBatches(shadowShader);
    return next < items.size() ? next : 0;
}

void ModelDrawer::drawShadows(const View& light, const View& eye, uint32_t layers) {
    const Frustum lit(light);
    const vec3 fall = light.rotation * axisForward;
    fadingShadows.clear();
    each(layers, [&](const Item& item) {
        if (!item.castsShadow || item.mesh->bounds.empty() || !lit.sees(item.center, item.radius)) return;
        // What gives way takes its shadow along, or one would ask whose that is.
        const bool isHis = item.heroPart != HeroPart::None;
        const float left = leftOf(item) * (isHis ? 1 : shadowLeft(eye, item.center, item.radius));
        if (left <= 0 || !seesShadow(eye, item.center, item.radius, fall)) return;
        if (eye.pixelsOf(item.mesh->longest * item.scale, item.center) < nothingBelow * 2) return;
        if (left == 1) return collect(item, shadowLevelFor(item, light));
        fadingShadows.emplace_back(&item, left);
    });
    drawBatches(shadowShader);
    for (const auto& [item, left] : fadingShadows) collect(*item, shadowLevelFor(*item, light), left);
    drawBatches(fadingShadowShader);
}

void ModelDrawer::look(const View& view, uint32_t layers) {
    Frustum frustum(view);
    seen.clear();
    each(layers, [&](Item& item) {
        if (item.record.opacity < 1 || !isSeen(item, view, frustum)) return;
        item.metre = view.pixelsOf(item.scale, item.seenFrom(view));
        seen.push_back(&item);
    });
    giveWay(view);
}

void ModelDrawer::drawOpaque() {
    if (budget > 0) keepToBudget(seen);
    levelCounts.clear();
    for (Item* item : seen) count(*item, item->level = levelFor(*item, limits));
    std::vector<Item*> painted;
    opened.clear();
    for (Item* item : seen) {
        if (item->left < 1) continue;
        if (heroGrey >= 0 && item->heroPart == paintedPart)
            painted.push_back(item);
        else if (heroGrey >= 0 && item->heroPart == HeroPart::Thing)
            continue;
        else if (item->opens)
            opened.push_back(item);
        else
            collect(*item, drawnLevelOf(*item));
    }
    drawBatches(opaqueShader);
    drawOpened(Opened::Whole);
    drawPainted(painted, false);
}

void ModelDrawer::drawPainted(std::span<Item* const> bodies, bool inClearAir) {
    if (bodies.empty()) return;
    if (!heroShader) heroShader = makeHeroShader();
    heroShader.use();
    heroShader.set("paint", vec2(heroGrey, inClearAir ? 0 : 1));
    for (const Item* item : bodies) collect(*item, item->level);
    drawBatches(heroShader);
}

bool ModelDrawer::hasHero(HeroPart part, uint32_t layers) {
    bool isThere = false;
    each(layers, [&](const Item& item) { isThere |= item.heroPart == part; });
    return isThere;
}

void ModelDrawer::drawHeroAlone(uint32_t layers) {
    std::vector<Item*> bodies;
    each(layers, [&](Item& item) {
        if (item.heroPart == paintedPart) bodies.push_back(&item);
    });
    drawPainted(bodies, true);
}

SightThing ModelDrawer::thingOf(const Item& item) {
    return {.box = item.mesh->bounds,
            .body = item.mesh->body,
            .place = item.place,
            .center = item.center,
            .radius = item.radius,
            .isPosed = bool(item.record.where & posed),
            .isPassing = item.kind == JointTexture::Once,
            .isPlant = item.record.where >> 25 != 0,
            .isGoing = item.wanted < 1,
            .givesWay = item.givesWay};
}

float ModelDrawer::shareBefore(const View& view, uint32_t layers) {
    const SightLine sight(view);
    constexpr int all = SightLine::across * SightLine::up;
    uint64_t covered = 0;
    bool isHidden = false;
    each(layers, [&](const Item& item) {
        if (item.heroPart != HeroPart::None || item.travels > 0) return;
        const uint64_t its = sight.coveredBy(thingOf(item));
        covered |= its;
        isHidden |= !item.givesWay && std::popcount(its) == all;
    });
    return isHidden ? 2 : float(std::popcount(covered)) / float(all);
}

// What has given way comes back only after a while, or it would flicker: some things sway or turn on their stands.
float ModelDrawer::decide(Item& item, float left) const {
    constexpr double away = 0.5; // seconds
    if (left < 1) item.since = time;
    return left < 1 || time >= item.since + away ? item.wanted = left : item.wanted;
}

// What stands in or on a thing goes with it, and so does who would have stayed alone: a keeper without his stall, or
// the cup that holds an egg.
bool ModelDrawer::belongsTo(const Item& item, const Item& gone) {
    constexpr float cup = 1.6f, largest = 2.5f, straight = 0.1f; // metres: its radius; from the middle of what it holds
    if (item.radius < gone.radius) {
        const Bounds box = gone.mesh->bounds.transformed(gone.place);
        return glm::distance(item.center, gone.center) < gone.radius * 0.75f &&
               box.contains({item.center.x, box.center().y, item.center.z});
    }
    const vec3 way = item.center - gone.center;
    const bool isSmall = item.radius < std::clamp(1.7f * gone.radius, cup, largest) && -way.y < item.radius;
    return isSmall && way.y < 0 && glm::length(vec2(way.x, way.z)) < straight;
}

void ModelDrawer::giveWay(const View& view) {
    const SightLine sight(view);
    const double before = sight.isWatching() ? std::exchange(time, gameClock.unscaledTime) : time;
    const float fading = float(gameClock.unscaledTime - before) / 0.25f; // seconds
    if (sight.isWatching()) picture++;
    std::vector<const Item*> gone;
    const auto mayGo = [](const Item* item) { return item->givesWay && item->travels <= 0; };
    for (Item* item : seen) {
        const bool goes = mayGo(item);
        const SightLine::Way way = goes ? sight.giveWay(thingOf(*item)) : SightLine::Way{};
        item->opens = way.opens;
        const bool isNew = sight.isWatching() && std::exchange(item->seenIn, picture) + 1 != picture;
        if (isNew || !goes) item->wanted = way.left, item->since = -INFINITY;
        item->left = sight.isWatching() ? moveTowards(item->left, decide(*item, way.left), isNew ? 1 : fading) : 1;
        if (item->left < 1) gone.push_back(item);
    }
    for (const Item* thing : gone) {
        const float left = thing->left, unseen = std::max(left - SightLine::ghost, 0.f) / (1 - SightLine::ghost);
        for (Item* item : seen) {
            if (item->heroPart != HeroPart::None || item->left <= left || !belongsTo(*item, *thing)) continue;
            item->left = item->record.where & posed ? unseen : left; // a keeper's faint face would lie over the hero's
        }
    }
}

void ModelDrawer::drawOpened(Opened part) {
    if (opened.empty()) return;
    openedShader.use();
    openedShader.set("seenThrough", part == Opened::Whole ? 0.0f : 1.0f);
    for (const Item* item : opened)
        if (part == Opened::Whole || (part == Opened::Passing) == (item->kind == JointTexture::Once))
            collect(*item, drawnLevelOf(*item));
    drawBatches(openedShader);
}

// Few of a coarser level are drawn along with those of a finer one.
RenderMesh::LevelName ModelDrawer::drawnLevelOf(const Item& item, RenderMesh::LevelName level) const {
    const auto& counts = levelCounts[size_t(item.mesh->number)];
    for (auto finer : {RenderMesh::Fine, RenderMesh::Coarse}) {
        if (finer >= level || !counts[finer]) continue;
        const int more = item.mesh->level(finer).triangles() - item.mesh->level(level).triangles();
        if (counts[level] * more <= drawCost) return finer;
    }
    return level;
}

void ModelDrawer::drawGlass(const View& view, uint32_t layers, const Between& between) {
    constexpr float faint = 0.08f; // less of anything isn't noticed
    Frustum seen(view);
    std::vector<std::pair<float, Item*>> order;
    each(layers, [&](Item& item) {
        if (item.left < faint || (item.record.opacity >= 1 && item.left >= 1 && !item.mesh->hasGlass())) return;
        if (heroGrey >= 0 && (item.heroPart == paintedPart || item.heroPart == HeroPart::Thing)) return;
        if (!isSeen(item, view, seen)) return;
        item.metre = view.pixelsOf(item.scale, item.seenFrom(view));
        item.level = levelFor(item, limits);
        order.emplace_back(-glm::length(item.seenFrom(view) - view.position), &item);
    });
    if (order.empty()) return;
    std::ranges::sort(order, {}, &std::pair<float, Item*>::first);
    records.clear();
    for (auto& [distance, item] : order)
        records.push_back(recordFor(*item, item->mesh->uploaded(item->level), item->left));
    instances.upload(records.data(), records.size() * sizeof(Record));

    bool isReady = false;
    for (size_t i = 0, next = 0; i < order.size(); i = next) {
        const Item& item = *order[i].second;
        const auto fades = [](const Item& one) { return one.record.opacity * one.left < 1; };
        // Neighbours of one kind are drawn together, unless something stands between them.
        const auto isAlike = [&](const Item& other) {
            return other.mesh == item.mesh && other.level == item.level && other.opens == item.opens &&
                   fades(other) == fades(item);
        };
        if (i == 0 && between.isBehind(item.seenFrom(view), item.radius)) between.draw();
        bool isDue = false;
        for (next = i + 1; next < order.size(); next++) {
            const Item& other = *order[next].second;
            isDue = between.isBehind(other.seenFrom(view), other.radius);
            if (isDue || !isAlike(other)) break;
        }
        if (!std::exchange(isReady, true)) {
            joints.bind(1);
            palettes.bind(2);
            glassShader.use();
        }
        drawShell(item.mesh->uploaded(item.level), i, int(next - i), item.opens, fades(item));
        if (isDue) between.draw(), isReady = false;
    }
}

ModelDrawer::Record ModelDrawer::recordFor(const Item& item, const RenderMesh::Level& level, float left) {
    Record record = item.record;
    record.where = (record.where & ~paletteRow) | uint32_t(item.palettes[level.palette]);
    record.opacity *= left;
    return record;
}

// Gum and glass of some neighbours, which have inner and outer sides.
void ModelDrawer::drawShell(const RenderMesh::Level& level, size_t record, int count, bool opens, bool fades) {
    pointAt(level, record);
    glassShader.set("opens", opens ? 1.0f : 0.0f);
    if (fades && level.opaque > 0) {
        // A fading figure hides its own inside, but for what is drawn earlier: nobody sees that in so short a time.
        glassShader.set("solid", 1.0f);
        setDepth(true, true);
        drawIndexed(level.opaque, 0, count);
        setDepth(true, false);
        glassShader.set("solid", 0.0f);
    }
    if (level.all == level.opaque) return;
    for (Faces side : {Faces::Back, Faces::Front}) {
        setFaces(side);
        drawIndexed(level.all - level.opaque, level.opaque, count);
    }
}
