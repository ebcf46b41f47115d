/*
 * Plays a cheer from the guest and makes the player twirl as he climbs past this object's height.
 * Each frame predicts where he will shortly be and compares that with the last frame.
 */
#include "game/tower/place/Terrace.h"

#include "game/core/impact/Impact.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Antics;
using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(Terrace) { NEEDED(_guest, _cheers) }

void Terrace::onFirstFrame() {
    for (const std::string& cheer : _cheers) Impact::expect(cheer);
}

void Terrace::onFrame() {
    constexpr float early = 0.12f, near = 1.5f; // seconds and metres before he passes
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const float soon = player->object().position().y + near + early * player->get<ClimbController>()->ClimbSpeed();
    const bool isAhead = soon < object().position().y;
    // The exchange stands first so that the state is kept up even while he isn't climbing. Only
    // the change from ahead to passed goes on, so a fall past it stays quiet.
    if (!std::exchange(_isAhead, isAhead) || isAhead || !player->get<ClimbController>()->IsActivelyClimbing()) return;
    Impact::play(_cheers[cheered++ % _cheers.size()], _guest->position() + axisUp * 1.8f, {.figure = _guest});
    player->get<Antics>()->Twirl();
}
