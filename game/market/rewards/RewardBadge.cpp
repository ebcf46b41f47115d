#include "game/market/rewards/RewardBadge.h"

DESCRIBE(RewardBadge) { FIELDS(_goNotify) }
