#include "game/bubblegum/islands/WayUp.h"

#include "engine/scene/World.h"
#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/islands/IslandDataManager.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(WayUp) {}

void WayUp::onFirstFrame() { _player = World::findByTag("Player"); }

void WayUp::onDisable() { Tutorial_Arrow_Manager::StopLeadingTo(&object()); }

bool WayUp::IsDue() const {
    const vec3 way = _player->position() - object().position();
    const Ref<PlayerData::PlayerDataManager> player = PlayerData::PlayerDataManager::Instance();
    if (std::abs(way.y) > 5 || glm::length(way) > 40) return false; // he is on another island
    // Who has bought no gum learns first what popping brings.
    const bool isNewcomer = player->BubblesPerChew() == 1 && !Selling::BubbleSellingGameLogic::WasPlayerAtAny();
    if (!player->IsStorageFull() || isNewcomer) return false;
    return IslandDataManager::Instance()->IsAboveAllUnlocked(NextSteps::IslandInReach());
}

void WayUp::onFrame() {
    const Ref<SceneObject> here = &object();
    if (!_player || !IsDue()) return Tutorial_Arrow_Manager::StopLeadingTo(here);
    if (Tutorial_Arrow_Manager::Goal() == here) return;
    UINotificationText::Hide();          // it says that he should pop them
    constexpr float clear = 3, onIt = 1; // metres: nearer arrows would show through his balloon
    Tutorial_Arrow_Manager::PointTo({.Start = _player, .End = here, .OffsetStart = clear, .ReachedThreshold = onIt});
}

} // namespace Game::Pelodrin::Island
