/*
 * Finds kinds of pets by ID, draws random ones and works out what they are worth at a craft level.
 * OnInitialize builds the index that Get reads, so lookups find nothing before it has run.
 * Questions about a pet the player owns go by uuid to the keeper, and its craft level is then
 * compared with the list of crafts here. While content is checked, each pet is also tested for
 * being reachable through a catalogue.
 */
#include "game/market/pets/PetCatalogue.h"

#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/goods/OfferDialog.h"
#include "game/market/pets/PetKeeper.h"

DESCRIBE(EggPet) { FIELDS(EggType) }
DESCRIBE(PetCatalogue) {
    FIELDS(_configs, _maxEquipStack, _requireCraftStack, _crafts, _popupGacha, _popupConfirm)
    d.within("maxEquipStack", 1, 20);
}

std::string_view EggPet::MsgNoRoom() const { return GameConstants::MsgNoSlotToHatchPet; }
// The record belongs to the ID and not to a single pet, so pets of one kind share it.
PetRecord& EggPet::Data() const { return Catalogue().Pets().Get(ID); }
bool EggPet::IsSummoned() const { return Data().IsSummoned(); }
void EggPet::Summoned() { Data().Summoned(); }
std::string EggPet::CoinFactorWithCraft(int lvCraft) const {
    const std::vector<Pet_Craft_Info>& crafts = Catalogue().Crafts();
    // A level beyond the list counts as none: with three crafts, 3 is still taken as it is, while
    // 4 gives the plain factor.
    const int known = lvCraft > int(crafts.size()) ? 0 : lvCraft;
    return "x" + UtilsNumber::FormatPoint(Worth(known, Pet_Craft_Info::of(crafts, known)), 2);
}

// A pet that no catalogue names is met by nobody.
static const Content::Checker checker("config", [](const std::string& address) {
    // The part before "/pets/" is where catalogues are looked for: for "a/pets/b" that is "a".
    // Addresses without it are passed over.
    const size_t folder = address.find("/pets/");
    auto pet = folder == address.npos ? nullptr : refCast<PetKind>(Asset::load(address));
    if (!pet) return;
    for (const Ref<Asset>& asset : Asset::loadAll(address.substr(0, folder)))
        if (auto catalogue = refCast<PetCatalogue>(asset); catalogue && catalogue->Get(pet->ID) == pet) return;
    Content::complain({Content::read(address)->place, "no catalogue of pets names it, or another pet has its ID"});
});

void PetCatalogue::OnInitialize() {
    // Empty entries go first, as the index and the searches below read each pet without a test.
    std::erase_if(_configs, [](const Ref<PetKind>& pet) { return !pet; });
    // try_emplace keeps the first pet of an ID. A second one stays in _configs, so it can still be
    // drawn at random but not be found by ID.
    for (const Ref<PetKind>& pet : _configs) _dict.try_emplace(pet->ID, pet);
}

Ref<PetKind> PetCatalogue::Get(std::string_view ID) const {
    auto found = _dict.find(ID);
    return found == _dict.end() ? nullptr : found->second;
}
std::vector<Ref<PetKind>> PetCatalogue::all(const std::function<bool(const PetKind&)>& fits) const {
    std::vector<Ref<PetKind>> pets;
    std::ranges::copy_if(_configs, std::back_inserter(pets), [&](const Ref<PetKind>& pet) { return fits(*pet); });
    return pets;
}
// Nobody to pick from gives null, which callers of both random draws have to expect.
static Ref<PetKind> oneOf(const std::vector<Ref<PetKind>>& pets) {
    return pets.empty() ? nullptr : gameRandom.pick(pets);
}
Ref<PetKind> PetCatalogue::GetRandom() const { return oneOf(_configs); }
Ref<PetKind> PetCatalogue::RandomForNpc() const {
    // The world is read once, before the search, and a world without pets gives null.
    return oneOf(all([world = CurrentWorld()](const PetKind& pet) { return pet.Map == world; }));
}
double PetCatalogue::Worth(std::string_view ID, int level) const {
    const Ref<PetKind> pet = Get(ID);
    return pet ? pet->Worth(std::min(level, int(_crafts.size())), Pet_Craft_Info::of(_crafts, level)) : 0;
}

Ref<OfferDialog> PetCatalogue::Open(const Ref<Template>& popup) { return PopupManager::Create<OfferDialog>(popup); }

// ---- the player's own, by id ----

Ref<PetKind> PetCatalogue::GetByUUID(const std::string& uuid) const { return Pets().KindOf(uuid); }
bool PetCatalogue::IsCraftmax(const std::string& uuid) const {
    const OwnedPet* pet = Pets().GetSingle(uuid);
    // Levels start at 0, so with three crafts level 3 is the highest. An unknown pet isn't at its
    // maximum, which is why IsCraftable asks first whether it is valid.
    return pet && pet->LvCraft >= int(_crafts.size());
}
bool PetCatalogue::IsCraftable(const std::string& uuid) const {
    return Pets().IsPetValid(uuid) && !IsCraftmax(uuid) &&
           int(Pets().GetAllWithSameConfig(uuid).size()) >= _requireCraftStack - 1;
}
