#include "game/bomb/player/ChainBlast.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/NextOf.h"
#include "game/core/impact/Impact.h"
#include "game/dig/bots/Dwellers.h"

namespace BombMode::Character {

static constexpr float first = 0.3f, pause = 0.24f; // seconds from the bomb to the first pocket, and to the next one
// Degrees: down beside the player, and up again on his other side.
static constexpr std::array angles{30.f, -25.f, 205.f};
static constexpr float finale = first + pause * angles.size();

DESCRIBE(ChainBlast) {
    NEEDED(_kinds)
    FIELDS(_every)
    d.order(3); // after the earth was cut
}

void ChainBlast::onFirstFrame() {
    dwellers = World::find<DiggerMode::NPC::Dwellers>();
    thrower = World::findByTag<Movement::BombController>("Player");
    if (!thrower) return;
    for (const std::string& one : _kinds) Impact::expect("pockets/" + one);
    thrower->OnExplosionPerformed.add(this, &Self::Feel);
}

void ChainBlast::Feel(vec3 blast) {
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth || !earth->isWide() || ++blasts < _every || (dwellers && dwellers->IsSomebodyHere())) return;
    blasts = 0;
    time = 0;
    kind = nextOf(_kinds, next);
    side = -side;
    const float radius = thrower->HoleRadius(), before = earth->before(blast);
    hole = std::sqrt(std::max(0.f, radius * radius - before * before));
    middle = earth->strewnAt(blast);
}

void ChainBlast::onAfterFrame() {
    if (time < 0) return;
    constexpr float over = 3.4f; // seconds
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth || !earth->isWide() || time > over) return void(time = -1);
    const float before = std::exchange(time, time + gameClock.deltaTime);
    for (size_t pocket = 0; pocket < angles.size(); pocket++) Open(*earth, pocket, before);
    if (before < finale && time >= finale) Impact::play("dwellers/" + kind, earth->point() - earth->toEye() * 0.7f);
}

void ChainBlast::Open(EarthCut& earth, size_t pocket, float before) {
    constexpr float opens = 0.12f, cavesIn = 2.4f, gone = 3; // seconds
    constexpr float smallest = 0.9f, grows = 0.12f;          // metres; each is larger than the one before it
    const float size = std::sqrt(thrower->HoleRadius() / thrower->plainBomb);
    const float start = first + pause * float(pocket), angle = glm::radians(angles[pocket]);
    if (time < start) return;
    const vec2 way = vec2(side * std::cos(angle), std::sin(angle));
    const vec3 place = earth.placeOf(middle + way * (hole + 0.35f * size));
    const float room = (smallest + grows * float(pocket)) * size;
    const float open =
        ease(Ease::OutBack, clamp01((time - start) / opens)) * (1 - glm::smoothstep(cavesIn, gone, time));
    if (open > 0) earth.burrow(place, room * open);
    if (before < start) Impact::play("pockets/" + kind, place + earth.toEye() * 0.5f, {.size = room});
}

} // namespace BombMode::Character
