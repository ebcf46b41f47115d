/*
 * Opens a shop's popup when the player stops at a stall, and closes it when he leaves.
 * OnPlayerEnter starts Open, which waits in Arrival until he seems to mean this place and the
 * popups allow it. Every entry and exit raises _visit, by which a waiting Open sees that its visit
 * is over. OnPlayerExit also ends the camera's turn.
 */
#include "game/market/goods/ShopStall.h"

#include "engine/camera/OrbitRig.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/Shop.h"

DESCRIBE(ShopStall) { OPERATIONS(OnPlayerEnter, OnPlayerExit) }

void ShopStall::KeepWhole(bool isShown) const {
    if (const Ref<SceneObject> thing = Shown())
        for (const Ref<ModelRenderer>& model : thing->getAllBelow<ModelRenderer>()) model->setGivesWay(!isShown);
}

void ShopStall::OnPlayerEnter() {
    KeepWhole(true);
    // A popup that is still held is not opened twice.
    if (!_shop) Open(++_visit).forget();
}

static vec3 placeOf(const Ref<SceneObject>& player) { return player ? player->position() : vec3(0); }

Task<> ShopStall::Arrival(Ref<SceneObject> player, Ref<SceneObject> place) {
    constexpr float often = 0.1f, slow = 0.2f; // seconds; metres in each of them
    constexpr int looks = 8;                   // who runs across a wide one takes nearly as long
    const auto isLedPast = [&] {
        const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
        return place && goal && !goal->isBelow(*place);
    };
    for (int i = 0; i < looks && isLedPast(); i++) {
        const vec3 from = placeOf(player);
        co_await seconds(often);
        if (glm::distance(placeOf(player), from) <= slow) break;
    }
    // While the popups have not moved on it waits frame by frame, and then judges his pace anew.
    if (PopupManager::HasMovedOn()) co_return;
    while (!PopupManager::HasMovedOn()) co_await nextFrame();
    co_await Arrival(player, place); // that step may lead him past
}

Task<> ShopStall::Open(int visit) {
    co_await Arrival(World::findByTag("Player"), &object());
    // He may have left during the wait. Entering makes the visit 1 and leaving makes it 2, so the
    // Open that began with 1 gives up, even if he is back by then as visit 3.
    if (visit != _visit || !IsOffered()) co_return;
    _shop = OpenShop();
    if (!_shop) co_return;
    Tutorial_Arrow_Manager::Arrive(object());
    for (const Ref<FirstVisit>& way : object().getAllBelow<FirstVisit>())
        if (way->Awaits()) way->Arrive();
    if (refCast<Shop>(_shop)) LookFromFront();
    OnOpened(*_shop);
}

void ShopStall::LookFromFront() {
    constexpr float aslant = 25, time = 0.9f; // degrees, seconds
    const Ref<OrbitRig> rig = OrbitRig::main();
    const vec3 toPlayer = placeOf(World::findByTag("Player")) - object().position();
    if (!rig || glm::dot(toPlayer, object().forward()) < 0) return; // it would hide whoever stands behind it
    const float toCounter = yawOf(object().rotation() * -axisForward), from = rig->horizontal();
    // Turns no further than needed to come within 25 degrees of the front. At 60 degrees off, way
    // is 25 - 60 = -35; at 10 it is 0 and the camera stays.
    const float off = shortestAngle(toCounter, from), way = std::clamp(off, -aslant, aslant) - off;
    if (way == 0) return;
    _look = tween(
        numberTo(rig, from, from + way, time, [rig](float now) { rig->setHorizontal(now); }).ease(Ease::InOutSine));
    _look.endWith(this);
}

Ref<PopupPart> ShopStall::OpenShop() { return PopupManager::Create<PopupPart>(ShopPopup()); }
void ShopStall::OnPlayerExit() {
    KeepWhole(false);
    // Has to change even when no shop is open, as an Open may still be waiting.
    _visit++;
    _look.kill(); // he steers again
    if (_shop) _shop->CloseForGood();
    _shop = nullptr;
}
