/*
 * Puts a row of hoops round a falling player and plays an impact as he drops through each. The row
 * follows him sideways but changes height only by whole rounds of colours, so it seems to hang
 * still. Ring runs in every frame with a player, after the row has been shown or hidden.
 */
#include "game/tower/place/FallHoops.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/physics/CapsuleMover.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(FallHoops) {
    NEEDED(_row)
    FIELDS(_every, _colors, _below)
}

void FallHoops::onFirstFrame() {
    Impact::expect("fall_hoop");
    // Both are factors of a divisor in onFrame, so neither may be 0.
    _every = std::max(_every, 1.f), _colors = std::max(_colors, 1); // whatever content says
    _row->setActive(false);
}

void FallHoops::onFrame() {
    constexpr float worthIt = 12, near = 12; // metres
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const vec3 here = player->object().position(), foot = object().position();
    const bool falls = player->Motor()->IsFalling() && length((here - foot) * vec3(1, 0, 1)) < near;
    // He must be above 12 metres for the row to appear, but once there it stays below that height
    // until he lands or drifts away.
    _row->setActive(falls && (_row->activeSelf() || here.y > worthIt));
    if (_row->activeSelf()) {
        // In steps after which the colours are the same again.
        const float step = _every * float(_colors);
        // With the defaults a step is 63 metres: at 300 above the foot, (300 - 90) / 63 rounds
        // down to 3, so the row starts at 189. It never starts below the foot.
        const float up = std::max(0.f, std::floor((here.y - foot.y - _below) / step)) * step;
        _row->setPosition({here.x, foot.y + up, here.z});
        LeadToPath(*player);
    }
    Ring(*player);
}

// Wherever he has left the roof: great landings are seen from the front, with the tower behind him.
void FallHoops::LeadToPath(const TessarCharacter& player) const {
    constexpr float pace = 1.2f; // of what is left, each second
    const vec3 way = (object().position() - player.object().position()) * vec3(1, 0, 0);
    // The clamp keeps a long frame from carrying him past the middle.
    player.Controller()->move(way * clamp01(pace * gameClock.deltaTime));
}

void FallHoops::Ring(const TessarCharacter& player) {
    constexpr float pause = 0.14f; // seconds
    const vec3 here = player.object().position();
    const int ahead = int(std::floor((here.y - object().position().y) / _every));
    // The exchange comes first so that next is kept up to date even while the row is hidden. With
    // hoops 9 metres apart, a fall from 28 to 26 goes from 3 to 2 and counts.
    const bool isThrough = std::exchange(next, ahead) > ahead && _row->activeSelf();
    if (!isThrough || ahead < -1 || gameClock.time - lastRing < pause) return;
    lastRing = gameClock.time;
    SceneObject& figure = player.object().getBelow<Animator>()->object();
    Impact::play("fall_hoop", figure.position() + axisUp, {.figure = &figure, .rides = true});
}
