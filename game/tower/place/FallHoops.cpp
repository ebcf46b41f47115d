#include "game/tower/place/FallHoops.h"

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

static vec3 flat(vec3 way) { return way * vec3(1, 0, 1); }

void FallHoops::onFirstFrame() {
    Impact::expect("fall_hoop");
    _every = std::max(_every, 1.f), _colors = std::max(_colors, 1); // whatever content says
    _row->setActive(false);
}

void FallHoops::onFrame() {
    constexpr float worthIt = 12, near = 8; // metres
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const vec3 here = player->object().position(), foot = object().position();
    const bool falls = !player->IsClimbing() && player->Motor()->IsFalling() && length(flat(here - foot)) < near;
    _row->setActive(falls && (_row->activeSelf() || here.y > worthIt));
    if (_row->activeSelf()) {
        // In steps after which the colours are the same again.
        const float step = _every * float(_colors);
        _row->setLocalPosition({0, std::max(0.f, std::floor((here.y - foot.y - _below) / step)) * step, 0});
        Carry(*player);
    }
    Ring(here.y - foot.y);
}

void FallHoops::Carry(const TessarCharacter& player) const {
    constexpr float time = 0.35f, fastest = 7; // seconds; metres a second
    const vec3 way = flat(object().position() - player.object().position());
    const float speed = std::min(length(way) / time, fastest);
    if (speed > 0.01f) player.Controller()->move(normalized(way) * speed * gameClock.deltaTime);
}

void FallHoops::Ring(float height) {
    constexpr float pause = 0.14f; // seconds
    const int ahead = int(std::floor(height / _every));
    const bool isThrough = std::exchange(next, ahead) > ahead && _row->activeSelf();
    if (!isThrough || ahead < -1 || gameClock.time - lastRing < pause) return;
    lastRing = gameClock.time;
    Impact::play("fall_hoop", object().position() + axisUp * height);
}
