#include "game/rocket/body/BackRockets.h"

DESCRIBE(BackRocket) {
    NEEDED(rocket, flame)
    FIELDS(from)
}
DESCRIBE(BackRockets) {
    NEEDED(_rockets, _smoke)
    FIELDS(_silence, _oneByOne)
}

void BackRockets::onFrame() {
    float burnsUntil = _silence; // seconds before he falls
    for (const BackRocket& one : _rockets) {
        one.rocket->setActive(Character()->Rocket().value() >= one.from);
        one.flame->setActive(Character()->SecondsToTop() > burnsUntil);
        burnsUntil += _oneByOne;
    }
    _smoke->setActive(Character()->SecondsToTop() > _silence);
}
