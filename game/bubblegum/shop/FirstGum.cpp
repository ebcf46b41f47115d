#include "game/bubblegum/shop/FirstGum.h"

#include "engine/scene/World.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(FirstGum) { NEEDED(gum) }

void FirstGum::onFirstFrame() { _player = World::findByTag("Player"); }

bool FirstGum::IsDue() const {
    const Ref<PlayerData::PlayerDataManager> owned = PlayerData::PlayerDataManager::Instance();
    const bool isHere = _player && std::abs(_player->position().y - object().position().y) < 5;
    return !_isKnown && isHere && owned->BubblesPerChew() < gum->BubblesPerChew() && owned->CanAfford(gum->Price());
}

void FirstGum::onFrame() {
    const Ref<SceneObject> here = &object();
    if (!IsDue())
        Tutorial_Arrow_Manager::StopLeadingTo(here);
    else if (!Tutorial_Arrow_Manager::IsPointing()) // a full balloon comes first
        Tutorial_Arrow_Manager::PointTo(
            {.Start = _player, .End = here, .ReachedThreshold = 3, .OnReached = [self = Ref<Self>(this)] {
                 self->_isKnown = true;
             }});
}

} // namespace Game::Pelodrin::Shop
