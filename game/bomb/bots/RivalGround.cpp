/*
 * Judges where rivals' bombs may open the ground, and heals it afterwards. A throw is tested by
 * trying the opening rule at points along its way. Each hole reported as opened joins a list that
 * is gone through every frame, and old ones are filled in again. The player's own holes are kept
 * in a second list, because a rival's hole that overlaps one of them is left as it is. Both lists
 * are emptied when the whole ground is renewed.
 */
#include "game/bomb/bots/RivalGround.h"

#include "engine/base/Clock.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/bomb/player/BombController.h"
#include "game/core/impact/Impact.h"

namespace BombMode::Character::NPC {

DESCRIBE(RivalGround) { NEEDED(entrance, giantThing) }

static float apart(vec3 a, vec3 b) { return glm::distance(vec2(a.x, a.z), vec2(b.x, b.z)); }

bool RivalGround::Crater::Meets(const Crater& other) const {
    return glm::distance(place, other.place) < radius + other.radius;
}

void RivalGround::onFirstFrame() {
    Impact::expect("burrow");
    ground = World::find<TerrainRuntime>();
    player = World::findByTag("Player");
    auto thrower = player ? player->get<Movement::BombController>() : nullptr;
    if (!ground || !thrower) return;
    thrower->OnDigPerformed.add(this, [this, thrower](vec3 place) {
        playersCraters.push_back({place, thrower->HoleRadius(), gameClock.time});
    });
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        // Closing a crater modifies the ground too; without this test one small repair could make
        // all other craters forgotten.
        if (edit.renews(ground->field().bounds())) craters = playersCraters = {};
    });
}

bool RivalGround::MayOpen(vec3 place, float radius) const {
    constexpr float deepest = 6, deepestBomb = 2.2f;                            // metres
    constexpr float roundEntrance = 9, roundGiantThing = 7.5f, roundPlayer = 3; // metres from a crater's rim
    // Height counts from the lawn at zero: at -2 a radius of 3 reaches down to -5 and passes,
    // while a radius of 4 reaches -6 and is refused. The distances ignore height.
    return place.y > -deepestBomb && place.y - radius > -deepest &&
           apart(place, entrance->position()) > radius + roundEntrance &&
           apart(place, giantThing->position()) > radius + roundGiantThing &&
           (!player || apart(place, player->position()) > radius + roundPlayer);
}

bool RivalGround::MayThrow(vec3 from, vec3 to, float radius) const {
    // The sixth step lies beyond the aim: a throw over 10 metres is tested at 2, 4, 6, 8, 10 and
    // 12. Only the last three must be lawn within the field, so a bomb may fly over holes.
    for (int fifth = 1; fifth <= 6; fifth++) {
        const vec3 place = lerp(from, to, float(fifth) / 5);
        if (!MayOpen({place.x, 0, place.z}, radius)) return false;
        // From the field's rim it would come back.
        if (fifth >= 4 && (!ground->field().isOpen(place) || !IsLawn(place))) return false;
    }
    return true;
}

void RivalGround::HasOpened(vec3 place, float radius) { craters.push_back({place, radius, gameClock.time}); }

bool RivalGround::IsLawn(vec3 place) const {
    return !ground || !ground->field().isOpen(place) ||
           (ground->field().solid({place.x, -0.4f, place.z}) && !ground->field().solid({place.x, 0.4f, place.z}));
}

vec3 RivalGround::NearestLawn(vec3 from) const {
    constexpr float room = 1; // metres round him
    // Rings grow by a metre, with twelve directions in each, so the first hit is the nearest to
    // within about a metre. If no ring has room, the entrance serves.
    for (float distance = room; distance < 30; distance += room)
        for (int turn = 0; turn < 360; turn += 30) {
            const vec3 way = fromEuler(0, float(turn), 0) * axisForward;
            const vec3 place = vec3(from.x, 0, from.z) + way * distance;
            if (IsLawn(place) && IsLawn(place + way * room) && (!player || apart(place, player->position()) > 2 * room))
                return place;
        }
    return entrance->position();
}

void RivalGround::onFrame() {
    constexpr double closing = 12; // seconds after the blast
    std::erase_if(craters, [this](const Crater& crater) {
        if (gameClock.time < crater.time + closing) return false;
        // Forgotten without being closed, since the reset would also fill part of the player's
        // hole.
        if (std::ranges::any_of(playersCraters, [&](const Crater& other) { return crater.Meets(other); })) return true;
        // Rivals leave a hole at once; those on its rim are lifted a little.
        if (player && glm::distance(player->position(), crater.place) < crater.radius + 1) return false;
        // A crater that the player is still in or near stays listed and is tried again each frame
        // until he has gone.
        Close(crater);
        return true;
    });
}

void RivalGround::Close(const Crater& crater) const {
    constexpr float rim = 0.5f; // metres
    ground->modify({.position = crater.place, .action = TerrainAction::Reset, .size = crater.radius + rim});
    Impact::play("burrow", {crater.place.x, 0, crater.place.z}, {.tint = TerrainRenderer::dustAt(crater.place)});
}

} // namespace BombMode::Character::NPC
