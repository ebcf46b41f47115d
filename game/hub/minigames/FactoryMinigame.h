// The table of minigames that the yard offers.
#pragma once
#include "engine/ui/Sprite.h"
#include "game/core/components/AssetSingleton.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/shared/MinigameType.h"

class Popup;
class Template;

ENUM(Minigame_State, Available, New, Hot, CommingSoon)

class MinigameConfig : public Asset {
    ASSET(MinigameConfig, Asset)
public:
    MinigameType Type() const { return _type; }
    const std::string& SceneName() const { return _sceneName; }
    const std::vector<CurrencyType>& CurrencyOverlays() const { return _currencyOverlays; } // shown over the minigame

    Sprite Thumbnail, Title;
    Minigame_State State = Minigame_State::Available;

private:
    MinigameType _type = MinigameType::Dremlock;
    std::vector<CurrencyType> _currencyOverlays{CurrencyType::Coin, CurrencyType::Gem};
    std::string _sceneName;
};

class FactoryMinigame : public AssetSingleton<FactoryMinigame> {
    ASSET(FactoryMinigame, Asset)
public:
    static const std::vector<Ref<MinigameConfig>>& Configs() { return only<FactoryMinigame>()._configs; }
    static Ref<MinigameConfig> Get(MinigameType type); // the first of this type, or none
    static std::vector<std::string> Build();           // the names of all types, in order
    static Ref<Popup> CreateSelection();

    // Given, and not called by the game yet
    static void CreateWorldSelection(MinigameType type); // for those with several worlds
    static void Load();                                  // goes on where the player was last

private:
    std::vector<Ref<MinigameConfig>> _configs; // in the order of the yard
    Ref<Template> _selectionPopup, _worldSelectionPopup;
};
