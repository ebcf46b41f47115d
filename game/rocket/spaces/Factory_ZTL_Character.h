// How everybody flies, runs and sounds, and the skins they wear. The first skins are everybody's; a video buys any
// other.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/core/audio/AudioConfig.h"
#include "game/market/goods/GoodsFactory.h"

class ZTL_Character;
namespace Game {
class Data_ZTL_Character;
}

class ZTL_CharacterConfig : public Good {
    ASSET(ZTL_CharacterConfig, Good)
public:
    ZTL_CharacterConfig() { UnlockType = ::UnlockType::Ads; }
    Sprite Avatar; // its face

    GoodsList& List() const override;
    bool CanUnlock() const override { return !IsUnlocked(); }
    void Buy() override;   // and wears it at once
    void Equip() override; // who wears it owns it
    bool IsWorn() const override { return true; }

    // Given, and not called by the game yet
    std::string& SkinName = Name;
    AssetRef& ModelReference = AssetReference;
    bool IsSelected() const { return IsEquipped(); }
    bool IsCurrent() const { return IsEquipped(); }
    void Lock() { Data().Lock(); }
    void Selected() { List().Owned().Current().setValue(ID); } // and tells nobody
};

// Seconds that a flight takes.
struct Character_TakeOff_Config {
    RECORD(Character_TakeOff_Config)
    float TimePerSpace = 1;                            // through each space but the one at the flight's top
    float TimeLastSpaceMin = 5, TimeLastSpaceMax = 15; // there, by how much of it is climbed
    float TimeLastSpaceMaxNormalizedTime = 0.7f;       // from this part of it on it takes the longest
    float TimeLastSpaceForMinSpace = 1;                // told, but nobody asks
};

// How a skin shines.
struct SkinShine {
    RECORD(SkinShine)
    float hue = 77, hueShift = 240; // degrees, and how many a second
    float light = 1;                // round his own colours
};

class Factory_ZTL_Character
    : public GoodsFactory<Factory_ZTL_Character, ZTL_CharacterConfig, Game::Data_ZTL_Character> {
    ASSET(Factory_ZTL_Character, GoodsList)
public:
    static Ref<ZTL_CharacterConfig> GetSkinCurrent() { return GetCurrent(); }

    // ---- on the ground: metres and seconds ----
    static float StableMoveSpeed() { return all()._stableMoveSpeed; }
    static float StableFastRunSpeed() { return all()._stableFastRunSpeed; } // on the runway
    static float StableRunTransitionDuration() { return all()._stableRunTransitionDuration; }

    // ---- in the air ----
    static const Character_TakeOff_Config& TakeOffConfig() { return all()._takeOffConfig; }
    static float LandingHoldDuration() { return all()._landingHoldDuration; } // seconds until he is back on the field

    // ---- in super mode ----
    static float SuperModeSpeed() { return all()._superModeSpeed; }
    static float SuperModeRadiusPercent() { return all()._superModeRadiusPercent; } // he sees rockets so much further
    static const SkinShine& MaterialSuperMode() { return all()._materialSuperMode; }

    // ---- what is heard of the player ----
    static Ref<AudioConfig> SfxRunway() { return all()._sfxRunway; }
    static Ref<AudioConfig> SfxFlyForce() { return all()._sfxFlyForce; } // he takes off
    static Ref<AudioConfig> SfxFalling() { return all()._sfxFalling; }   // the air that he goes through
    static Ref<AudioConfig> SfxLanding() { return all()._sfxLanding; }
    static Ref<AudioConfig> SfxCollectRocket() { return all()._sfxCollectRocket; }

private:
    static Factory_ZTL_Character& all() { return Asset::only<Factory_ZTL_Character>(); }

    float _stableMoveSpeed = 7.5f, _stableFastRunSpeed = 20, _stableRunTransitionDuration = 0.5f;
    float _landingHoldDuration = 2;
    float _superModeSpeed = 1.5f, _superModeRadiusPercent = 1.5f;
    Character_TakeOff_Config _takeOffConfig;
    SkinShine _materialSuperMode;
    Ref<AudioConfig> _sfxRunway, _sfxFlyForce, _sfxFalling, _sfxLanding, _sfxCollectRocket;
};

namespace Game {
class Data_ZTL_Character : public GoodsBlock<Data_ZTL_Character, Factory_ZTL_Character> {
    RECORD_OF(Data_ZTL_Character, OwnedGoods)

    // Given, and not called by the game yet
    static std::string DefaultSkin() { return Asset::only<Factory_ZTL_Character>().Default(); }
    static void ResetCurrent() { Current().setValue(DefaultSkin()); }
    static bool IsEquipped() { return !Current().value().empty(); }
};
} // namespace Game

// ---- told over the StaticBus ----

struct Event_ZTL_Character_Skin_Update { // somebody wears it
    Ref<ZTL_CharacterConfig> Config;
    Ref<ZTL_Character> Character; // none for the player
};
struct Event_ZTL_Character_Skin_Shop_ItemSelected {
    Ref<ZTL_CharacterConfig> Config;
};
struct Event_ZTL_Character_Skin_Shop_Refresh {}; // what is owned or worn has changed
