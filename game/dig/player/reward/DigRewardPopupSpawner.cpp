/*
 * Places a pooled number near each hole, gives it its text and size, and sends coins off from the
 * digger. On the lawn the number stands at the hole plus spawnOffset; deeper down InEarth first
 * moves it aside, and Size makes it grow from dig to dig. The number itself goes back to the pool
 * when its animation ends, or earlier when the digger returns to the surface.
 */
#include "game/dig/player/reward/DigRewardPopupSpawner.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/WallSights.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/player/reward/DigRewardPopupWorldSpace.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DigRewardPopupSpawner) {
    FIELDS(popupPrototype, spawnOffset, inEarth, besideFinds, useRandomOffset, randomOffsetRange, comesAlong,
           preloadCount)
    OPERATIONS(SetPreloadCount)
    d.within("preloadCount", 0, 100);
}

void DigRewardPopupSpawner::onFirstFrame() {
    SpawnPool::Preload(popupPrototype, preloadCount);
    // Just the newest one is taken away; older ones run out by themselves.
    if (auto wayHome = get<Management::ReturnToSurfaceController>())
        wayHome->OnReturnedToSurface.add(this, [this] { SpawnPool::Despawn(shown); });
}

void DigRewardPopupSpawner::SpawnRewardPopup(vec3 position, double rewardAmount) {
    const vec3 place = (IsOnLawn() ? position : InEarth(position)) + spawnOffset + Jitter();
    Ref<SceneObject> popup = SpawnPool::Spawn(popupPrototype, place, noRotation, comesAlong ? &object() : nullptr);
    // Without a number no coins fly, and the count in Size stays where it was.
    if (!popup) return;
    shown = popup;
    LetCoinsFly(rewardAmount);
    if (auto text = popup->get<DigRewardPopupWorldSpace>()) text->SetReward(rewardAmount, Size());
}

vec3 DigRewardPopupSpawner::InEarth(vec3 hole) const {
    const Ref<EarthCut> earth = EarthCut::present();
    const auto tool = get<Movement::IDigController>();
    // Square to the eye's direction and level, so the number moves across the picture and not
    // towards the eye.
    const vec3 right = earth ? glm::cross(earth->toEye(), axisUp) : axisRight;
    const Ref<WallSights> sights = besideFinds ? World::running<WallSights>() : nullptr;
    const vec3 way = right * inEarth.x * (sights ? sights->freeSide() : 1) + axisUp * inEarth.y;
    // A hole twice as wide as a plain bomb's pushes the number twice as far; without a tool
    // inEarth counts as it stands.
    return hole + way * (tool ? tool->HoleRadius() / tool->plainBomb : 1);
}

// Asks for the digger's own height, not the hole's. The first metre down still counts as lawn.
bool DigRewardPopupSpawner::IsOnLawn() const { return object().position().y > -1; }

// He is paid the same for long. So down there each number is larger than the last one, up to a great one.
float DigRewardPopupSpawner::Size() {
    constexpr float largest = 1.35f;
    constexpr int great = 5; // times from one to the next
    // Below the lawn paid runs 1, 2, 3, 4, 5 and then 1 again, as 5 % 5 + 1 = 1. The sizes are 1,
    // 1.0875, 1.175, 1.2625 and 1.35. On the lawn it is 0, which the max below turns into size 1
    // as well.
    paid = IsOnLawn() ? 0 : paid % great + 1;
    return lerp(1, largest, float(std::max(paid - 1, 0)) / float(great - 1));
}

vec3 DigRewardPopupSpawner::Jitter() const {
    if (!useRandomOffset) return vec3(0);
    const float r = randomOffsetRange;
    const float x = effectRandom.range(-r, r), y = effectRandom.range(-r / 2, r / 2);
    return {x, y, effectRandom.range(-r, r)};
}

void DigRewardPopupSpawner::LetCoinsFly(double amount) const {
    Ref<Camera> camera = Camera::main();
    if (!camera) return;
    guarded("the fly-in of a dig's coins", [&] {
        flyToWallet(CurrencyType::Coin, amount, camera->toScreen(object().position()), CurrencySpreadMode::Random);
    });
}

} // namespace DiggerMode::Character::UI
