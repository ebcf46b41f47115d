#include "game/dig/scene/CVK_Character.h"

DESCRIBE(CVK_Character) { FIELDS(_type) }
DESCRIBE(CVK_Trigger_Detector) { FIELDS(_onEnter, _onExit) }

void CVK_Trigger_Detector::OnTriggerEnterFunc(CVK_Character& character) {
    if (character.IsPlayer()) _onEnter();
}
void CVK_Trigger_Detector::OnTriggerExitFunc(CVK_Character& character) {
    if (character.IsPlayer()) _onExit();
}
