// How rare a pet is, and how each rarity looks.
#pragma once
#include "game/core/components/AssetSingleton.h"
#include "game/hub/shared/RarityType.h"

class AudioConfig;
class Template;
class Text;

struct RarityConfig {
    RECORD(RarityConfig)
    RarityType Type = RarityType::Common;
    std::string Frame;                           // the candy of its cards
    ::Color Color{0, 0, 0, 0}, Glow{0, 0, 0, 0}; // of its name, and of the light behind a pet
    ::Color Top{0, 0, 0, 0}, Bottom{0, 0, 0, 0}; // of the whole screen behind a pet
    std::string MaterialOutline;                 // the text style of its name
    Ref<Template> VfxGlow;                       // more light behind a pet: an element
    Ref<AudioConfig> SfxAppear;                  // a pet shows
};

class FactoryRarity : public AssetSingleton<FactoryRarity> {
    ASSET(FactoryRarity, Asset)
public:
    static RarityConfig Default() { return only<FactoryRarity>()._default; }
    static RarityConfig Get(RarityType type); // empty and transparent without an entry; of several the first

private:
    std::vector<RarityConfig> _configs;
    RarityConfig _default;
};

namespace RarityTypeHelper {
const std::vector<RarityType>& All(); // from the commonest on, without None
// Each of the others with the same chance; None when there are none.
RarityType GetRandomExcept(const std::vector<RarityType>& excludes);
} // namespace RarityTypeHelper

// The word for a rarity. The two rarest have labels of their own.
class Rarity : public Component {
    COMPONENT(Rarity, Component)
public:
    void Show(RarityType type);

private:
    Ref<Text> _txtRarity;
    Ref<SceneObject> _goDivine, _goUnique;
};
