/*
 * Picks a special swing for some strokes and celebrates them when they strike. Next is asked twice
 * for each stroke: when the animation starts, to set the swing, and in Strike, to choose the
 * impacts. Both get the same answer because the count grows only in between strokes, so a swing
 * that never strikes is simply offered again.
 */
#include "game/dig/player/body/Flourish.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/TerrainRenderer.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character {

DESCRIBE(Flourish) {}

// The greatest must stay a multiple of great, since fireworks are considered only within a Roll.
constexpr int small = 3, great = 10, greatest = 50; // strokes from one to the next

void Flourish::onCreate() {
    for (const char* impact : {"heave", "great_clap", "dwellers/fireworks"}) Impact::expect(impact);
    const Ref<Movement::IDigController> pickaxe = get<Movement::IDigController>();
    pickaxe->OnDigAnimationStart.add(
        this, [this, body = object().getBelow<Animator>()] { body->setFloat("Swing", float(Next())); });
    pickaxe->OnDigPerformed.add(this, &Self::Strike);
}

Flourish::Way Flourish::Next() const {
    const int next = _strokes + 1;
    if (next % great == 0) return Roll;
    // Stroke 3 is a Leap, 6 a Whirl, 9 a Leap again; 30 has already become a Roll above.
    return next % small ? None : next / small % 2 ? Leap : Whirl;
}

void Flourish::Strike(vec3 place) {
    // Must come before the count goes up, or it would describe the following stroke.
    const Way way = Next();
    _strokes++;
    if (way == None) return;
    Impact::play("heave", place, {.tint = TerrainRenderer::dustAt(place)});
    if (way == Roll) Impact::play(_strokes % greatest ? "great_clap" : "dwellers/fireworks", object().position());
}

} // namespace DiggerMode::Character
