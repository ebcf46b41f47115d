/*
 * Finds the player by his tag on the first frame, gives him a height tracker and a coin calculator
 * if he lacks them, and hands him to each display that is set. Without a player nothing is
 * connected, and there is no second try.
 */
#include "game/tower/hud/ClimbRewardManager.h"

#include "engine/scene/World.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/hud/HeightDisplayUI.h"
#include "game/tower/hud/RewardDisplayUI.h"
#include "game/tower/hud/WorldRewardUI.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(ClimbRewardManager) { FIELDS(heightDisplayUI, rewardDisplayUI, worldRewardUI, addComponentsToPlayerAtRuntime) }

void ClimbRewardManager::onFirstFrame() {
    const Ref<SceneObject> player = World::findByTag("Player");
    if (!player) return;
    // Has to come before the displays are told: RewardDisplayUI subscribes to the player's
    // calculator without checking that he has one.
    if (addComponentsToPlayerAtRuntime) {
        if (!player->get<IHeightTracker>()) player->add<HeightTracker>();
        if (!player->get<ICoinRewardCalculator>()) player->add<CoinRewardCalculator>();
    }
    if (heightDisplayUI) heightDisplayUI->SetReferencesToPlayer(player);
    if (rewardDisplayUI) rewardDisplayUI->SetReferencesToPlayer(*player);
    if (worldRewardUI) worldRewardUI->SetReferencesToPlayer(*player);
}
