/*
 * Describes the concrete channel types; VoidEventChannelSO names RaiseEvent itself, while the
 * typed ones leave that to their template base.
 */
#include "game/toolkit/events/EventChannels.h"

#include "engine/scene/SceneObject.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(VoidEventChannelSO) { OPERATIONS(RaiseEvent) }
DESCRIBE(BoolEventChannelSO) {}
DESCRIBE(IntEventChannelSO) {}
DESCRIBE(LongEventChannelSO) {}
DESCRIBE(FloatEventChannelSO) {}
DESCRIBE(StringEventChannelSO) {}
DESCRIBE(Vector2EventChannelSO) {}
DESCRIBE(Vector3EventChannelSO) {}
DESCRIBE(SceneObjectEventChannelSO) {}

} // namespace Jorrin::JorrinFramework
