#include "game/tower/eggs/PetStands.h"

#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/tower/pets/DataPet.h"

DESCRIBE(MRV_Stand_Gacha_Eggs) { NEEDED(_config, _txtCost) }
DESCRIBE(MRV_Stand_Pet_Special) { NEEDED(_petConfig) }

void MRV_Stand_Gacha_Eggs::OnOpened(PopupPart& shop) { shop.get<HatchPopup>()->Init(_config); }
void MRV_Stand_Gacha_Eggs::OnTriggerEnterFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerEnter();
}
void MRV_Stand_Gacha_Eggs::OnTriggerExitFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerExit();
}

bool MRV_Stand_Pet_Special::CanReceive() const {
    const bool hasRoom = Game::DataInventory::IsPetSlotAvailable();
    if (!hasRoom) UINotificationText::Push(GameConstants::MsgNoSlotToHatchPet);
    return hasRoom;
}
std::function<void()> MRV_Stand_Pet_Special::Reward() const {
    return [pet = _petConfig] {
        if (!pet->Receive()) return;
        Game::Pet::DataPet::instance().EquipBest();
        pet->Reveal();
    };
}
void MRV_Stand_Pet_Special::OnTriggerEnterFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerEnter();
}
void MRV_Stand_Pet_Special::OnTriggerExitFunc(TessarCharacter& character) {
    if (character.IsPlayer()) OnPlayerExit();
}
