#include "game/tower/eggs/PetStands.h"

DESCRIBE(MRV_Stand_Gacha_Eggs) {}
DESCRIBE(MRV_Stand_Pet_Special) {}

void MRV_Stand_Gacha_Eggs::OnTriggerEnterFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerEnter();
}
void MRV_Stand_Gacha_Eggs::OnTriggerExitFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerExit();
}

void MRV_Stand_Pet_Special::OnTriggerEnterFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerEnter();
}
void MRV_Stand_Pet_Special::OnTriggerExitFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerExit();
}
