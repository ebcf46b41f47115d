// Sounds that several minigames share.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/core/components/AssetSingleton.h"

// Static getters over one shared asset, so callers need no instance of their own. They get a
// config, not a playing sound, and hand it to AudioManager::Play(), as ButtonAnswer::Refused()
// does.
class FactoryAudio : public AssetSingleton<FactoryAudio> {
    ASSET(FactoryAudio, Asset)
public:
    // Spelled without the last letter of its field's name.
    static Ref<AudioConfig> SfxEggShak() { return all()._sfxEggShake; }
    static Ref<AudioConfig> SfxPetWhoosh() { return all()._sfxPetWhoosh; }
    static Ref<AudioConfig> SfxCoinClaim() { return all()._sfxCoinClaim; }
    static Ref<AudioConfig> SfxGemClaim() { return all()._sfxGemClaim; }
    static Ref<AudioConfig> SfxCupClaim() { return all()._sfxCupClaim; }
    static Ref<AudioConfig> uiButtonClick() { return all()._uiButtonClick; }
    static Ref<AudioConfig> uiRefused() { return all()._uiRefused; }

    // Given, and not called by the game yet
    static Ref<AudioConfig> SfxPetRarityAppear() { return all()._sfxPetRarityAppear; }
    static Ref<AudioConfig> SfxPetDivineAppear() { return all()._sfxPetDivineAppear; }

private:
    // The getters are static and the fields are not, so they all reach them through this one
    // instance.
    static FactoryAudio& all() { return only<FactoryAudio>(); }

    Ref<AudioConfig> _sfxEggShake, _sfxPetWhoosh, _sfxPetRarityAppear, _sfxPetDivineAppear;
    Ref<AudioConfig> _sfxCoinClaim, _sfxGemClaim, _sfxCupClaim, _uiButtonClick, _uiRefused;
};
