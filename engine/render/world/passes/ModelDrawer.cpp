#include "engine/render/world/passes/ModelDrawer.h"

#include "engine/base/Clock.h"
#include "engine/render/world/passes/FrameBlock.h"
#include "engine/render/world/passes/SightLine.h"

namespace {
constexpr float coarseBelow = 150, farBelow = 72, nothingBelow = 4; // pixels along the longest side
constexpr float mostStray = 3;                                      // pixels by which an outline may stray ...
constexpr float mostShadowStray = 7;                                // ... and texels of the shadow map
constexpr int drawCost = 600;                                       // triangles that are worth a draw less
constexpr uint32_t paletteRow = 0xffff, posed = 0x10000;            // bits of Record::where; travelling and wind follow
constexpr float tiny = 0.6f, large = 5; // metres from the middle; what lies between gives way as a whole
constexpr vec2 personSize{0.8f, 1.8f};  // so far reach people; pets and lifted things less
constexpr float step = 1.12f, widestLimits = 2.2f;

const char* const vertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in uint joint;
layout(location = 3) in vec4 material; // gloss, glow, softness, occlusion
layout(location = 4) in uint pair;
layout(location = 5) in vec3 kind;     // blend, metal, opacity
layout(location = 6) in uvec2 where;   // first joint; palette, whether the joints are posed, how far it travels, wind
layout(location = 7) in vec4 change;   // hue, glow, opacity, fog
layout(location = 8) in vec4 tint;
layout(location = 9) in vec4 light;

uniform sampler2D joints;
uniform sampler2D palettes;
uniform float stray; // of the drawn level

out vec3 vPlace;
#ifndef SHADOW
out vec3 vNormal, vColor, vLight;
out vec4 vMaterial;
out vec4 vKind; // metal, opacity, fog, stray
#endif

vec3 turnHue(vec3 color, float degrees) {
    float high = max(color.r, max(color.g, color.b)), range = high - min(color.r, min(color.g, color.b));
    if (range < 0.001) return color;
    vec3 from = vec3(5.0, 3.0, 1.0);
    float hue = high == color.r   ? (color.g - color.b) / range
                : high == color.g ? (color.b - color.r) / range + 2.0
                                  : (color.r - color.g) / range + 4.0;
    vec3 k = mod(from + hue + degrees / 60.0, 6.0);
    return high - range * clamp(min(k, 4.0 - k), 0.0, 1.0);
}

void main() {
    int slot = int(where.x) + ((where.y & 0x10000u) != 0u ? int(joint) : 0);
    ivec2 texel = ivec2((slot & 255) * 3, slot >> 8);
    vec4 x = texelFetch(joints, texel, 0), y = texelFetch(joints, texel + ivec2(1, 0), 0),
         z = texelFetch(joints, texel + ivec2(2, 0), 0);
    // The eye goes off first: far from the middle of the world the sum would lose millimetres.
    vec3 way = vec3(dot(x.xyz, position), dot(y.xyz, position), dot(z.xyz, position));
    float wind = float(where.y >> 25) / 127.0;
    if (wind > 0.0) { // gusts cross the land, and what stands higher gives way further
        float gust = eye.w * 1.602212 + x.w * 0.17 + z.w * 0.11; // whole turns in the 1000 s after which it begins anew
        way.xz += wind * abs(way.y) * vec2(0.03, 0.02) * (sin(gust) + 0.4 * sin(gust * 3.0 + way.x * 2.0));
    }
    vPlace = vec3(x.w, y.w, z.w) - eye.xyz * (1.0 - float(where.y >> 17 & 255u) / 255.0) + way;
    gl_Position = toClip * vec4(vPlace, 1.0);
#ifndef SHADOW
    vNormal = vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal), dot(cross(x.xyz, y.xyz), normal));
    ivec2 entry = ivec2(int(pair) * 2, int(where.y & 0xffffu));
    vec4 foot = texelFetch(palettes, entry, 0);
    vec3 color = mix(foot.rgb, texelFetch(palettes, entry + ivec2(1, 0), 0).rgb, kind.x);
    if (foot.a > 0.5 && change.x != 0.0) color = turnHue(color, change.x);
    vColor = decode(color * (foot.a > 0.5 ? tint.rgb : vec3(1.0)));
    vLight = decode(light.rgb) * light.a + vColor * lampsAt(vPlace, normalize(vNormal)) * (0.5 + 0.5 * material.w);
    vMaterial = vec4(material.x, max(material.y, change.y), material.zw);
    vKind = vec4(kind.y, kind.z * change.z, change.w, stray * length(x.xyz));
#endif
}
)";

const char* const fragmentSource = R"(
in vec3 vPlace, vNormal, vColor, vLight;
in vec4 vMaterial;
in vec4 vKind;
out vec4 picture;
#ifdef OPENED
uniform float seenThrough; // 0 draws what is whole, 1 the rest
#endif
#ifdef GLASS
uniform float opens;
#endif

void main() {
#ifdef OPENED
    float left = leftBefore(vPlace);
    if ((left < 0.995) != (seenThrough > 0.5)) discard;
#endif
    Surface s;
    s.color = vColor;
    s.normal = normalize(vNormal);
    s.place = vPlace;
    s.gloss = vMaterial.x;
    s.glow = vMaterial.y;
    s.softness = vMaterial.z;
    s.occlusion = vMaterial.w;
    s.metal = vKind.x;
    s.skylit = s.rim = 1.0;
#ifdef GLASS
    if (!gl_FrontFacing) s.normal = -s.normal;
#endif
    // From where the round skin would be: the coarser one would lie in the shadow of its own finer corners.
    s.sunlit = shadowAt(vPlace + s.normal * vKind.w, s.normal);
#ifdef GLASS
    s.sunlit = 0.6 + 0.4 * s.sunlit; // light comes from behind, too
#endif
    vec3 color = finish(fogged(lit(s) + vLight, vPlace, vKind.z));
#ifdef GLASS
    // Clear in the middle, nearly full at the rim.
    float edge = 1.0 - clamp(dot(s.normal, normalize(-vPlace)), 0.0, 1.0);
    float opacity = vKind.y < 0.999 ? mix(vKind.y, mix(vKind.y, 1.0, 0.9), pow(edge, 1.6)) : 1.0;
    // Taut skin mirrors the world, however clear it is: the sky, the ground below the horizon, and a window of sun.
    vec3 mirrored = reflect(normalize(vPlace), s.normal);
    vec3 world = mix(groundLight.rgb * 0.6, skyColor(mirrored), smoothstep(-0.1, 0.06, mirrored.y));
    float window = smoothstep(0.93, 0.965, dot(mirrored, toSun.xyz));
    vec3 mirror = gl_FrontFacing ? world * (0.16 + 0.6 * edge * edge) + sun.rgb * 0.35 * window : vec3(0.0);
    mirror *= s.gloss;
    picture = vec4(color * opacity + mirror * (1.0 - color), opacity);
    if (opens > 0.5) picture *= leftBefore(vPlace);
#elif defined(OPENED)
    picture = vec4(color * left, left);
#else
    picture = vec4(color, 1.0);
#endif
}
)";

const char* const heroSource = R"(
in vec3 vPlace;
out vec4 picture;
uniform vec2 paint; // a grey; whether fog and clouds count
void main() {
    float air = exp(-fog.w * fogginess(vPlace) * max(length(vPlace) - fogStart.x, 0.0)) * leftInMilk(vPlace);
    picture = vec4(vec3(paint.x * mix(1.0, air, paint.y)), 1.0);
}
)";

Shader makeShader(const char* name, const std::string& fragment, std::string_view defines = {}) {
    return Shader(name, std::string(frameSource) + vertexSource, fragment, defines, worldUnits);
}

float largestScale(const mat4& m) {
    return std::max({glm::length(vec3(m[0])), glm::length(vec3(m[1])), glm::length(vec3(m[2]))});
}
} // namespace

void ModelDrawer::applyLook(Item& item, const ModelLook& look) {
    Record& r = item.record;
    std::ranges::copy(look.palettes, item.palettes);
    r.where = (r.where & posed) | uint32_t(look.palettes[0]) | uint32_t(clamp01(look.travels) * 255 + 0.5f) << 17 |
              uint32_t(clamp01(look.wind) * 127 + 0.5f) << 25;
    r.hue = look.hue;
    r.glow = look.glow;
    r.opacity = look.opacity;
    r.fog = look.fog;
    r.tint = packed(look.tint);
    r.light = packed(look.light);
    item.layer = look.shown && look.opacity > 0 ? 1u << look.layer : 0;
    item.travels = clamp01(look.travels);
    item.heroPart = look.heroPart;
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
    const std::string fragment = std::string(frameSource) + lightSource + fragmentSource;
    opaqueShader = makeShader("model", fragment);
    openedShader = makeShader("opened", fragment, "OPENED");
    glassShader = makeShader("glass", fragment, "GLASS");
    shadowShader = makeShader("model shadow", "void main() {}", "SHADOW");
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
    if (before > glm::clamp(item.radius * 0.3f, 0.25f, 1.f)) return false;
    return frustum.sees(place, item.radius) && view.pixelsOf(item.mesh->longest * item.scale, place) >= nothingBelow;
}

// The farthest level whose outline nobody can tell from a round one. An item stays with its last one for a while, or
// it would flicker between two.
RenderMesh::LevelName ModelDrawer::levelFor(const Item& item, const View& view, float limits) const {
    using enum RenderMesh::LevelName;
    float metre = view.pixelsOf(item.scale, item.seenFrom(view));
    for (auto [level, below] : {std::pair(Far, farBelow), {Coarse, coarseBelow}}) {
        if (!item.mesh->has(level)) continue;
        float limit = limits * (item.level >= level ? step : 1 / step);
        if (item.mesh->longest * metre < below * limit && item.mesh->level(level).stray() * metre <= mostStray * limit)
            return level;
    }
    return Fine;
}

void ModelDrawer::count(const Item& item, RenderMesh::LevelName level) {
    const size_t number = size_t(item.mesh->number);
    if (number >= levelCounts.size()) levelCounts.resize(number + 1);
    levelCounts[number][level]++;
}

void ModelDrawer::keepToBudget(std::span<Item* const> seen, const View& view) {
    static std::vector<RenderMesh::LevelName> levels;
    auto triangles = [&](float limits) {
        levels.clear();
        levelCounts.clear();
        for (const Item* item : seen) count(*item, levels.emplace_back(levelFor(*item, view, limits)));
        int sum = 0;
        for (size_t i = 0; i < seen.size(); i++)
            sum += seen[i]->mesh->level(drawnLevelOf(*seen[i], levels[i])).triangles();
        return sum;
    };
    if (limits > 1 && triangles(limits / step) < budget * 0.95f) limits = std::max(limits / step, 1.0f);
    while (limits < widestLimits && triangles(limits) > budget) limits = std::min(limits * step, widestLimits);
    budget = 0;
}

void ModelDrawer::collect(const Item& item, RenderMesh::LevelName name) {
    size_t index = size_t(item.mesh->number) * RenderMesh::levelCount + name;
    if (index >= batches.size()) batches.resize(index + RenderMesh::levelCount);
    Batch& batch = batches[index];
    if (batch.records.empty()) {
        filled.push_back(index);
        batch.level = &item.mesh->uploaded(name);
    }
    batch.records.push_back(item.record);
    uint32_t& where = batch.records.back().where;
    where = (where & ~paletteRow) | uint32_t(item.palettes[batch.level->palette]);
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
    float metre = light.pixelsOf(item.scale, item.center);
    for (auto level : {RenderMesh::Shade, RenderMesh::Coarse})
        if (item.mesh->has(level) && item.mesh->level(level).stray() * metre <= mostShadowStray * limits) return level;
    return RenderMesh::Fine;
}

void ModelDrawer::drawFarShadows(const View& light, uint32_t layers, int part, int parts) {
    constexpr float giant = 2.5f; // metres from the middle
    Frustum lit(light);
    each(layers, [&](const Item& item) {
        if (item.castsShadow && item.radius >= giant && item.mesh->number % parts == part &&
            lit.sees(item.center, item.radius))
            collect(item, shadowLevelFor(item, light));
    });
    drawBatches(shadowShader);
}

void ModelDrawer::drawShadows(const View& light, const View& eye, uint32_t layers) {
    Frustum lit(light);
    each(layers, [&](const Item& item) {
        if (!item.castsShadow || item.mesh->bounds.empty() || !lit.sees(item.center, item.radius)) return;
        if (eye.pixelsOf(item.mesh->longest * item.scale, item.center) >= nothingBelow * 2)
            collect(item, shadowLevelFor(item, light));
    });
    drawBatches(shadowShader);
}

void ModelDrawer::drawOpaque(const View& view, uint32_t layers) {
    Frustum frustum(view);
    std::vector<Item*> seen;
    each(layers, [&](Item& item) {
        if (item.record.opacity >= 1 && isSeen(item, view, frustum)) seen.push_back(&item);
    });
    if (budget > 0) keepToBudget(seen, view);
    levelCounts.clear();
    for (Item* item : seen) count(*item, item->level = levelFor(*item, view, limits));
    giveWay(seen, view);
    std::vector<Item*> painted;
    opened.clear();
    for (Item* item : seen) {
        if (item->left < 1) continue;
        if (heroGrey >= 0 && item->heroPart != HeroPart::None) {
            if (item->heroPart == HeroPart::Body) painted.push_back(item);
        } else if (item->opens)
            opened.push_back(item);
        else
            collect(*item, drawnLevelOf(*item));
    }
    drawBatches(opaqueShader);
    drawOpened(false);
    drawPainted(painted, false);
}

void ModelDrawer::drawPainted(std::span<Item* const> bodies, bool inClearAir) {
    if (bodies.empty()) return;
    if (!heroShader) heroShader = makeShader("hero", std::string(frameSource) + heroSource, "SHADOW");
    heroShader.use();
    heroShader.set("paint", vec2(heroGrey, inClearAir ? 0 : 1));
    for (const Item* item : bodies) collect(*item, item->level);
    drawBatches(heroShader);
}

bool ModelDrawer::drawHeroAlone(uint32_t layers) {
    std::vector<Item*> bodies;
    each(layers, [&](Item& item) {
        if (item.heroPart == HeroPart::Body) bodies.push_back(&item);
    });
    drawPainted(bodies, true);
    return !bodies.empty();
}

// Whole trees, stalls and people fade: half of one with a window in it looks worse than none.
void ModelDrawer::giveWay(std::span<Item* const> seen, const View& view) {
    const SightLine sight(view);
    const double before = sight.isWatching() ? std::exchange(time, gameClock.unscaledTime) : time;
    const float fading = float(gameClock.unscaledTime - before) / 0.15f;
    std::vector<const Item*> gone;
    for (Item* item : seen) {
        item->opens = false;
        const bool concerns = sight.isWatching() && item->heroPart == HeroPart::None && item->travels <= 0 &&
                              sight.mayConcern(item->center, item->radius);
        if (!concerns && item->left == 1) continue;
        float left = 1;
        if (concerns) {
            const Bounds& box = item->mesh->bounds;
            item->opens = sight.meets(box, item->place);
            const bool isWhole =
                item->opens && item->radius > tiny && item->radius < large && item->kind != JointTexture::Once;
            if (isWhole && sight.isHiddenBy(box, item->place)) left = 0;
            if (isWhole && item->record.where & posed) left = std::min(left, sight.leftInside(item->center));
            const bool isPerson =
                item->record.where & posed && item->radius > personSize.x && item->radius < personSize.y;
            if (isPerson && sight.isBesideHim(item->center)) left = 0;
        }
        item->left = sight.isWatching() ? moveTowards(item->left, left, fading) : 1;
        if (item->left < 1) gone.push_back(item);
    }
    // What stands in such a thing goes with it.
    for (size_t i = 0, whole = gone.size(); i < whole; i++)
        for (Item* item : seen)
            if (item->heroPart == HeroPart::None && item->left > gone[i]->left && item->radius < gone[i]->radius &&
                glm::distance(item->center, gone[i]->center) < gone[i]->radius * 0.6f)
                item->left = gone[i]->left;
}

void ModelDrawer::drawOpened(bool seenThrough) {
    if (opened.empty()) return;
    openedShader.use();
    openedShader.set("seenThrough", seenThrough ? 1.0f : 0.0f);
    for (const Item* item : opened) collect(*item, drawnLevelOf(*item));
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

void ModelDrawer::drawGlass(const View& view, uint32_t layers,
                            const std::function<bool(vec3 center, float radius)>& drawBehind) {
    Frustum seen(view);
    std::vector<std::pair<float, const Item*>> order;
    each(layers, [&](const Item& item) {
        if (item.left <= 0 || (item.record.opacity >= 1 && item.left >= 1 && !item.mesh->hasGlass())) return;
        if (heroGrey >= 0 && item.heroPart != HeroPart::None) return;
        if (isSeen(item, view, seen)) order.emplace_back(-glm::length(item.seenFrom(view) - view.position), &item);
    });
    if (order.empty()) return;
    std::ranges::sort(order, {}, &std::pair<float, const Item*>::first);
    records.clear();
    for (auto& [distance, item] : order) {
        records.push_back(item->record);
        records.back().opacity *= item->left;
    }
    instances.upload(records.data(), records.size() * sizeof(Record));
    for (size_t i = 0; i < order.size(); i++) {
        const Item& item = *order[i].second;
        if (drawBehind(item.seenFrom(view), item.radius) || i == 0) {
            joints.bind(1);
            palettes.bind(2);
            glassShader.use();
        }
        const RenderMesh::Level& level = item.mesh->uploaded(RenderMesh::Fine);
        pointAt(level, i);
        glassShader.set("opens", item.opens ? 1.0f : 0.0f);
        if (item.record.opacity * item.left < 1 && level.opaque > 0) {
            // A fading figure hides its own inside.
            setDepth(true, true);
            setColorWrite(false);
            drawIndexed(level.opaque);
            setColorWrite(true);
            setDepth(true, false);
            drawIndexed(level.opaque);
        }
        for (Faces side : {Faces::Back, Faces::Front}) {
            setFaces(side);
            drawIndexed(level.all - level.opaque, level.opaque);
        }
    }
}
