/*
 * Squashes each direct child of its object by a share taken from the player's storage, unless he
 * is missing or more than 45 metres away.
 */
#include "game/bubblegum/chewing/HopsAlong.h"

#include "engine/scene/World.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Squash.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(HopsAlong) {
    FIELDS(highest)
    OPERATIONS(Hop, Leap)
}

void HopsAlong::onFirstFrame() { _hero = World::findByTag("Player"); }

void HopsAlong::Hop() {
    constexpr float calm = 0.25f; // share of the room that has to be full
    const float full = PlayerData::PlayerDataManager::Instance()->FullShare();
    // Rises from nothing at a quarter full, so there is no sudden start: 0.625 full gives half of
    // highest, 1 gives all of it.
    if (full > calm) Squeeze(highest * (full - calm) / (1 - calm), 2, 0.35f);
}

void HopsAlong::Leap(int64_t popped) {
    Squeeze(2.5f * highest * PlayerData::PlayerDataManager::Instance()->ShareOf(popped), 1.6f, 0.6f);
}

void HopsAlong::Squeeze(float share, float pace, float fade) const {
    constexpr float near = 45; // metres
    if (!_hero || glm::distance(_hero->position(), object().position()) > near) return;
    for (const Ref<SceneObject>& one : object().children()) Squash::hit(*one, share, pace, fade);
}

} // namespace Game::Pelodrin::Chewing
