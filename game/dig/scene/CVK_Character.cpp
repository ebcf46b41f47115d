#include "game/dig/scene/CVK_Character.h"

DESCRIBE(CVK_Character) { FIELDS(_type) }
DESCRIBE(CVK_Trigger_Detector) { FIELDS(_onEnter, _onExit) }

void CVK_Character::onTriggerEnter(Ref<Collider> other) {
    if (auto touched = other->object().getAbove<CVK_ICharacterCollidable>()) touched->OnTriggerEnterFunc(*this);
}
void CVK_Character::onTriggerExit(Ref<Collider> other) {
    if (auto touched = other->object().getAbove<CVK_ICharacterCollidable>()) touched->OnTriggerExitFunc(*this);
}

void CVK_Trigger_Detector::OnTriggerEnterFunc(CVK_Character& character) {
    if (character.IsPlayer()) _onEnter();
}
void CVK_Trigger_Detector::OnTriggerExitFunc(CVK_Character& character) {
    if (character.IsPlayer()) _onExit();
}
