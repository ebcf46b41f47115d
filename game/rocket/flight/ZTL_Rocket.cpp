#include "game/rocket/flight/ZTL_Rocket.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"

DESCRIBE(ZTL_Rocket) {}

constexpr float flightTime = 0.25f; // seconds to the player's back

void ZTL_Rocket::Init(Ref<ZTL_RocketConfig> config, bool isVIP) {
    _config = config;
    _isVIP = isVIP;
}

void ZTL_Rocket::onFirstFrame() {
    const vec3 place = object().localPosition();
    object().setLocalScale(vec3(0));
    _arrival = sequence()
                   .append(scaleTo(&object(), 1, 0.35f).ease(Ease::OutBack))
                   .join(moveAxisTo(&object(), Axis::Y, place.y + 1, 0.25f)
                             .ease(Ease::OutQuad)
                             .loops(2, LoopKind::BackAndForth));
}

void ZTL_Rocket::OnTriggerEnterFunc(ZTL_Character& character) {
    if (!character.IsPlayer() || std::exchange(_isTaken, true)) return;
    _arrival.kill();
    FlyTo(&character).forget();
}

Task<> ZTL_Rocket::FlyTo(Ref<ZTL_Character> character) {
    const vec3 start = object().position(), size = object().localScale();
    for (float time = 0; time < flightTime && character;) {
        time += gameClock.deltaTime;
        const float part = clamp01(time / flightTime);
        object().setPosition(lerp(start, character->Center(), part * part));
        object().setLocalScale(size * (1 - part));
        co_await nextFrame();
    }
    if (character) character->AddRocket(*this);
    OnReleased();
    World::destroy(&object());
}
