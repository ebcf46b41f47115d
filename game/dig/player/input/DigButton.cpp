#include "game/dig/player/input/DigButton.h"

DESCRIBE(DigButton) { NEEDED(_taps) }
