/*
 * Registers the character's type and the detector's enter and exit events with the engine.
 */
#include "game/dig/scene/CVK_Character.h"

DESCRIBE(CVK_Character) { FIELDS(_type) }
DESCRIBE(CVK_Trigger_Detector) {
    d.field<SceneEvent>("onEnter", &Self::_onEnter);
    d.field<SceneEvent>("onExit", &Self::_onExit);
}
