/*
 * Counts each frame how many hoops lie below the player, and plays the tone of the one between
 * when that count changes by one.
 */
#include "game/bubblegum/course/HoopRow.h"

#include "engine/render/world/Camera.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(HoopRow) {
    NEEDED(tones)
    FIELDS(every, radius)
}

void HoopRow::onCreate() {
    Impact::expect("hoop");
    every = std::max(every, 1.f); // whatever content says
}

void HoopRow::onFrame() {
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const vec3 hero = eye->view().hero.middle;
    const vec3 place = object().toLocal(hero);
    const bool isAmong = glm::length(vec2(place.x, place.z)) < radius;
    // At 11 metres apart, 10 up gives 1 and 12 gives 2: the hoop between has index 1, as the
    // lowest lies at height 0.
    const int below = std::max(int(std::floor(place.y / every)) + 1, 0);
    const std::optional<int> before = std::exchange(_below, isAmong ? std::optional(below) : std::nullopt);
    // Without a count from the frame before, as on coming in from the side, nothing sounds.
    if (!before || !isAmong || std::abs(below - *before) != 1) return; // a portal passes none
    const size_t hoop = size_t(std::min(below, *before));
    Impact::play("hoop", hero, {.loudness = below > *before ? 1.0f : 0.4f, .sound = tones[hoop % tones.size()]});
}

} // namespace Game::Pelodrin::Platform
