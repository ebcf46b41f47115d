/*
 * Lists the kit's fields for the engine, so that files can set them.
 */
#include "game/hub/moments/MomentKit.h"

DESCRIBE(MomentKit) {
    FIELDS(seconds, stands, halts, atStall, quiet, slow, eye, gesture, cheersAside, aside, back, holds, throws,
           throwsFrom, words, wordsAt, wordsAside, wordsFrom, isLow, light, shade, impacts)
}
