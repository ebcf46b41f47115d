#include "game/tower/hud/ClimbRewardManager.h"

#include "engine/scene/World.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/hud/RewardDisplayUI.h"
#include "game/tower/hud/WorldRewardUI.h"

DESCRIBE(ClimbRewardManager) { NEEDED(rewardDisplayUI, worldRewardUI) }

void ClimbRewardManager::onFirstFrame() {
    Ref<SceneObject> player = World::findByTag("Player");
    if (!player || !player->get<RiridAzaDuvu::Character::Movement::CoinRewardCalculator>()) return;
    rewardDisplayUI->SetReferencesToPlayer(*player);
    worldRewardUI->SetReferencesToPlayer(*player);
}
