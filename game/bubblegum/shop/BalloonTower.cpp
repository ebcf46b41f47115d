/*
 * Makes a hidden balloon for each storage at the start, then rebuilds the tower on every frame.
 * Grow moves the widths towards what the player owns, GiveWay sets a common size, and Pile must
 * follow both, as it scales and stacks with their results. _owned parts the floors he has from the
 * one above them in the list, which still swells.
 */
#include "game/bubblegum/shop/BalloonTower.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"
#include "game/hub/moments/Moment.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(BalloonTower) { NEEDED(storages, balloon, animals, colors) }

void BalloonTower::onFirstFrame() {
    Impact::expect("giant");
    for (const Ref<Asset>& asset : Asset::loadAll(storages))
        _floors.push_back({.storage = refCast<Chewing::BubbleStorageSO>(asset)});
    // Grow and Pile rely on this order: the floors before the largest unlocked one count as owned,
    // too.
    std::ranges::sort(_floors, {}, [](const Floor& floor) { return floor.storage->MaxBubbles(); });
    for (Floor& floor : _floors) {
        floor.balloon = World::instantiate(balloon, &object());
        floor.balloon->setActive(false);
        floor.gum = floor.balloon->find("Gum")->get<ModelRenderer>();
        floor.somebody = floor.balloon->find("Somebody");
        floor.ears = floor.somebody->find("Ears")->get<ModelRenderer>();
        const auto animal = animals.upper_bound(floor.storage->MaxBubbles());
        // Takes the largest key that isn't above the capacity. With keys 10 and 50, a storage for
        // 30 gets the one of 10; one for 5 lies below all keys and gets the first.
        floor.ears->setModel(animal == animals.begin() ? animal->second : std::prev(animal)->second);
    }
    for (size_t i = 0; i < _floors.size(); i++)
        for (const auto& part : {_floors[i].gum, _floors[i].ears}) part->setTint(colors[i % colors.size()]);
}

void BalloonTower::onFrame() {
    constexpr float pace = 1.8f, calm = 1; // of what is left, each second; seconds
    const float dt = gameClock.deltaTime;
    const bool isHidden = Moment::isOn() || Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen();
    // Starts again from 0 with each window, so growth waits a full second after the last one has
    // closed.
    _seen = isHidden ? 0 : _seen + dt;
    if (!_owned) // yet: what he has from earlier stands there at once
        Grow(1);
    else if (_seen > calm) // he should see it
        Grow(std::min(pace * dt, 1.f));
    GiveWay(dt);
    Pile();
    LookAtHim();
}

void BalloonTower::Grow(float share) {
    constexpr float newest = 8, lighter = 0.83f; // metres; of the one below
    constexpr float bud = 0.6f, ripe = 2.6f;     // metres
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    // _owned stays 0 here, so the next frame tries again, still with the whole share.
    if (!player || !player->MaxBubbleStorage()) return;
    size_t owned = _floors.size();
    while (owned > 0 && !player->IsBubbleStorageUnlocked(_floors[owned - 1].storage)) owned--;
    for (size_t i = 0; i < std::min(owned + 1, _floors.size()); i++) {
        Floor& floor = _floors[i];
        // With three owned, their widths aim at 5.5, 6.6 and 8 metres, the newest being the
        // widest. The fourth lies between 0.6 and 2.6: half saved makes 1.6.
        const float width = i < owned ? newest * std::pow(lighter, float(owned - 1 - i))
                                      : lerp(bud, ripe, float(player->SavedFor(floor.storage->Price())));
        floor.width = lerp(floor.width, width, share);
        floor.balloon->setActive(true);
        floor.somebody->setActive(i < owned);
    }
    if (owned == _owned) return;
    // Coming from 0 there is no impact, so storages from earlier visits appear quietly.
    if (_owned) Impact::play("giant", _floors[owned - 1].balloon->position(), {.figure = &object(), .size = 4});
    _owned = owned;
}

// The newest stands lowest, and each sinks a little into the one below. They balance.
void BalloonTower::Pile() const {
    constexpr float pace = 1.1f, later = 0.6f, sway = 0.035f; // radians a second, from one to the next; of the height
    float height = 0;
    // Runs from the highest index down, so the swelling one, if there is one left, lies on the
    // ground and the newest owned rests on it. The test before the decrement keeps the unsigned
    // index from wrapping below 0.
    for (size_t i = std::min(_owned + 1, _floors.size()); i-- > 0;) {
        const Floor& floor = _floors[i];
        floor.balloon->setLocalScale(vec3(floor.width * _size));
        // The sway grows with height: none at the ground, up to 0.35 metres at 10. Each floor lags
        // behind the one below, so the tower bends like a wave.
        const float aside = sway * height * std::sin(pace * float(gameClock.time) - later * float(_owned - i));
        floor.balloon->setLocalPosition({aside, height + floor.width / 2, 0});
        // The next one starts 7 percent lower than the top of this one: on 8 metres it begins at
        // 7.44.
        height += 0.93f * floor.width;
    }
}

// Whoever has come down beside the island looks back at it, and would look into them.
void BalloonTower::GiveWay(float dt) {
    constexpr float near = 20, pace = 4; // metres; of the whole, each second
    const Ref<Camera> eye = Camera::main();
    // Without a camera the distance is infinite and the tower keeps its full size. Only the
    // distance over the ground counts, not the height.
    const vec3 way = eye ? eye->view().position - object().position() : vec3(INFINITY);
    _size = moveTowards(_size, glm::length(vec2(way.x, way.z)) < near ? 0 : 1, pace * dt);
}

void BalloonTower::LookAtHim() {
    const Ref<Camera> eye = Camera::main();
    // Only the yaw is set, so the tower stays upright even when seen from above.
    if (eye) object().setEuler({0, yawOf(eye->view().position - object().position()), 0});
}

} // namespace Game::Pelodrin::Shop
