/*
 * One flag switches the button's colour, its pulse and its hand together, so that they tell the
 * same story.
 */
#include "game/market/pets/BestTeam.h"

#include "engine/ui/elements/Shape.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/lessons/HandHint.h"

DESCRIBE(BestTeam) { NEEDED(_pulse, _hand) }

void BestTeam::Show(bool isBetterAtHome) {
    get<Shape>()->setCandy(isBetterAtHome ? "leaf" : "paper");
    _pulse->setEnabled(isBetterAtHome);
    _hand->ShowWhile(isBetterAtHome);
}
