#include "game/market/pets/YardCompany.h"

#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"
#include "game/market/pets/PetKeeper.h"

Company companyOf(const GoodsList& skins, OwnedGoods& owned, const PetKeeper& pets) {
    const Ref<Good> skin = skins.Get(owned.Current().value());
    return {skin ? skin->AssetReference : AssetRef(), pets.NewestFirst()};
}
