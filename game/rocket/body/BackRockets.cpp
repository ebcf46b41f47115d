#include "game/rocket/body/BackRockets.h"

DESCRIBE(BackRocket) {
    NEEDED(rocket, flame)
    FIELDS(from)
}
DESCRIBE(BackRockets) {
    NEEDED(_rockets, _smoke)
    FIELDS(_silence, _oneByOne)
}

void BackRockets::onCreate() { _character = object().getAbove<ZTL_Character>(); }

void BackRockets::onFrame() {
    float burnsUntil = _silence; // seconds before he falls
    for (const BackRocket& one : _rockets) {
        one.rocket->setActive(_character->Rocket().value() >= one.from);
        one.flame->setActive(_character->SecondsToTop() > burnsUntil);
        burnsUntil += _oneByOne;
    }
    _smoke->setActive(_character->SecondsToTop() > _silence);
}
