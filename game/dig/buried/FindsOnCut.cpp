#include "game/dig/buried/FindsOnCut.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/Reliefs.h"
#include "engine/scene/World.h"
#include "game/dig/buried/UndergroundItem.h"

DESCRIBE(FindsOnCut) {
    NEEDED(_finder)
    d.order(5); // after the cut and its burrows, before the reliefs
}

void FindsOnCut::onFirstFrame() {
    Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    if (!ground) return;
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        if (edit.action == TerrainAction::Dig) strokes.push_back(edit);
    });
}

// Where the stick and the buttons would hide it. What is new in the picture appears well clear of them.
static bool isUnderThumbs(vec3 place, bool isShown) {
    constexpr float stick = 0.54f, buttons = 0.68f, touches = 0.1f; // of the picture's height, from its lower corners
    const Ref<Camera> camera = Camera::main();
    if (!camera) return false;
    const View view = camera->view();
    // What lies outside the picture comes in at the nearest place of its edge.
    const vec2 at = glm::clamp(vec2(view.toScreen(place)), vec2(0), view.pixels) / view.pixels.y;
    const float clear = isShown ? touches : 0;
    return glm::length(at) < stick - clear || glm::distance(at, vec2(view.aspect(), 0)) < buttons - clear;
}

static bool isInPicture(const EarthCut& earth, vec3 place) {
    constexpr vec2 picture{12, 8}; // metres from its middle
    const vec2 off = glm::abs(earth.strewnAt(place) - earth.strewnAt(earth.point()));
    return earth.isOpen() && off.x < picture.x && off.y < picture.y;
}

// What the player has seen keeps its place, and what is new looks for room between.
void FindsOnCut::onAfterFrame() {
    Ref<EarthCut> earth = EarthCut::present();
    if (!earth) return;
    gleaming.clear();
    const auto before = std::ptrdiff_t(shown.size()); // they keep their room until all have been asked
    constexpr float near = 18, far = 24;              // metres before or behind the cut
    Ref<Reliefs> reliefs = earth->get<Reliefs>();
    for (const Ref<SceneObject>& object : get<UndergroundItemSpawner>()->SpawnedItems()) {
        const Ref<UndergroundItemBase> item = object ? object->get<UndergroundItemBase>() : nullptr;
        if (!item || item->IsTaken()) continue;
        const vec3 place = item->SeenAt(*earth);
        const bool isShown = item->IsShown();
        const float away = std::abs(earth->before(item->Place()));
        const bool hasRoom = away < far && isInPicture(*earth, place) && (isShown || HasRoom(*earth, place));
        const bool isNear = away < near || isShown;
        if (hasRoom && isNear && IsStruck(place)) item->DigOut();
        const auto isInEarth = [&] { return earth->toHole(place) > 0 && !isUnderThumbs(place, isShown); };
        const bool isSeen = hasRoom && isNear && (item->IsDugOut() || isInEarth());
        item->ShowOnCut(*earth, _finder->position(), isSeen);
        if (isSeen) shown.push_back(place);
        if (isSeen && reliefs) reliefs->keepFree(place, 1.2f);
        if (hasRoom && !isNear && earth->toHole(place) > 0.5f) gleaming.push_back(place);
    }
    shown.erase(shown.begin(), shown.begin() + before);
    if (earth->isWide()) strokes.clear();
    keptFree.clear();
}

bool FindsOnCut::HasClaimed(vec3 place, float room) const {
    return std::ranges::any_of(shown, [&](vec3 find) { return glm::distance(find, place) < room; });
}

// In the hole that a stroke has torn, or sticking out of its wall: none of what was seen there is lost.
bool FindsOnCut::IsStruck(vec3 place) const {
    constexpr float sticksOut = 0.6f; // metres
    return std::ranges::any_of(strokes, [place](const TerrainEdit& stroke) {
        return glm::distance(stroke.position, place) < stroke.size + sticksOut;
    });
}

// Beside burrows and other finds.
bool FindsOnCut::HasRoom(const EarthCut& earth, vec3 place) const {
    constexpr float apart = 2.8f, toBurrow = 1.7f, room = 1.3f; // metres: coins lie on both sides of each
    const auto isNear = [place](vec3 kept) { return glm::distance(kept, place) < room + toBurrow; };
    return earth.toBurrow(place) > toBurrow && !HasClaimed(place, apart) && std::ranges::none_of(keptFree, isNear);
}

void FindsOnCut::drawEffects(const View&) {
    Ref<EarthCut> earth = EarthCut::present();
    if (!earth) return;
    const vec3 up = axisUp * 0.8f, right = glm::cross(axisUp, earth->toEye()) * 1.7f; // of the dark hollow round each
    const Color dark = Color::hex(0x3A1420); // black would be soot on light earth
    for (vec3 place : shown)
        worldRenderer().effects.decal(place + earth->toEye() * 0.02f, right, up,
                                      {dark.withAlpha(0.5f * earth->toHole(place)), EffectKind::Blob, false});
    constexpr float rest = 2; // seconds between two sparks
    const Color gold = Color::hex(0xFFE28A);
    for (vec3 place : gleaming) {
        const float time = wrap(float(std::fmod(gameClock.time, rest)) + place.x + place.y, rest);
        const float spark = std::max(0.f, std::sin(time * pi * 2));
        worldRenderer().effects.card(place, vec2(1.6f), {gold.withAlpha(0.16f)}, 0, 0.5f);
        if (time < rest / 4)
            worldRenderer().effects.card(place, vec2(0.6f * spark), {gold, EffectKind::Sparkle}, 0, 0.6f);
    }
}
