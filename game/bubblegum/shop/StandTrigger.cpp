#include "game/bubblegum/shop/StandTrigger.h"

#include "game/bubblegum/character/InputReader.h"
#include "game/core/ui/UINotificationText.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(StandTrigger) { FIELDS(playerTag) }

void StandTrigger::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != playerTag || std::exchange(_playerInRange, true)) return;
    if (const auto player = other->get<PhysicsCharacterController::InputReader>())
        player->SetWayOut(object().rotation() * axisForward);
    UINotificationText::Hide(); // said on the way, it would lie under the window
    Open();
}
void StandTrigger::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == playerTag) Leave();
}
void StandTrigger::Leave() {
    if (std::exchange(_playerInRange, false)) Close();
}

} // namespace Game::Pelodrin::Shop
