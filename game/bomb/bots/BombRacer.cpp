/*
 * Reduces a rival's descent to two heights: Race lowers the floor in steps after the player, and
 * Fall lets the soles drop to it. The body is placed separately, through Appear and Disappear,
 * while the depth tracker hears of a changed height whether she is seen or not.
 */
#include "game/bomb/bots/BombRacer.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/dig/DepthTracker.h"

namespace BombMode::Character::NPC {

DESCRIBE(BombRacer) { NEEDED(_body, _depth) }

void BombRacer::onCreate() { bodyPlace = _body->localPosition(); }
void BombRacer::onFirstFrame() { player = World::findByTag("Player"); }

void BombRacer::Appear(vec3 soles, quat rotation) {
    const bool wasThere = std::exchange(isSeen, true);
    seenAt = soles;
    Show(*_body, soles, rotation);
    if (!wasThere) Settle(*_body, true);
}
void BombRacer::Disappear() {
    isSeen = false;
    _body->setLocalPosition(bodyPlace);
    _body->setLocalRotation(noRotation);
    _body->setLocalScale(vec3(1));
    Settle(*_body, false);
}

void BombRacer::onFrame() {
    constexpr float begins = -2; // metres
    const float soles = player ? player->position().y - 0.5f : 0, before = height;
    // Soles count as half a metre under the player's position, so the race needs him below y =
    // -1.5. Above that, a hidden racer starts over from 0, while a visible one keeps her depth.
    if (soles < begins)
        Race(soles);
    else if (!isSeen)
        height = floor = 0;
    Fall();
    if (height != before) _depth->UpdateDepth(axisUp * height);
}

void BombRacer::Race(float playersSoles) {
    if (gameClock.time > changesMind) {
        ahead = effectRandom.range(-1.8f, 0.9f);
        changesMind = gameClock.time + effectRandom.range(7.f, 12.f);
    }
    constexpr float least = 1, far = 3; // metres
    // Floor -4, player's soles -6 and ahead 0.5 aim at -6.5, so way is 2.5 and she blasts once the
    // wait is over. More than 3 behind, the next wait is a third as long.
    const float way = floor - (playersSoles - ahead);
    if (way < least || gameClock.time < nextBlast) return;
    nextBlast = gameClock.time + effectRandom.range(2.2f, 3.2f) / (way > far ? 3 : 1);
    floor -= std::min(way, effectRandom.range(2.f, 3.f));
    if (!isSeen) return;
    constexpr float little = 0.35f; // of the player's
    Impact::play("blast", seenAt,
                 {.tint = TerrainRenderer::dustAt(seenAt), .strength = 0.15f, .size = little, .loudness = little});
    Impact::play("bombs/plain", seenAt, {.size = little});
}

void BombRacer::Fall() {
    const float dt = gameClock.deltaTime;
    // Speed builds up while she is above the floor; the next line stops her exactly there, and the
    // frame after sets the speed to 0.
    falling = height > floor ? falling - Physics::gravity.y * dt : 0;
    height = std::max(floor, height - falling * dt);
}

} // namespace BombMode::Character::NPC
