#include "game/bubblegum/chewing/HopsAlong.h"

#include "engine/scene/World.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Squash.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(HopsAlong) {
    FIELDS(highest)
    OPERATIONS(Hop)
}

void HopsAlong::onFirstFrame() { _hero = World::findByTag("Player"); }

void HopsAlong::Hop() {
    constexpr float near = 45, calm = 0.25f; // metres; share of the room that has to be full
    if (!_hero || glm::distance(_hero->position(), object().position()) > near) return;
    const float full = PlayerData::PlayerDataManager::Instance()->FullShare();
    if (full <= calm) return;
    const float share = highest * (full - calm) / (1 - calm);
    for (const Ref<SceneObject>& one : object().children()) Squash::hit(*one, share, 2, 0.35f);
}

} // namespace Game::Pelodrin::Chewing
