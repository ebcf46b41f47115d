#include "game/rocket/body/BackRockets.h"

DESCRIBE(BackRocket) {
    NEEDED(rocket)
    FIELDS(from)
}
DESCRIBE(BackRockets) { NEEDED(_rockets) }

void BackRockets::onFrame() {
    for (const BackRocket& one : _rockets) one.rocket->setActive(Character()->Rocket().value() >= one.from);
}
