#include "game/dig/bots/NPCDiggerAnimator.h"

namespace DiggerMode::NPC {
DESCRIBE(NPCDiggerAnimator) {}
} // namespace DiggerMode::NPC
