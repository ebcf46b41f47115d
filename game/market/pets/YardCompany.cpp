/*
 * Joins the skin's model, or an empty reference without a skin, with the keeper's pets.
 */
#include "game/market/pets/YardCompany.h"

#include "game/market/goods/Good.h"
#include "game/market/pets/PetKeeper.h"

Company companyOf(const Ref<Good>& skin, const PetKeeper& pets) {
    return {skin ? skin->AssetReference : AssetRef(), pets.NewestFirst()};
}
