/*
 * Shows a sign in the world with one of two hints beside it, and hides all three on Close.
 */
#include "game/tower/place/OpenPalm.h"

DESCRIBE(OpenPalm) { NEEDED(_sign, _left, _right) }

void OpenPalm::Offer(vec3 place, bool isLeft) {
    _sign->setPosition(place);
    _sign->setActive(true);
    _left->setActive(isLeft);
    _right->setActive(!isLeft);
}

void OpenPalm::Close() {
    for (const Ref<SceneObject>& shown : {_sign, _left, _right}) shown->setActive(false);
}
