#include "game/rocket/pets/Data_ZTL_Pet.h"

#include "engine/base/Format.h"
#include "engine/base/StaticBus.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/eggs/HatchStage.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Static.h"

DESCRIBE(ZTL_PetConfig) {
    d.field<int>("Space", &Self::World);
    d.field<std::string>("PetName", &Self::Name);
    d.field<std::string>("BoostFactorStr", &Self::Factor);
}
DESCRIBE(Factory_ZTL_Pet) {}
DESCRIBE(ZTL_Pet_Data_Summoned) {
    d.field<std::string>("guid", &Self::UUID);
    d.field<std::string>("ID", &Self::ID);
    d.field<int>("lvCraft", &Self::LvCraft);
    d.field<bool>("isLocked", &Self::IsLocked);
}

bool ZTL_PetConfig::Receive() {
    if (!Game::Data_ZTL_Pet::instance().Add(*this)) return false;
    Game::Data_ZTL_Inventory::IsNotified().setValue(true);
    return true;
}
void ZTL_PetConfig::Reveal() {
    const Ref<HatchStage> stage = World::find<HatchStage>();
    const Ref<ZTL_Character> player = ZTL_Static::Player;
    const bool isFree = player && !player->IsFlightInProgress() && player->Controller()->IsStableOnGround();
    if (stage && isFree) return stage->ShowReceivePet(this);
    UINotificationText::Push(format(GameConstants::MsgReceivePet, Name));
}

namespace Game {

DESCRIBE(Data_ZTL_Pet) {
    d.field<decltype(Self::_pets)>("summoned", &Self::_pets);
    d.field<decltype(Self::_team)>("equippedPets", &Self::_team);
    d.field<decltype(Self::_bestSummoned)>("bestSummoned", &Self::_bestSummoned);
    d.field<decltype(Self::_hatchedEggCount)>("hatchedEggCount", &Self::_hatchedEggCount);
    d.field<decltype(Self::_protectedSummon)>("isProtectedSummon", &Self::_protectedSummon);
    d.field<decltype(Self::_summonedCommonStreak)>("petCommonCount", &Self::_summonedCommonStreak);
    OPERATIONS(EquippedCount, GetTotalFactor)
}

void Data_ZTL_Pet::Init() {
    CDataBlock::Init();
    BeginWith();
}
PetBag& Data_ZTL_Pet::Bag() const { return Data_ZTL_Inventory::Slots(); }
void Data_ZTL_Pet::TellEquipped(const std::string& guid, int place) {
    StaticBus<Event_ZTL_Pet_Equipped>::Post({guid, place});
}
void Data_ZTL_Pet::TellUnequipped(int place) { StaticBus<Event_ZTL_Pet_Unequipped>::Post({place}); }
void Data_ZTL_Pet::TellTotal(double factor) { ZTL_Static::BoostFactor.setValue(factor); }
void Data_ZTL_Pet::TellChanged() { StaticBus<Event_ZTL_Inventory_Pet_Updated>::Post(); }

DESCRIBE(Data_ZTL_Inventory) {
    FIELDS(_slots, _isNotified)
    OPERATIONS(PetSlotCount)
}
void Data_ZTL_Inventory::Init() {
    CDataBlock::Init();
    _isNotified.init(false);
    _slots.ensure(SlotCount);
    Data_ZTL_Pet::instance().Tidy(_slots);
}

} // namespace Game
