/*
 * Hides the listed parts when the player takes off and shows them on his respawn. Flights of
 * others change nothing, and until the first event the parts stay as they were set up.
 */
#include "game/rocket/hud/OnField.h"

#include "game/rocket/flight/ZTL_Character.h"

DESCRIBE(OnField) { NEEDED(_parts) }

void OnField::onCreate() {
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) Show(false);
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) Show(true);
    });
}
void OnField::Show(bool isShown) {
    for (const Ref<SceneObject>& part : _parts) part->setActive(isShown);
}
