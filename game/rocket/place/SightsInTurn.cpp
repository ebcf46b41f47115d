/*
 * Passes the places of the sights round by one whenever the player lands.
 */
#include "game/rocket/place/SightsInTurn.h"

#include "game/rocket/flight/ZTL_Character.h"

DESCRIBE(SightsInTurn) { NEEDED(_sights) }

void SightsInTurn::onCreate() {
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) ChangePlaces();
    });
}
void SightsInTurn::ChangePlaces() {
    vec3 next = _sights.back()->localPosition();
    for (const Ref<SceneObject>& sight : _sights) {
        const vec3 place = sight->localPosition();
        // With A, B and C from low to high, A goes up to C's place, B and C each come down by one.
        sight->setLocalPosition(std::exchange(next, place));
    }
}
