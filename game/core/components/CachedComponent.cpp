#include "game/core/components/CachedComponent.h"

DESCRIBE(CachedComponent) {}
DESCRIBE(UICachedComponent) {}
DESCRIBE(CachedComponentAll) {}
DESCRIBE(CachedComponentLookup) {}
