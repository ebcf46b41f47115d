#include "game/tower/place/NextClimb.h"

#include "engine/base/Clock.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(NextClimb) {}

constexpr float calm = 1; // second, in which his coins fly in, and stalls find out what he can pay

void NextClimb::onAfterFrame() {
    constexpr float high = 3, patience = 6; // metres; seconds
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const bool isAbove = player->get<ClimbController>()->IsClimbing() || player->object().position().y > high;
    const bool isAsked = PopupManager::Count() > 0; // what he buys, or at first whether he takes his pay
    if (isAsked) LeadAgain();
    _isAway |= isAbove || isAsked || _below > patience;
    const bool isPaid = Tutorial_Arrow_Manager::IsSeen(); // not while it is counted over him
    _below = isAbove || !isPaid || (isAsked && _below < calm) ? 0 : _below + gameClock.deltaTime;
}

bool NextClimb::IsDue() const { return _isAway && _below >= calm; }
