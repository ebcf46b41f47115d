/*
 * Shows the savings for the next egg while the player is on the landing pad. Choose() takes egg
 * and savings when the landing has paid, and onFrame() then fills the bar from the old sum to the
 * new one.
 */
#include "game/rocket/place/EggAhead.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/market/goods/SavedUp.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/place/ZTL_GameManager.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(EggAhead) { NEEDED(_price, _egg, _txtCost, _enough) }

void EggAhead::onFirstFrame() {
    ShownWhenUseful::onFirstFrame();
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Subscribe(this, [this] { Choose(); });
}

bool EggAhead::IsUseful() const { return _next && ZTL_Static::Player->Character()->SecondsOnPad() > 0; }

// It fills while the coins fly to the wallet, which holds them already.
void EggAhead::onFrame() {
    constexpr float begins = 0.35f, ends = 1.2f; // seconds
    ShownWhenUseful::onFrame();
    _time = IsUseful() ? _time + gameClock.deltaTime : 0;
    // Halfway between the two times, at 0.775 seconds, savings that went from 100 to 300 show 200.
    const float counted = glm::smoothstep(begins, ends, _time);
    _price->ShowPart(lerp(float(_savings.before), float(_savings.now), counted));
    _enough->setActive(counted == 1 && _savings.AreComplete());
}

void EggAhead::Choose() {
    // With no egg left _next is empty, which also makes IsUseful() false.
    _next = NextEgg();
    if (!_next) return;
    _egg->setSprite(_next->Picture());
    _txtCost->setText(_next->Config()->Cost.Text());
    _savings = _next->Savings();
}
