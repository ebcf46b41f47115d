/*
 * Implements two pet families for tests, critters and gadgets, with the saved data and hatcheries
 * behind them. A critter egg is drawn by rarity, stored in the save under a fresh id and seated in
 * the team. The change of seat goes out as events, from which the places in the scene load and
 * clear their pets. A gadget merely raises a number in its own save. The describe blocks tell the
 * engine which fields and operations content and saves can name.
 */
#include "tests/sample/ToyPets.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/scenes/Event_GUI_SetActive.h"
#include "game/market/eggs/BeginnersLuck.h"

DESCRIBE(Critter) {}
DESCRIBE(CritterList) { FIELDS(Configs, Crafts, Places) }
DESCRIBE(OwnedCritter) { FIELDS(UUID, ID, Level) }
// Besides the owned pets, the save keeps the team, the luck flag, the speed setting and a number
// of commons. The operation makes the count available by name.
DESCRIBE(DataCritter) {
    FIELDS(_pets, _team, _luck, _isFast, _commons)
    OPERATIONS(count)
}
DESCRIBE(CritterStage) {}
DESCRIBE(CritterHatchPopup) {}
DESCRIBE(CritterPlaces) {}
DESCRIBE(CritterPresentation) {}
DESCRIBE(CritterWheelTable) {}
DESCRIBE(CritterGiftTable) {}
DESCRIBE(CritterWeekTable) {}
DESCRIBE(DataCritterWheel) {}
DESCRIBE(DataCritterGifts) {}
DESCRIBE(DataCritterWeek) {}
DESCRIBE(CritterWheel) {}
DESCRIBE(CritterWheelBadge) {}
DESCRIBE(CritterGiftCounter) {}
DESCRIBE(CritterGiftPopup) {}
DESCRIBE(CritterWeekPopup) {}
DESCRIBE(CritterDesk) {
    FIELDS(_machine, _hatchPopup, _hud)
    OPERATIONS(hatch, find)
}

// AddNew runs first and gives an empty id when the save is full. Equip turns that into false, so a
// full save makes the whole gift fail without posting an event.
bool Critter::Receive() { return DataCritter::instance().Equip(DataCritter::instance().AddNew(ID)); }
void Critter::Reveal() { HatchStage::ShowReceivePet(this, "You received: {0}!"); }

// The first critter with this ID wins, and an unknown ID gives null, so callers that use the
// result at once need an ID from Configs.
Ref<Critter> CritterList::Get(const std::string& ID) const {
    auto found = std::ranges::find_if(Configs, [&](auto& critter) { return critter->ID == ID; });
    return found == Configs.end() ? nullptr : *found;
}
// When nothing has the wanted rarity, the first of Configs comes out, whatever its rarity. Configs
// therefore must not be empty.
Ref<Critter> CritterList::Draw(RarityType rarity) const {
    std::vector<Ref<Critter>> fitting;
    std::ranges::copy_if(Configs, std::back_inserter(fitting), [&](auto& c) { return c->RarityType == rarity; });
    return fitting.empty() ? Configs.front() : gameRandom.pick(fitting);
}

// The team gets as many seats as the list has Places, which CritterPlaces relies on when it walks
// the seats by index.
void DataCritter::Init() {
    CDataBlock::Init();
    _team.ensure(Asset::only<CritterList>().Places);
    _luck.init(true);
    _isFast.init(false);
    _commons.init(0);
}
// With Room at 4, a fifth pet is refused and the save stays as it was. Otherwise the pet gets its
// own new id, so two of one kind can be told apart.
std::string DataCritter::AddNew(const std::string& ID) {
    if (count() >= Room) return "";
    return _pets.emplace_back(OwnedCritter{Guid::create().text(), ID}).UUID;
}
bool DataCritter::Owns(const std::string& ID) const {
    return std::ranges::any_of(_pets, [&](auto& pet) { return pet.ID == ID; });
}
// An id that no owned pet has, such as that of an empty seat, is worth 0.
double DataCritter::Worth(const std::string& UUID) const {
    auto pet = std::ranges::find(_pets, UUID, &OwnedCritter::UUID);
    return pet == _pets.end() ? 0 : Asset::only<CritterList>().Get(pet->ID)->CoinFactorConverted();
}
bool DataCritter::Equip(const std::string& UUID) {
    if (UUID.empty()) return false;
    // The team is told how to value a pet by its id, and answers with the seat and whether
    // somebody had to leave it.
    PetSeat seat = _team.take(UUID, Asset::only<CritterList>().Places, [&](auto& pet) { return Worth(pet); });
    // The old pet's event must go out before the new one's. Both name the same slot, and the other
    // way round the listener would clear away the pet it has just loaded.
    if (seat.wasTaken) StaticBus<EventCritterUnequipped>::Post({seat.index});
    StaticBus<EventCritterEquipped>::Post({UUID, seat.index});
    return true;
}

CritterHatchery& CritterHatchery::instance() {
    // Made at first use and never deleted, so the reference stays valid even while other statics
    // are destroyed at exit.
    static CritterHatchery& only = *new CritterHatchery;
    return only;
}
Ref<PetKind> CritterHatchery::HatchPet(const EggMachine& machine) {
    DataCritter& data = DataCritter::instance();
    auto& all = Asset::only<CritterList>();
    Ref<Critter> pet = all.Draw(machine.GetRandomRarity());
    // Beginner's luck can replace the drawn pet by a second draw, this time a legendary one. It
    // must be settled before newness and the gift, which both belong to the final pet.
    if (BeginnersLuck::replaces(pet->RarityType, *data._luck, *data._commons)) pet = all.Draw(RarityType::Legendary);
    // Has to be asked before Receive, which adds the pet and would make every kind look owned.
    IsNew = !data.Owns(pet->ID);
    return pet->Receive() ? pet : nullptr;
}
// Looks through owned pets, not the whole list, and gives null when none has the rarity. On a tie
// the pet owned first stays.
Ref<PetKind> CritterHatchery::Best(const EggMachine&, RarityType rarity) const {
    auto& all = Asset::only<CritterList>();
    Ref<Critter> best;
    for (const OwnedCritter& pet : DataCritter::instance()._pets)
        if (Ref<Critter> kind = all.Get(pet.ID); kind->RarityType == rarity)
            if (!best || kind->CoinFactorConverted() > best->CoinFactorConverted()) best = kind;
    return best;
}

int CritterPlaces::MaxPets() const { return Asset::only<CritterList>().Places; }
void CritterPlaces::onCreate() {
    DataCritter& data = DataCritter::instance();
    // The saved team posts no events of its own at the start, so each seat goes through the same
    // handler by hand. An empty seat finds no pet and loads nothing.
    for (int i = 0; i < MaxPets(); i++) {
        EventCritterEquipped event{data._team.at(i)->value(), i};
        OnEquipped(event);
    }
    StaticBus<EventCritterEquipped>::Subscribe(this, &CritterPlaces::OnEquipped);
    StaticBus<EventCritterUnequipped>::Subscribe(this, &CritterPlaces::OnUnequipped);
}
void CritterPlaces::OnEquipped(EventCritterEquipped& event) {
    auto& pets = DataCritter::instance()._pets;
    auto pet = std::ranges::find(pets, event.UUID, &OwnedCritter::UUID);
    if (pet == pets.end()) return;
    auto& all = Asset::only<CritterList>();
    // The pet's level picks the craft entry, which gives the scale it is shown at.
    LoadPet(all.Get(pet->ID), event.SlotIndex, Pet_Craft_Info::of(all.Crafts, pet->Level).PetScale);
}

void DataCritterWheel::Init() {
    SpinBlock::Init();
    GiveDailySpin();
}

void CritterGiftPopup::ShowPet(PetKind& pet) { UINotificationText::Push(format("You received: {0}!", pet.PetName)); }

void CritterDesk::onCreate() {
    StaticBus<Event_GUI_SetActive>::Subscribe(this, [this](auto& event) { _hud->setActive(event.IsActived); });
}
// CritterPresentation uses the config without a check, so the list must hold a critter with this
// ID.
void CritterDesk::find() { StaticBus<EventShowCritter>::Post({Asset::only<CritterList>().Get("unicorn")}); }
// The popup is found by its base class, so the template may carry any kind of HatchPopup.
void CritterDesk::hatch() { PopupManager::Create(_hatchPopup)->get<HatchPopup>()->Init(_machine); }

// Content may write Title where it means PetName.
DESCRIBE(Gadget) { d.also("Title", "PetName"); }
DESCRIBE(DataGadget) { FIELDS(_counts, _team, _isFast) }
DESCRIBE(GadgetStage) {}
DESCRIBE(GadgetWheelTable) {}
DESCRIBE(GadgetWheel) {}

bool Gadget::Receive() {
    // A kind not counted yet starts at 0, so its first gadget makes 1.
    DataGadget::instance()._counts[ID]++;
    return true;
}
WheelTable& DataGadget::Table() const { return Asset::only<GadgetWheelTable>(); }
void DataGadget::Init() {
    CDataBlock::Init();
    BeginWith(1);
    _team.ensure(2);
    _isFast.init(true);
}
GadgetHatchery& GadgetHatchery::instance() {
    static GadgetHatchery& only = *new GadgetHatchery;
    return only;
}
Ref<PetKind> GadgetHatchery::HatchPet(const EggMachine&) {
    // The gadget stays set after hatching, so the next egg gives the same one again until somebody
    // changes it.
    if (next) next->Receive();
    return next;
}
