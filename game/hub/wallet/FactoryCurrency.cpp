/*
 * Looks up what belongs to a currency in the lists of the one FactoryCurrency asset, by a plain
 * search from the front. A currency without an entry gives an empty result, which callers have to
 * expect.
 */
#include "game/hub/wallet/FactoryCurrency.h"

#include "engine/scene/Template.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

DESCRIBE(Currency_Info) { FIELDS(Type, ThumbnailSmall, ThumbnailMedium, ThumbnailLarge) }
DESCRIBE(FactoryCurrency) { FIELDS(_spreadConfigs, _info, _receiveBonus) }

const Sprite& Currency_Info::Thumbnail(Thumbnail_Type size) const {
    switch (size) {
    case Thumbnail_Type::Large: return ThumbnailLarge;
    case Thumbnail_Type::Medium: return ThumbnailMedium;
    default: return ThumbnailSmall;
    }
}

Ref<CurrencySpreadConfig> FactoryCurrency::Get(CurrencyType type) {
    // Empty slots in the list are passed over.
    for (const Ref<CurrencySpreadConfig>& config : only<FactoryCurrency>()._spreadConfigs)
        if (config && config->Type() == type) return config;
    return nullptr;
}
Currency_Info FactoryCurrency::GetInfo(CurrencyType type) {
    for (const Currency_Info& info : only<FactoryCurrency>()._info)
        if (info.Type == type) return info;
    // This default has Type Coin whatever was asked for, so Type doesn't tell whether an entry was
    // found.
    return {};
}
