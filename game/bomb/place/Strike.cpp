#include "game/bomb/place/Strike.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/bomb/place/BlownThing.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/moments/Moment.h"

using DiggerMode::Character::Movement::IDigController;

DESCRIBE(Strike) {}

void Strike::onFirstFrame() {
    _thrower = World::findByTag("Player");
    auto thrower = _thrower ? _thrower->get<IDigController>() : nullptr;
    if (thrower)
        thrower->OnDigPerformed.add(this, [this, thrower](vec3 blast) { OnBlast(blast, thrower->DigPower()); });
}

void Strike::OnBlast(vec3 blast, float radius) {
    constexpr float felt = 0.05f, pause = 20; // part of its strength; seconds
    constexpr int least = 3, many = 5;
    if (gameClock.time < _quietUntil) return;
    int hit = 0;
    vec3 middle(0);
    for (const Ref<BlownThing>& thing : object().getAllBelow<BlownThing>())
        if (thing->Felt(blast, radius) > felt) hit++, middle += thing->object().position();
    if (hit < least) return;
    _quietUntil = gameClock.time + pause;
    constexpr float ahead = 9, above = 2.4f; // metres: the eye sees him whole, and over him all that falls
    const vec3 hero = _thrower->position(), way = middle / float(hit) - hero;
    const vec3 there = hero + normalized(way * vec3(1, 0, 1)) * ahead + axisUp * above;
    Moment::play("strike", {.words = hit >= many ? "Strike!" : "Boom!", .place = there});
}
