/*
 * Grows models on the walls of freshly dug holes and takes them away when later edits remove or
 * bury their place. Each terrain edit first drops what no longer sits in a wall; then a dig sends
 * out rays from its middle to find new places. After the frame the camera decides which are shown,
 * and drawing only adds their lamps. An entry in the list holds its number in the drawer, so the
 * two must go together.
 */
#include "engine/render/world/Outcrops.h"

#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"

DESCRIBE(Outcrop) { FIELDS(models, count, from, to, size, tinted, upright, light) }
DESCRIBE(Outcrops) {
    FIELDS(_kinds)
    OPERATIONS(count)
    d.order(1); // after the camera has moved
}

void Outcrops::onCreate() {
    for (const Outcrop& kind : _kinds)
        for (const std::string& model : kind.models) ModelRenderer::expect(model);
    ground = get<TerrainRuntime>();
    if (!ground) return;
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        std::erase_if(grown, [this](const Grown& one) {
            const bool gone = !sticksOut(one);
            if (gone) worldRenderer().models.remove(one.drawn);
            return gone;
        });
        if (edit.action == TerrainAction::Dig)
            for (const Outcrop& kind : _kinds) grow(kind, edit.position, edit.size);
    });
}

void Outcrops::onDisable() {
    WithEffects::onDisable();
    for (const Grown& one : std::exchange(grown, {})) worldRenderer().models.remove(one.drawn);
}

// Needs earth 15 cm behind the place and air 25 cm before it, so it fails both when the wall is
// dug away and when the hole is filled.
bool Outcrops::sticksOut(const Grown& one) const {
    return ground->field().solid(one.place - one.out * 0.15f) && !ground->field().solid(one.place + one.out * 0.25f);
}

void Outcrops::grow(const Outcrop& kind, vec3 hole, float radius) {
    // The count is of tries, not of outcrops: a ray that hits nothing, a wrong depth or a
    // neighbour closer than 1.3 m uses one up.
    for (int left = kind.count; left > 0 && !kind.models.empty(); left--) {
        // Round the digger: what lay at his feet would be gone with the next stroke.
        const vec3 way = fromEuler(chance.range(-35.f, 20.f), chance.range(0.f, 360.f), 0) * axisForward;
        float distance;
        Grown one{.place = {}, .out = {}, .light = kind.light, .drawn = 0, .look = {}};
        if (!ground->field().ray(hole, way, radius + 1, distance, one.out)) continue;
        one.place = hole + way * distance;
        const float depth = object().position().y - one.place.y;
        if (depth < kind.from || depth > kind.to || !sticksOut(one)) continue;
        if (std::ranges::any_of(grown,
                                [&](const Grown& other) { return glm::distance(other.place, one.place) < 1.3f; }))
            continue;
        one.look = {.tint = mix(Color(), TerrainRenderer::dustAt(one.place), kind.tinted),
                    .layer = uint8_t(object().layer()),
                    .castsShadow = false};
        const auto mesh = ModelRenderer::meshOf(chance.pick(kind.models), one.look);
        if (!mesh) continue;
        // Spun about its own axis first, then tilted to the wall. With upright 1 on a sheer wall,
        // out and up weigh the same and it leans at 45 degrees.
        const quat turn =
            fromTo(axisUp, normalized(one.out + axisUp * kind.upright)) * angleAxis(chance.range(0.f, 360.f), axisUp);
        const float size = chance.range(kind.size.x, kind.size.y);
        one.drawn = worldRenderer().models.add(mesh, one.look,
                                               glm::translate(mat4(1), one.place) * glm::mat4_cast(turn) *
                                                   glm::scale(mat4(1), vec3(size)));
        grown.push_back(one);
    }
}

// Right before the eye they would fill the picture, and those in the near wall hide who stands behind it.
void Outcrops::onAfterFrame() {
    Ref<Camera> camera = Camera::main();
    if (!camera) return;
    for (Grown& one : grown) {
        const vec3 way = camera->object().position() - one.place;
        const float distance = glm::length(way);
        // The cosine between the way out and the way to the eye must exceed 0.1, so the eye has to
        // be within about 84 degrees of straight before it.
        const bool seen = distance > 2.5f && glm::dot(way, one.out) > distance * 0.1f;
        if (seen == one.look.shown) continue;
        one.look.shown = seen;
        worldRenderer().models.setLook(one.drawn, one.look);
    }
}

// Lamps are added whether or not the model is shown, so the light stays when the eye comes close.
void Outcrops::drawEffects(const View&) {
    for (const Grown& one : grown)
        if (one.light.a > 0) worldRenderer().lamps.add(one.place + one.out * 0.5f, 4, one.light, one.light.a);
}
