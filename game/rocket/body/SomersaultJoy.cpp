/*
 * Plays the next impact of a list for each somersault, and starts over when the player lifts off.
 * The list needs at least one entry, as its size is the divisor.
 */
#include "game/rocket/body/SomersaultJoy.h"

#include "game/core/impact/Impact.h"

DESCRIBE(SomersaultJoy) { NEEDED(_impacts) }

void SomersaultJoy::onCreate() {
    for (const std::string& impact : _impacts) Impact::expect(impact);
    StaticBus<Event_ZTL_Character_Somersault>::Subscribe(this, [this](auto&) { Answer(); });
    StaticBus<Event_ZTL_Character_LiftOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) _turns = 0;
    });
}
void SomersaultJoy::Answer() {
    Impact::play(_impacts[_turns++ % _impacts.size()], Character()->Center(), {.figure = &object(), .rides = true});
}
