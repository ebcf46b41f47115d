/*
 * Remembers the greatest height that the player has climbed to and shows a flag there. When he
 * climbs above it the flag shrinks away and its place moves up with him; once he no longer climbs,
 * it grows again where he got to.
 */
#include "game/tower/place/HighFlag.h"

#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Antics;
using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(HighFlag) { NEEDED(_top) }

void HighFlag::onFirstFrame() {
    Impact::expect("past_flag");
    object().setLocalScale(vec3(0));
}

void HighFlag::onFrame() {
    constexpr float worthIt = 8, hand = 0.5f, size = 0.6f, pops = 0.2f; // metres; share of the model's size; seconds
    constexpr float nearTop = 3;                                        // metres: higher up it would stand in the air
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const vec3 here = player->object().position(), place = object().position();
    const bool isClimbing = player->get<ClimbController>()->IsClimbing();
    isCarried = isCarried && isClimbing;
    const bool isGoal = highest > 0 && highest < _top->position().y - nearTop;
    shown = moveTowards(shown, isGoal && !isCarried ? 1 : 0, gameClock.deltaTime / pops);
    object().setLocalScale(vec3(size * shown));
    // Below the record nothing more happens, so highest and the flag's place only ever rise.
    if (!isClimbing || here.y <= highest) return;
    // The exchange marks the flag as carried even when the old record is too low for a cheer, so
    // each climb cheers once at most. The very first, from a record of 0, passes in silence.
    if (!std::exchange(isCarried, true) && highest > worthIt) {
        Impact::play("past_flag", here + axisUp);
        player->get<Antics>()->Twirl();
    }
    highest = here.y;
    object().setPosition({place.x, here.y + hand, place.z});
}
