#include "engine/render/world/SceneLook.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/World.h"

DESCRIBE(HighLook) { FIELDS(look, from, floor) }
DESCRIBE(SceneLook) {
    FIELDS(_look, _below, _deepest, _high)
    d.order(1000); // after the camera has found its place
}

const Look& SceneLook::now() {
    static const Look yard;
    const Ref<SceneLook> running = World::running<SceneLook>();
    return running ? running->shown : yard;
}

void SceneLook::onEnable() {
    worldRenderer().farShadows.forget();
    above = Look::load(_look);
    if (!_below.empty()) below = Look::load(_below);
    if (!_deepest.empty()) deepest = Look::load(_deepest);
    for (Look* look : {&below, &deepest}) { // whoever looks up from his hole sees the same lawn
        look->grassDark = above.grassDark;
        look->grassLight = above.grassLight;
        look->grassHangs = above.grassHangs;
    }
    loadHigh();
    blend = 1;
    shown = above;
}

void SceneLook::loadHigh() {
    high.clear();
    for (const HighLook& next : _high) {
        high.push_back(Look::load(next.look));
        high.back().cloudHeight += next.floor;
    }
}
void SceneLook::setHigh(std::vector<HighLook> wanted) {
    _high = std::move(wanted);
    loadHigh();
}

void SceneLook::change(const std::string& look, float seconds) {
    before = mix(before, above, blend);
    above = Look::load(look);
    blend = seconds > 0 ? 0.0f : 1.0f;
    speed = seconds > 0 ? 1 / seconds : 0;
}

// The looks up there, and the sea below the eye. Amid clouds it is the next one, which shows through their hole.
void SceneLook::lookFrom(float height) {
    constexpr float under = 8, puffs = 23, seenFrom = -2;
    constexpr float amid = 0.8f; // part of their height
    constexpr float clear = 12;  // metres: whoever turns back nearer to them would be among them for long
    auto rises = [&](const Look& over) { return highest > over.cloudHeight + puffs * over.cloudSize + clear; };
    float from = 0;
    for (size_t i = 0; i < high.size() && height > from; from = _high[i].from, i++) {
        const float clouds = shown.clouds;
        shown = mix(shown, high[i], height >= _high[i].from ? 1 : glm::smoothstep(from, _high[i].from, height));
        if (high[i].clouds > 0 && !rises(high[i])) shown.clouds = clouds; // the sea below it goes on
    }

    const Look* sea = nullptr;
    auto pass = [&](const Look& look) {
        if (look.clouds <= 0 || !rises(look)) return;
        float over = height - look.cloudHeight;
        float depth = over < 0 ? -over / under : over / (puffs * look.cloudSize);
        shown.milk = std::max(shown.milk, 1 - glm::smoothstep(over < 0 ? 0.0f : 0.5f, 1.0f, depth));
        if (over > (sea ? amid * puffs * look.cloudSize : seenFrom)) sea = &look; // from low to high
    };
    pass(above);
    for (const Look& look : high) pass(look);
    if (!sea) {
        shown.clouds = 0;
        return;
    }
    shown.cloudHeight = sea->cloudHeight;
    shown.cloudSize = sea->cloudSize;
}

void SceneLook::onAfterFrame() {
    blend = std::min(blend + speed * gameClock.deltaTime, 1.0f);
    shown = blend < 1 ? mix(before, above, blend) : above;
    Ref<Camera> camera = Camera::main();
    if (camera) lookFrom(camera->object().position().y);
    shown.reflections = reflections;
    if (_below.empty()) return;
    if (!player || !player->active()) player = World::findByTag("Player");
    vec3 place = player ? player->position() + vec3(0, 1, 0) : camera ? camera->object().position() : vec3(0);
    float dark = 1 - glm::smoothstep(0.15f, 0.85f, TerrainRenderer::skyAt(place));
    const Ref<EarthCut> cut = EarthCut::present();
    if (cut) {
        const float deep = glm::smoothstep(5.f, 8.f, cut->depthOf(place.y)); // before, one sees the lawn over him
        dark = deep * lerp(dark, 1.f, deep); // in the widest hole the sun would draw a hard edge across its walls
    }
    // Eyes need a moment, but not for a place to which nobody walked.
    const bool jumped = glm::distance(place, std::exchange(lookedFrom, place)) > 8;
    depth = depth < 0 || jumped ? dark : moveTowards(depth, dark, gameClock.deltaTime * 0.8f);
    // Whoever is shown the lawn from above sees it by day, however deep the player stands.
    const float over = cut && camera ? -cut->depthOf(camera->toWorld(vec3(0)).y) : 0;
    const float down = cut ? clamp01(cut->depthOf(place.y) / cut->depth()) : 0;
    const Look there = _deepest.empty() ? below : mix(below, deepest, down);
    shown = mix(shown, there, depth * (1 - glm::smoothstep(4.f, 7.f, over)));
    constexpr float leastInEarth = 0.6f;
    if (cut && cut->isOpen()) shown.lampLight = std::max(shown.lampLight, leastInEarth);
    if (shown.lampLight <= 0 || !camera) return;
    // The lamp hangs above the player, a little towards the eye.
    vec3 toEye = normalized((camera->object().position() - place) * vec3(1, 0, 1));
    shown.lampPlace = place + vec3(0, 1.2f, 0) + toEye * 2.0f + camera->object().right() * 0.7f;
}
