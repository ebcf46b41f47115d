/*
 * Looks up how a rarity appears, picks rarities by chance and shows the name of one. The looks lie
 * in the single FactoryRarity asset, from which Rarity::Show takes the colour and text style of
 * its label.
 */
#include "game/hub/egg/FactoryRarity.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioConfig.h"

DESCRIBE(RarityConfig) { FIELDS(Type, Frame, Glow, Color, Top, Bottom, MaterialOutline, VfxGlow, SfxAppear) }
DESCRIBE(FactoryRarity) { FIELDS(_configs, _default) }
DESCRIBE(Rarity) { NEEDED(_txtRarity, _goDivine, _goUnique) }

RarityConfig FactoryRarity::Get(RarityType type) {
    const std::vector<RarityConfig>& configs = only<FactoryRarity>()._configs;
    auto config = std::ranges::find(configs, type, &RarityConfig::Type);
    // The result is a copy. Without an entry its Type is Common, whichever type was asked for.
    return config == configs.end() ? RarityConfig() : *config;
}

const std::vector<RarityType>& RarityTypeHelper::All() {
    using enum RarityType;
    static const std::vector<RarityType> all{Common, Epic, Legendary, Mythic, Divine, Unique};
    return all;
}

RarityType RarityTypeHelper::GetRandomExcept(const std::vector<RarityType>& excludes) {
    std::vector<RarityType> left;
    std::ranges::copy_if(All(), std::back_inserter(left),
                         [&](RarityType type) { return std::ranges::find(excludes, type) == excludes.end(); });
    // If Divine and Unique are excluded, four are left, each with a chance of 1 in 4.
    return left.empty() ? RarityType::None : gameRandom.pick(left);
}

void Rarity::Show(RarityType type) {
    // These two have ready labels and need no entry in the asset; for the others a missing entry
    // leaves the word transparent.
    const bool isSpecial = type == RarityType::Divine || type == RarityType::Unique;
    _goDivine->setActive(type == RarityType::Divine);
    _goUnique->setActive(type == RarityType::Unique);
    _txtRarity->object().setActive(!isSpecial);
    if (isSpecial) return;
    const RarityConfig config = FactoryRarity::Get(type);
    _txtRarity->setColor(config.Color);
    // An empty style keeps the one that the text already has.
    if (!config.MaterialOutline.empty()) _txtRarity->setStyle(config.MaterialOutline);
    _txtRarity->setText(nameOf(type));
}
