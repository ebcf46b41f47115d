/*
 * Keeps lasting models under ids beside those that pass with the frame, and draws them in separate
 * passes for shadows, solid parts, opened things, the hero and glass. Each model holds a run of
 * joints in a shared texture, which upload must send before drawing. look picks what the view
 * sees, drawOpaque sorts this into batches and leaves the opened ones for drawOpened, and
 * drawGlass gathers its own list. These lists point into the model vectors, so no model may be
 * added or dropped until the picture is drawn.
 */
#include "engine/render/world/passes/ModelDrawer.h"

#include <bit>

#include "engine/render/gpu/Draw.h"
#include "engine/render/world/passes/ModelShader.h"
#include "engine/render/world/passes/SightLine.h"

namespace {
constexpr float nothingBelow = 4;      // pixels along the longest side
constexpr int mostFarShadows = 10'000; // triangles in one picture

// Whether a thing, or anything in its shadow, can be in the picture.
bool seesShadow(const View& eye, vec3 thing, float radius, vec3 fall) {
    if (eye.orthographicSize > 0) return true;
    const quat toEye = glm::conjugate(eye.rotation);
    const vec3 from = toEye * (thing - eye.position), way = toEye * fall;
    const float up = eye.heightAt(1) / 2, side = up * eye.aspect();
    float enters = 0, leaves = INFINITY; // metres along its way
    // Sweeps the sphere along the fall and clips its way at the four sides of the picture. With
    // `side` 1 and radius 1, a thing at x -5, z 2 has `inside` -3 + 1.41 = -1.59 for the left
    // plane; falling straight towards +x, it enters after 1.59 metres. It counts as seen if it
    // enters the last side before it leaves the first.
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
    // With radius 2 and its middle 0.5 metres outside the picture, a thing 8 metres away keeps 1.1
    // - 0.65 = 0.45 of its shadow. The second term grows from 0 at 10 metres to 1 at 14, where the
    // early return takes over without a jump.
    return clamp01(std::max(1.1f - 2.6f * outside / radius, (away - near) / (far - near)));
}
} // namespace

// Zero slots means that nothing is held yet. A new run doesn't hold this model's matrices, so each
// caller goes on to place.
void ModelDrawer::reserve(DrawnModel& one, JointTexture::Kind kind, int slots) {
    if (one.slots == slots && one.kind == kind) return;
    if (one.slots) joints.release(int(one.record.joint), one.slots, one.kind);
    one.kind = kind;
    one.slots = slots;
    one.record.joint = uint32_t(joints.allocate(slots, kind));
}

void ModelDrawer::place(DrawnModel& one, const mat4& place, std::span<const mat4> pose) {
    const int first = int(one.record.joint);
    // Without a pose, one matrix carries the whole body; otherwise the pose needs at least `slots`
    // matrices, which pose() checks beforehand.
    if (pose.empty())
        joints.write(first, place);
    else
        for (int i = 0; i < one.slots; i++) joints.write(first + i, place * pose[size_t(i)]);
    one.standAt(place, !pose.empty());
}

DrawnModel ModelDrawer::make(Mesh mesh, const ModelLook& look, const mat4& where, JointTexture::Kind kind) {
    DrawnModel made{.mesh = std::move(mesh), .record = {}, .kind = kind, .slots = 0};
    reserve(made, kind, 1);
    made.apply(look);
    place(made, where, {});
    return made;
}

// An id is an index into `models`. Gaps are filled again instead of closed up, so the ids of
// others stay valid.
int ModelDrawer::add(Mesh mesh, const ModelLook& look, const mat4& place) {
    DrawnModel made = make(std::move(mesh), look, place, JointTexture::Still);
    if (freeModels.empty()) {
        models.push_back(std::move(made));
        return int(models.size() - 1);
    }
    const int id = freeModels.back();
    freeModels.pop_back();
    models[size_t(id)] = std::move(made);
    return id;
}

// Call it once for an id: a second time would put it on the free list twice, and two models would
// share it.
void ModelDrawer::remove(int id) {
    DrawnModel& one = models[size_t(id)];
    joints.release(int(one.record.joint), one.slots, one.kind);
    one = {};
    freeModels.push_back(id);
}

void ModelDrawer::move(int id, const mat4& where) {
    DrawnModel& one = models[size_t(id)];
    // The first move takes a still model out of its row; later ones find the run fitting. After a
    // pose, the many joints are given back for one.
    reserve(one, JointTexture::Moving, 1);
    place(one, where, {});
}

void ModelDrawer::pose(int id, const mat4& where, std::span<const mat4> pose) {
    DrawnModel& one = models[size_t(id)];
    // A pose with too few matrices moves the body stiffly instead of being read past its end.
    if (int(pose.size()) < one.mesh->joints) return move(id, where);
    reserve(one, JointTexture::Moving, one.mesh->joints);
    place(one, where, pose);
}

void ModelDrawer::addOnce(const Mesh& mesh, const ModelLook& look, const mat4& where) {
    if (mesh) passing.push_back(make(mesh, look, where, JointTexture::Once));
}

void ModelDrawer::endFrame() {
    // Both go together: the joints of passing models are freed by the row, so they aren't released
    // one by one.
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
}

template<class Action> void ModelDrawer::each(uint32_t layers, Action&& action) {
    for (std::vector<DrawnModel>* all : {&models, &passing})
        for (DrawnModel& one : *all)
            if (one.layer & layers) action(one);
}

bool ModelDrawer::isSeen(const DrawnModel& one, const View& view, const Frustum& frustum) const {
    const vec3 place = one.seenFrom(view);
    // What sticks in the plane or leans out of it stays whole.
    const float before = glm::dot(place, vec3(front)) - front.w;
    // With radius 2 a thing may stand 0.6 metres before the plane; the limit stays between 0.25
    // and 1.
    if (one.givesWay && before > glm::clamp(one.radius * 0.3f, 0.25f, 1.f)) return false;
    constexpr float alone = 3; // metres: whoever keeps a stall there would stand before the earth without it
    const bool isPerson = one.isPosed() && one.heroPart == HeroPart::None;
    if (isPerson && before > alone) return false;
    return frustum.sees(place, one.radius) && view.pixelsOf(one.mesh->longest * one.scale, place) >= nothingBelow;
}

void ModelDrawer::use(const Shader& shader) {
    shader.use();
    joints.bind(1);
    palettes.bind(2);
}

void ModelDrawer::drawBatches(const Shader& shader) {
    // Drawing leaves the batches empty, which lets all passes share one set.
    if (batches.isEmpty()) return;
    use(shader);
    batches.draw(shader);
}

// Spreads the shadows of big lasting models over several calls: it goes on at `from` and returns
// where the next call continues, or 0 once the end is reached. The budget is tested before each
// model, so after 9,900 triangles one of 500 still gets in.
size_t ModelDrawer::drawFarShadows(const View& light, uint32_t layers, size_t from) {
    constexpr float giant = 2.5f; // metres from the middle
    const Frustum lit(light);
    int triangles = 0;
    size_t next = from;
    for (; next < models.size() && triangles < mostFarShadows; next++) {
        const DrawnModel& one = models[next];
        if (!(one.layer & layers) || !one.castsShadow || one.radius < giant || giving.leftOf(one) <= 0) continue;
        if (!lit.sees(one.center, one.radius)) continue;
        const RenderMesh::LevelName level = levels.ofShadow(one, light);
        triangles += one.mesh->level(level).triangles();
        batches.add(one, level);
    }
    drawBatches(shadowShader);
    return next < models.size() ? next : 0;
}

void ModelDrawer::drawShadows(const View& light, const View& eye, uint32_t layers) {
    const Frustum lit(light);
    const vec3 fall = light.rotation * axisForward;
    fadingShadows.clear();
    each(layers, [&](const DrawnModel& one) {
        if (!one.castsShadow || one.mesh->bounds.empty() || !lit.sees(one.center, one.radius)) return;
        // What gives way takes its shadow along, or one would ask whose that is.
        const bool isHis = one.heroPart != HeroPart::None;
        const float left = giving.leftOf(one) * (isHis ? 1 : shadowLeft(eye, one.center, one.radius));
        if (left <= 0 || !seesShadow(eye, one.center, one.radius, fall)) return;
        if (eye.pixelsOf(one.mesh->longest * one.scale, one.center) < nothingBelow * 2) return;
        // Whole shadows go straight into the batches; the others wait, since they need another
        // shader and the batches must be drawn first.
        if (left == 1) return batches.add(one, levels.ofShadow(one, light));
        fadingShadows.emplace_back(&one, left);
    });
    drawBatches(shadowShader);
    for (const auto& [one, left] : fadingShadows) batches.add(*one, levels.ofShadow(*one, light), left);
    drawBatches(fadingShadowShader);
}

void ModelDrawer::look(const View& view, uint32_t layers) {
    Frustum frustum(view);
    seen.clear();
    each(layers, [&](DrawnModel& one) {
        // See-through models are left to drawGlass, as are those that have partly given way, which
        // drawOpaque passes over.
        if (one.record.opacity < 1 || !isSeen(one, view, frustum)) return;
        one.metre = view.pixelsOf(one.scale, one.seenFrom(view));
        seen.push_back(&one);
    });
    giving.look(view, seen);
}

void ModelDrawer::drawOpaque() {
    levels.choose(seen);
    std::vector<DrawnModel*> painted;
    opened.clear();
    for (DrawnModel* one : seen) {
        if (one->left < 1) continue;
        if (heroGrey >= 0 && one->heroPart == paintedPart)
            painted.push_back(one);
        else if (heroGrey >= 0 && one->heroPart == HeroPart::Thing)
            continue;
        else if (one->opens)
            opened.push_back(one);
        else
            batches.add(*one, levels.drawn(*one));
    }
    drawBatches(opaqueShader);
    drawOpened(Opened::Whole);
    drawPainted(painted, false);
}

void ModelDrawer::drawPainted(std::span<DrawnModel* const> bodies, bool inClearAir) {
    if (bodies.empty()) return;
    if (!heroShader) heroShader = makeHeroShader();
    heroShader.use();
    heroShader.set("paint", vec2(heroGrey, inClearAir ? 0 : 1));
    // Takes the level chosen last, as drawHeroAlone comes here without choosing one.
    for (const DrawnModel* one : bodies) batches.add(*one, one->level);
    drawBatches(heroShader);
}

bool ModelDrawer::hasHero(HeroPart part, uint32_t layers) {
    bool isThere = false;
    each(layers, [&](const DrawnModel& one) { isThere |= one.heroPart == part; });
    return isThere;
}

void ModelDrawer::drawHeroAlone(uint32_t layers) {
    std::vector<DrawnModel*> bodies;
    each(layers, [&](DrawnModel& one) {
        if (one.heroPart == paintedPart) bodies.push_back(&one);
    });
    drawPainted(bodies, true);
}

float ModelDrawer::shareBefore(const View& view, uint32_t layers) {
    const SightLine sight(view);
    constexpr int all = SightLine::across * SightLine::up;
    uint64_t covered = 0;
    bool isHidden = false;
    each(layers, [&](const DrawnModel& one) {
        if (one.heroPart != HeroPart::None || one.travels > 0) return;
        const uint64_t its = sight.coveredBy(one.inSight());
        // Bits are joined, not added: two things over the same half of the points count as one
        // half. The result 2 lies beyond any share and tells that a single thing that doesn't give
        // way covers all points.
        covered |= its;
        isHidden |= !one.givesWay && std::popcount(its) == all;
    });
    return isHidden ? 2 : float(std::popcount(covered)) / float(all);
}

void ModelDrawer::drawOpened(Opened part) {
    if (opened.empty()) return;
    openedShader.use();
    openedShader.set("seenThrough", part == Opened::Whole ? 0.0f : 1.0f);
    // Whole takes all of them; otherwise Passing picks those of kind Once, and any other part
    // picks the rest.
    for (const DrawnModel* one : opened)
        if (part == Opened::Whole || (part == Opened::Passing) == (one->kind == JointTexture::Once))
            batches.add(*one, levels.drawn(*one));
    drawBatches(openedShader);
}

void ModelDrawer::drawGlass(const View& view, uint32_t layers, const Between& between) {
    constexpr float faint = 0.08f; // less of anything isn't noticed
    Frustum seen(view);
    std::vector<std::pair<float, DrawnModel*>> order;
    each(layers, [&](DrawnModel& one) {
        if (one.left < faint || (one.record.opacity >= 1 && one.left >= 1 && !one.mesh->hasGlass())) return;
        if (heroGrey >= 0 && (one.heroPart == paintedPart || one.heroPart == HeroPart::Thing)) return;
        if (!isSeen(one, view, seen)) return;
        one.metre = view.pixelsOf(one.scale, one.seenFrom(view));
        levels.choose(one);
        // Negated, so that the ascending sort puts the farthest first, as blending needs.
        order.emplace_back(-glm::length(one.seenFrom(view) - view.position), &one);
    });
    if (order.empty()) return;
    std::ranges::sort(order, {}, &std::pair<float, DrawnModel*>::first);
    std::vector<DrawnModel::Record> records;
    for (auto& [distance, one] : order) records.push_back(one->recordFor(one->mesh->uploaded(one->level), one->left));
    // The records lie in sorted order, so a run of neighbours is one stretch of the buffer that
    // starts at `i`.
    batches.upload(records);

    bool isReady = false;
    for (size_t i = 0, next = 0; i < order.size(); i = next) {
        const DrawnModel& one = *order[i].second;
        const auto fades = [](const DrawnModel& each) { return each.record.opacity * each.left < 1; };
        // Neighbours of one kind are drawn together, unless something stands between them.
        const auto isAlike = [&](const DrawnModel& other) {
            return other.mesh == one.mesh && other.level == one.level && other.opens == one.opens &&
                   fades(other) == fades(one);
        };
        if (i == 0 && between.isBehind(one.seenFrom(view), one.radius)) between.draw();
        bool isDue = false;
        for (next = i + 1; next < order.size(); next++) {
            const DrawnModel& other = *order[next].second;
            // With like things at 30, 20 and 10 metres and isBehind true for the last alone, the
            // first two share a draw, then comes `between`, then the last.
            isDue = between.isBehind(other.seenFrom(view), other.radius);
            if (isDue || !isAlike(other)) break;
        }
        if (!std::exchange(isReady, true)) use(glassShader);
        drawShell(one.mesh->uploaded(one.level), i, int(next - i), one.opens, fades(one));
        // between.draw may bind other shaders and textures, so the glass ones are bound again
        // before the next run.
        if (isDue) between.draw(), isReady = false;
    }
}

// Gum and glass of some neighbours, which have inner and outer sides.
void ModelDrawer::drawShell(const RenderMesh::Level& level, size_t record, int count, bool opens, bool fades) {
    batches.pointAt(level, record);
    glassShader.set("opens", opens ? 1.0f : 0.0f);
    // Without fading, the solid part is drawOpaque's work and just the glass is drawn here.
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
        // Solid indices come first: with 300 solid ones of 360, the glass is 60 indices from 300
        // on. Back faces are drawn before the front ones that blend over them.
        drawIndexed(level.all - level.opaque, level.opaque, count);
    }
}
