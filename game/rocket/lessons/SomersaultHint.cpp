/*
 * Decides when the tapping hand may show, from two events and a clock. Lift-off of the player
 * restarts the clock and notes whether he has flown before; a somersault ends the lesson through
 * Learned.
 */
#include "game/rocket/lessons/SomersaultHint.h"

#include "engine/base/Clock.h"
#include "game/rocket/body/ZTL_CharacterAnimator.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(SomersaultHint) {}

void SomersaultHint::onCreate() {
    StaticBus<Event_ZTL_Character_Somersault>::Subscribe(this, [this](auto&) { Learned(); });
    StaticBus<Event_ZTL_Character_LiftOff>::Subscribe(this, [this](auto& event) {
        if (!event.IsPlayer()) return;
        // Read at lift-off, before this flight can raise the best height.
        _hasFlown = Game::Data_ZTL::BestHight().value() > 0;
        _flies = 0;
    });
}
// Runs on the ground too; until the first lift-off, _hasFlown keeps IsTime false.
void SomersaultHint::onAfterFrame() { _flies += gameClock.deltaTime; }

bool SomersaultHint::IsTime() const {
    constexpr float begins = 0.4f, ends = 2.4f, lasts = 1; // seconds
    const ZTL_Character& player = *ZTL_Static::Player->Character();
    // With more than a second left to the top, there is still time to turn over.
    return _hasFlown && _flies > begins && _flies < ends && player.SecondsToTop() > lasts &&
           !player.get<ZTL_CharacterAnimator>()->IsTurningOver();
}
