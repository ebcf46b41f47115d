#include "game/rocket/eggs/RocketPetStands.h"

#include "engine/base/Random.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_ShowRoom_Gacha_Egg) { NEEDED(_config) }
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

// Who collects by himself only runs past.
static bool stops(const ZTL_Character& character) {
    return character.IsPlayer() && Data_ZTL::AutoMode().value() == ZTL_Character_Auto_Mode::None;
}
void ZTL_ShowRoom_Gacha_Egg::OnTriggerEnterFunc(ZTL_Character& character) {
    if (stops(character)) OnPlayerEnter();
}
void ZTL_ShowRoom_Gacha_Egg::OnTriggerExitFunc(ZTL_Character& character) {
    if (character.IsPlayer()) OnPlayerExit();
}

void ZTL_Pet_Special_Showroom::OnTriggerEnterFunc(ZTL_Character& character) {
    if (stops(character)) OnPlayerEnter();
}
void ZTL_Pet_Special_Showroom::OnTriggerExitFunc(ZTL_Character& character) {
    if (character.IsPlayer()) OnPlayerExit();
}
