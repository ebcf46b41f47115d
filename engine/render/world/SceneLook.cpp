#include "engine/render/world/SceneLook.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"

DESCRIBE(SceneLook) {
    FIELDS(_look, _below)
    d.order(1000); // after the camera has found its place
}

namespace {
SceneLook* present = nullptr;
}

const Look& SceneLook::now() {
    static const Look yard;
    return present ? present->shown : yard;
}

void SceneLook::onEnable() {
    present = this;
    above = Look::load(_look);
    if (!_below.empty()) below = Look::load(_below);
    blend = 1;
    shown = above;
}

void SceneLook::onDisable() {
    if (present == this) present = nullptr;
}

void SceneLook::change(const std::string& look, float seconds) {
    before = mix(before, above, blend);
    above = Look::load(look);
    blend = seconds > 0 ? 0.0f : 1.0f;
    speed = seconds > 0 ? 1 / seconds : 0;
}

void SceneLook::onAfterFrame() {
    blend = std::min(blend + speed * gameClock.deltaTime, 1.0f);
    shown = blend < 1 ? mix(before, above, blend) : above;
    if (_below.empty()) return;
    Ref<Camera> camera = Camera::main();
    Ref<SceneObject> player = World::findByTag("Player");
    vec3 place = player ? player->position() + vec3(0, 1, 0) : camera ? camera->object().position() : vec3(0);
    float dark = 1 - glm::smoothstep(0.15f, 0.85f, TerrainRenderer::skyAt(place));
    // Eyes need a moment, but not in the first frame.
    depth = depth < 0 ? dark : moveTowards(depth, dark, gameClock.deltaTime * 0.8f);
    shown = mix(shown, below, depth);
    if (shown.lampLight <= 0 || !camera) return;
    // The lamp hangs above the player, a little towards the eye.
    vec3 toEye = normalized((camera->object().position() - place) * vec3(1, 0, 1));
    shown.lampPlace = place + vec3(0, 1.2f, 0) + toEye * 2.0f + camera->object().right() * 0.7f;
}
