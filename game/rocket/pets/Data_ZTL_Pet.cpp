/*
 * Connects the shared pet and bag code to the rocket minigame. The catalogue, the keeper of the
 * pets and the bag find each other through their instances, while the shared code calls the Tell
 * methods and News, which turn its news into this minigame's own events. The total boost goes to
 * ZTL_Static::BoostFactor instead of an event. Both data blocks run CDataBlock::Init before
 * BeginWith.
 */
#include "game/rocket/pets/Data_ZTL_Pet.h"

#include "game/hub/shared/GameConstants.h"
#include "game/market/eggs/HatchStage.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_PetConfig) {
    d.also("Space", "Map");
    d.also("BoostFactorStr", "CoinFactor");
    d.also("ModelReference", "AssetReference");
}
DESCRIBE(Factory_ZTL_Pet) {
    NEEDED(_popupPetArrived)
    d.field<float>("_petOffset", &Self::_petOffset);
    d.field<Curve>("_summonedShowCurve", &Self::_summonedShowCurve);
    d.also("craftStackSourceCount", "requireCraftStack");
}
DESCRIBE(ZTL_Pet_Data_Summoned) {
    d.field<std::string>("_guid", &Self::UUID);
    d.field<std::string>("_ID", &Self::ID);
    d.field<bool>("_isLocked", &Self::IsLocked);
    d.field<int>("_lvCraft", &Self::LvCraft);
    d.field<bool>("_isDirty", &Self::IsDirty);
}

PetKeeper& Factory_ZTL_Pet::Pets() const { return Game::Data_ZTL_Pet::instance(); }
// A pet world is a rocket space here, so the catalogue follows the space that is saved as current.
int Factory_ZTL_Pet::CurrentWorld() const { return Game::Data_ZTL::Space().value(); }

const PetCatalogue& ZTL_PetConfig::Catalogue() const { return Factory_ZTL_Pet::instance(); }
bool ZTL_PetConfig::Receive() { return Game::Data_ZTL_Inventory::instance().TryAddNewPet(*this); }
void ZTL_PetConfig::Reveal() { HatchStage::ShowReceivePet(this); }
Task<Ref<Template>> ZTL_PetConfig::LoadPrototypeAsync() {
    // The handle is kept, so a second call waits for the same load until Release empties it.
    if (!_prototype.valid()) _prototype = Assets::load(AssetReference);
    // A copy, because Release may empty _prototype while this waits.
    const AssetLoad loading = _prototype;
    co_await loading;
    co_return loading.succeeded() ? loading.original() : nullptr;
}

void ZTL_Pet_Data_Summoned::Craft() {
    // First the craft, then the event, so listeners who look the pet up find its new level.
    OwnedPet::Craft();
    StaticBus<Event_ZTL_Pet_Crafted>::Post({UUID});
}
ZTL_Pet_Data_Summoned ZTL_Pet_Data_Summoned::CloneWithNewGuid() const {
    ZTL_Pet_Data_Summoned clone = *this;
    // Pets are looked up by UUID, so two with the same one could not be told apart. All else, such
    // as craft level and lock, is copied.
    clone.UUID = Guid::create().text();
    clone.IsDirty = true;
    return clone;
}

namespace Game {

DESCRIBE(Data_ZTL_Pet) {
    // The quoted names are the keys and often differ from the members, as with _summoned for
    // _pets. A member can be renamed freely; a changed key no longer matches data written under
    // the old one.
    d.field<decltype(Self::_petData)>("_data", &Self::_petData);
    d.field<decltype(Self::_pets)>("_summoned", &Self::_pets);
    d.field<decltype(Self::_bestSummoned)>("_bestSummoned", &Self::_bestSummoned);
    d.field<decltype(Self::_hatchedEggCount)>("_hatchedEggCount", &Self::_hatchedEggCount);
    d.field<decltype(Self::_team)>("_equippedPets", &Self::_team);
    d.field<decltype(Self::_equippedCount)>("_equipped", &Self::_equippedCount);
    d.field<decltype(Self::_protectedSummon)>("_isProtectedSummon", &Self::_protectedSummon);
    d.field<decltype(Self::_summonedCommonStreak)>("_petCommonCount", &Self::_summonedCommonStreak);
    OPERATIONS(EquippedCount, GetTotalCoinFactor)
}

void Data_ZTL_Pet::Init() {
    CDataBlock::Init();
    // Looks at the last place alone: with 4 places that is index 3. If it is missing, the whole
    // team is emptied, not just filled up.
    if (!_team.at(Places() - 1)) _team = {}; // there are more places than before: he chooses anew
    BeginWith();
}
// Fetched on each call and not stored; the bag's Pets() leads back here in the same way, so
// neither has to be set up with the other.
PetBag& Data_ZTL_Pet::Bag() const { return Data_ZTL_Inventory::instance(); }
BagNews& Data_ZTL_Pet::News() const {
    // Binds each kind of bag news to an event type of this minigame, so the shared bag code need
    // not know these types. News without a binding here would have no rocket event to go out as.
    struct RocketBagNews : BagNews {
        RocketBagNews() {
            PetUpdated.Is<Event_ZTL_Inventory_Pet_Updated>();
            UpdateEquipped.Is<Event_ZTL_Inventory_Slot_Pet_UpdateEquipped>();
            Sorted.Is<Event_ZTL_Inventory_Update>();
            SlotUpdated.Is<Event_ZTL_Inventory_Slot_Updated>();
            SlotRewritten.Is<Event_ZTL_Inventory_Slot_Pet_Updated>();
            SlotSelected.Is<Event_ZTL_Inventory_Slot_Pet_Selected>();
            TryEquipBest.Is<Event_ZTL_Inventory_TryEquipBest>();
        }
    };
    // Made on the first call and never deleted, so the reference stays valid even while other
    // statics are destroyed at exit.
    static RocketBagNews& only = *new RocketBagNews;
    return only;
}
void Data_ZTL_Pet::TellEquipped(const std::string& guid, int place) {
    StaticBus<Event_ZTL_Pet_Equipped>::Post({guid, place});
}
// Character stays null in this event, which stands for the player.
void Data_ZTL_Pet::TellUnequipped(int place) { StaticBus<Event_ZTL_Pet_Unequipped>::Post({place}); }
void Data_ZTL_Pet::TellUpdated(const std::string& guid) { StaticBus<Event_ZTL_Pet_Updated>::Post({guid}); }
void Data_ZTL_Pet::TellDeleted(const std::string& guid) { StaticBus<Event_ZTL_Pet_Deleted>::Post({guid}); }
// A value and not an event: whoever comes later can still read the present factor.
void Data_ZTL_Pet::TellTotal(double factor) { ZTL_Static::BoostFactor.setValue(factor); }

DESCRIBE(Data_ZTL_Inventory) {
    d.field<bool>("_initialized", &Self::_initialized);
    d.field<decltype(Self::_slots)>("_slots", &Self::_slots);
    // The flag that IsNotified gives, kept under a name close to that one.
    d.field<decltype(Self::_notifyNewPet)>("_isNotified", &Self::_notifyNewPet);
    OPERATIONS(PetSlotCount)
}
void Data_ZTL_Inventory::Init() {
    CDataBlock::Init();
    BeginWith(GameConstants::InventorySlotMax);
}

} // namespace Game
