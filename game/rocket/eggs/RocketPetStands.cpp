#include "game/rocket/eggs/RocketPetStands.h"

#include "engine/base/Random.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_ShowRoom_Gacha_Egg) { NEEDED(_config) }
DESCRIBE(NewEgg) {}
DESCRIBE(ZTL_Pet_Special_Showroom) {}

static vec3 before(const SceneObject& stand) {
    constexpr float room = 2.4f; // metres
    return stand.position() + stand.forward() * room;
}
vec3 ZTL_ShowRoom_Gacha_Egg::StandPoint() const { return before(object()); }
vec3 ZTL_Pet_Special_Showroom::StandPoint() const { return before(object()); }

Ref<PetKind> ZTL_ShowRoom_Gacha_Egg::RandomGacha() const {
    const auto pets = Catalogue().GetGacha(Config()->EggType, RarityTypeHelper::GetRandomExcept({}));
    return pets.empty() ? Catalogue().RandomForNpc() : gameRandom.pick(pets);
}

void NewEgg::onFirstFrame() {
    FirstVisit::onFirstFrame();
    _stall = object().getAbove<ZTL_ShowRoom_Gacha_Egg>();
    // Not where he only comes near: who saw neither arrows nor a window would think that it is broken.
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Subscribe(this, [this] {
        if (ZTL_Gacha_Static::Instance().EggConfig == _stall->Config()) Arrive(), _wasHere = true;
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer() && !std::exchange(_wasHere, false)) LeadAgain();
    });
}
int HatchedFrom(const ZTL_Egg_Config& eggs) {
    return Game::Data_ZTL_Pet::instance().HatchedEggBySpaceAndType(eggs.Map, eggs.EggType).value();
}
// Dearer ones bring better pets.
static bool isSurpassed(const ZTL_Egg_Config& eggs) {
    return std::ranges::any_of(ZTL_AI_Static::AreaEggs, [&](const Ref<ZTL_ShowRoom_Gacha_Egg>& stall) {
        const ZTL_Egg_Config& other = *stall->Config();
        return other.CostConverted() > eggs.CostConverted() && (other.CanAfford() || HatchedFrom(other));
    });
}
bool NewEgg::IsDue() const { return Game::Data_ZTL::IsTutorialComplete(RocketLesson::RocketCounter) && IsWorthIt(); }
bool NewEgg::IsWorthIt() const {
    const ZTL_Egg_Config& eggs = *_stall->Config();
    return !Factory_ZTL_Space::IsNextNew() && !ZTL_Static::GachaPopup && eggs.CanAfford() &&
           ZTL_Gacha_Static::Instance().HasRoom() && !_wasHere &&
           HatchedFrom(eggs) < Factory_ZTL_Pet::instance().MaxEquipStack() && !isSurpassed(eggs);
}
