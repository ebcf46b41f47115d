#include "game/bubblegum/shop/StandTrigger.h"

#include "engine/render/world/Camera.h"
#include "game/bubblegum/character/InputReader.h"
#include "game/bubblegum/character/ThirdPersonCameraController.h"
#include "game/core/ui/UINotificationText.h"
#include "game/market/goods/ShopStall.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(StandTrigger) { FIELDS(playerTag) }

void StandTrigger::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() == playerTag && !std::exchange(_playerInRange, true))
        Receive(&other->object(), ++_visit).forget();
}
Task<> StandTrigger::Receive(Ref<SceneObject> player, int visit) {
    co_await ShopStall::Arrival(player, &object());
    if (visit != _visit || !_playerInRange || !player) co_return;
    if (const auto input = player->get<PhysicsCharacterController::InputReader>())
        input->SetWayOut(object().rotation() * axisForward);
    UINotificationText::Hide(); // said on the way, it would lie under the window
    // Behind the window the eye turns to the stall: afterwards he stands before its front.
    if (const Ref<Camera> eye = Camera::main())
        eye->get<PhysicsCharacterController::ThirdPersonCameraController>()->LookOnTo(*object().parent());
    _isOpen = true;
    Open();
}
void StandTrigger::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == playerTag) Leave();
}
void StandTrigger::Leave() {
    _playerInRange = false;
    if (std::exchange(_isOpen, false)) Close();
}

} // namespace Game::Pelodrin::Shop
