#include "game/rocket/place/NextPlanet.h"

#include "engine/base/Clock.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(NextPlanet) {}

// By digits: the first flights, too, bring it clearly nearer.
float NextPlanet::HowNear() {
    const double floor = Factory_ZTL_Space::Current()->MinLogicHeight();
    const double goal = Factory_ZTL_Space::Current()->TopLogicHeight() - floor;
    const double reached = std::max(Game::Data_ZTL::BestHight().value() - floor, 0.0);
    return goal > 0 ? clamp01(float(std::log1p(reached) / std::log1p(goal))) : 1;
}

void NextPlanet::onFirstFrame() {
    _size = object().localScale();
    _near = HowNear();
    Show();
}

// He sees it come when he is back.
void NextPlanet::onFrame() {
    if (!ZTL_Static::Player || ZTL_Static::Player->Character()->IsFlightInProgress()) return;
    _near = damp(_near, HowNear(), _nears, 0.8f, gameClock.deltaTime);
    Show();
}

void NextPlanet::Show() {
    constexpr float far = 0.5f; // of its size
    object().setLocalScale(_size * lerp(far, 1, _near));
}
