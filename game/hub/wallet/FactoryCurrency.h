// How each currency looks, and how it flies into its bar.
#pragma once
#include "engine/ui/Sprite.h"
#include "game/core/components/AssetSingleton.h"
#include "game/hub/shared/CurrencyType.h"

class Currency_Receive_Bonus;
class CurrencySpreadConfig;
class Template;

ENUM(Thumbnail_Type, Small, Medium, Large)

struct Currency_Info {
    RECORD(Currency_Info)
    CurrencyType Type = CurrencyType::Coin;
    Sprite ThumbnailSmall, ThumbnailMedium, ThumbnailLarge; // one piece, a few, a pile
    const Sprite& Thumbnail(Thumbnail_Type size) const;
};

class FactoryCurrency : public AssetSingleton<FactoryCurrency> {
    ASSET(FactoryCurrency, Asset)
public:
    static Ref<CurrencySpreadConfig> Get(CurrencyType type); // none without an entry
    static Currency_Info GetInfo(CurrencyType type);         // without pictures when there is no entry
    static Ref<Template> ReceiveBonus() { return only<FactoryCurrency>()._receiveBonus; }
    static Ref<Currency_Receive_Bonus> CreateBonus(); // opens the popup of a reward that an ad can multiply

private:
    // Of several entries for one currency the first counts.
    std::vector<Ref<CurrencySpreadConfig>> _spreadConfigs;
    std::vector<Currency_Info> _info;
    Ref<Template> _receiveBonus;
};
