// The skins that characters can wear, and what holds for all characters: config/character/FactoryCharacter.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/scene/Layers.h"
#include "engine/ui/Sprite.h"
#include "game/core/components/AssetSingleton.h"
#include "game/hub/shared/CurrencyType.h"

class Character_SkinData;

class Character_SkinConfig : public Asset {
    ASSET(Character_SkinConfig, Asset)
public:
    std::string ID;
    ::UnlockType UnlockType = ::UnlockType::Ads;
    AssetRef Template; // has a CharacterSkin at its root
    Sprite Avatar, Thumbnail;

    Character_SkinData& Data() const; // free ones own themselves
    bool IsUnlocked() const;
    void Unlock(); // and the player wears it from now on

    // Given, and not called by the game yet
    void Lock();
    void Selected();
    bool IsCurrent() const;
    bool IsSelected() const { return IsCurrent(); }
};

class FactoryCharacter : public AssetSingleton<FactoryCharacter> {
    ASSET(FactoryCharacter, Asset)
public:
    static const std::vector<Ref<Character_SkinConfig>>& Configs() { return only<FactoryCharacter>()._configs; }
    static float RespawnAwaitDuration() { return only<FactoryCharacter>()._respawnAwaitDuration; }
    static LayerMask LayerMaskLadder() { return only<FactoryCharacter>()._layerMaskLadder; }

    static Ref<Character_SkinConfig> Get(const std::string& ID); // none when there is no such skin
    // What the player wears: the first skin when his is gone, and none without any.
    static Ref<Character_SkinConfig> GetSkinCurrent();

    // Given, and not called by the game yet
    static Ref<Character_SkinConfig> GetRandom();

private:
    std::vector<Ref<Character_SkinConfig>> _configs; // the first one is everybody's first
    float _respawnAwaitDuration = 2.25f;             // seconds from death to life
    LayerMask _layerMaskLadder;
};
