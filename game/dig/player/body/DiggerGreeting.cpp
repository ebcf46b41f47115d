#include "game/dig/player/body/DiggerGreeting.h"

#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerGreeting) { NEEDED(_figure) }

void DiggerGreeting::onFirstFrame() {
    _figure->setBool("IsWaving", true);
    get<Movement::DiggerCharacterMotor>()->OnStartMoving.addOnce(this, [this] { Stop(); });
    if (auto taps = World::find<DigClickHandler>(true)) taps->pressAction.addOnce(this, [this] { Stop(); });
}
void DiggerGreeting::Stop() { _figure->setBool("IsWaving", false); }

} // namespace DiggerMode::Character
