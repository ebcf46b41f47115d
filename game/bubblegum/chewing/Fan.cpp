/*
 * Shows a figure once the player's storage limit reaches room, turns it to him while he is near,
 * and triggers its greeting. Near also asks for an active figure, so a hidden one neither turns
 * nor greets.
 */
#include "game/bubblegum/chewing/Fan.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(Fan) {
    NEEDED(figure)
    FIELDS(room)
    OPERATIONS(Encourage, Cheer)
}

void Fan::onFirstFrame() {
    Impact::expect("hello");
    _hero = World::findByTag("Player");
}

bool Fan::HasHeroNear() const {
    constexpr float near = 20; // metres
    return _hero && figure->object().active() && glm::distance(_hero->position(), object().position()) < near;
}

void Fan::onFrame() {
    const auto player = PlayerData::PlayerDataManager::Instance();
    figure->object().setActive(player && player->MaxBubbleStorage() >= room);
    if (!HasHeroNear()) return;
    constexpr float pace = 4; // of what is left, each second
    const vec3 way = _hero->position() - object().position();
    // Turns by a share of the angle left: a frame of 0.05 seconds takes a fifth of it, and the cap
    // of 1 keeps a long frame from overshooting.
    const float left = shortestAngle(object().euler().y, yawOf(way));
    object().setEuler({0, object().euler().y + left * std::min(pace * float(gameClock.deltaTime), 1.f), 0});
}

void Fan::Encourage() {
    constexpr float thrilling = 0.75f; // share that is full
    const bool isNearlyFull = PlayerData::PlayerDataManager::Instance()->FullShare() >= thrilling;
    // Greets only on the rise to three quarters. The exchange comes before the test for nearness,
    // so a rise far from him is used up without a greeting.
    if (std::exchange(_isThrilled, isNearlyFull) < isNearlyFull && HasHeroNear()) figure->setTrigger("Greets");
}

void Fan::Cheer(int64_t bubbles) {
    if (!HasHeroNear()) return;
    figure->setTrigger("Greets");
    if (bubbles < PlayerData::PlayerDataManager::Instance()->MaxBubbleStorage()) return;
    constexpr float hands = 1.2f, inChorus = 0.35f; // metres up; loudness
    Impact::play("hello", object().position() + axisUp * hands, {.figure = &figure->object(), .loudness = inChorus});
}

} // namespace Game::Pelodrin::Selling
