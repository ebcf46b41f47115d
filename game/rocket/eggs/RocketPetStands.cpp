#include "game/rocket/eggs/RocketPetStands.h"

#include "engine/base/Random.h"
#include "game/hub/egg/FactoryRarity.h"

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
