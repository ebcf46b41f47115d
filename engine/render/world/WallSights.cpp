#include "engine/render/world/WallSights.h"

#include "engine/render/world/ModelRenderer.h"

DESCRIBE(SunkenLayer) { NEEDED(models) }
DESCRIBE(SunkenThings) { NEEDED(layers) }
DESCRIBE(WallSights) {
    NEEDED(_things)
    FIELDS(_place, _size)
    OPERATIONS(count)
    d.order(3); // after the earth was cut
}

static const char* const hollow = "sunken/hollow";

void WallSights::onCreate() {
    ModelRenderer::expect(hollow);
    expectNext(0);
    earth = get<EarthCut>();
    ground = get<TerrainRuntime>();
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        std::erase_if(bare, [this](const Sight& one) {
            if (holds(one)) return false;
            remove(one);
            return true;
        });
        if (edit.action == TerrainAction::Dig && earth->isWide()) layBare(edit.position, edit.size);
    });
}

void WallSights::expectNext(size_t layer) const {
    if (layer < _things->layers.size()) ModelRenderer::expect(_things->layers[layer].next());
}

void WallSights::onDisable() {
    for (const Sight& one : std::exchange(bare, {})) remove(one);
}

void WallSights::remove(const Sight& one) {
    for (const Sight::Part& part : one.parts) worldRenderer().models.remove(part.drawn);
}

// From the lawn, or when the eye has turned, one would look onto their backs.
void WallSights::onAfterFrame() {
    constexpr float aside = 0.5f; // cosine of 60 degrees
    for (Sight& one : bare) {
        const bool isSeen = earth->isWide() && glm::dot(one.out, earth->toEye()) > aside;
        if (isSeen == one.parts[0].look.shown) continue;
        for (Sight::Part& part : one.parts) {
            part.look.shown = isSeen;
            worldRenderer().models.setLook(part.drawn, part.look);
        }
    }
}

bool WallSights::holds(const Sight& one) const {
    constexpr float in = 0.15f, before = 0.4f; // metres
    return ground->field().solid(one.place - one.out * in) && !ground->field().solid(one.place + one.out * before);
}

void WallSights::layBare(vec3 hole, float radius) {
    std::vector<SunkenLayer>& layers = _things->layers;
    const size_t number = size_t(clamp01(earth->depthOf(hole.y) / earth->depth()) * float(layers.size()));
    SunkenLayer& layer = layers[std::min(number, layers.size() - 1)];
    if (!ModelRenderer::expect(layer.next())) return; // the next hole shows it

    constexpr float golden = 0.618f, largest = 1.3f, least = 0.65f; // so no two holes on end look alike
    const float small = glm::fract(float(holes++) * golden);
    const vec3 toEye = earth->toEye(), right = glm::cross(axisUp, toEye);
    const vec3 middle = hole + (right * side * _place.x * (0.5f + small) + axisUp * _place.y) * radius;
    float distance;
    vec3 normal;
    if (!ground->field().ray(middle, -toEye, radius + 1, distance, normal)) return;
    const vec3 place = middle - toEye * distance;
    show(layer.next(), place, normalized(hole - place), radius * glm::mix(largest, least, small));
    side = -side;
    layer.shown++;
    expectNext(number);
    expectNext(number + 1);
}

void WallSights::show(const std::string& model, vec3 place, vec3 out, float radius) {
    ModelLook look{.glow = 0.2f, .layer = uint8_t(object().layer()), .castsShadow = false}, around = look;
    const auto thing = ModelRenderer::meshOf(model, look), wall = ModelRenderer::meshOf(hollow, around);
    if (!thing || !wall) return;
    constexpr float paler = 0.2f, dusty = 0.35f;  // than the earth; by its colour
    constexpr float lifted = 0.05f, held = 0.12f; // radii out of the wall: the hollow, and the back of what is in it
    constexpr float tilt = 8, deep = 0.3f;        // degrees; of a thing's longest side, or it would stand out too far
    const Color soil = earth->layerAt(place.y).light;
    around.tint = mix(soil, Color(), paler);
    look.tint = mix(Color(), soil, dusty);
    const Bounds& box = thing->bounds;
    const vec3 back(box.center().x, box.center().y, box.min.z);
    const float longest = std::max(box.size().x, box.size().y), size = _size * radius;
    const vec3 room = glm::mix(vec3(1), box.size() / longest, 0.4f) * size; // a little wider for what is wide
    const auto at = [&](float lift) {
        return glm::translate(mat4(1), place + out * lift * radius) * glm::mat4_cast(lookRotation(out));
    };
    const mat4 hollowAt = at(lifted) * glm::scale(mat4(1), vec3(room.x, room.y, size));
    const mat4 thingAt = at(held) * glm::mat4_cast(angleAxis(tilt * side, axisForward)) *
                         glm::scale(mat4(1), vec3(1, 1, deep * longest / box.size().z) * size / longest) *
                         glm::translate(mat4(1), -back);
    ModelDrawer& drawer = worldRenderer().models;
    bare.push_back(
        {place, out, {{{drawer.add(wall, around, hollowAt), around}, {drawer.add(thing, look, thingAt), look}}}});
}
