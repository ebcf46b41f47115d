/*
 * Describes the card's timings and keeps one shared default set.
 */
#include "game/market/eggs/GachaTimes.h"

DESCRIBE(GachaTimes) { FIELDS(_timeBetweenAutoHatch, _gachaCloseDuration, _gachaCloseCurve) }

const GachaTimes& GachaTimes::Usual() {
    static const GachaTimes usual;
    return usual;
}
