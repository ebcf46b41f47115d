// The list of worlds of a minigame, in order, and how the yard knows a minigame with such a list.
//
//   class Factory_MRV_World : public WorldFactory<Factory_MRV_World, MRV_World_Config, Game::DataWorld> {
//       ASSET(Factory_MRV_World, Asset)
//       friend WorldFactory;
//       std::vector<Ref<MRV_World_Config>> _configs;
//       Ref<Template> _selectionPopup, _selectionHome;
//   };
//   static const WorldMinigame<Factory_MRV_World> climbing(...);
#pragma once
#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/core/components/AssetSingleton.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/Minigame.h"

class WorldSelection;

template<class Factory, class Config, class Block> class WorldFactory : public AssetSingleton<Factory> {
public:
    static const std::vector<Ref<Config>>& Configs() { return all()._configs; }
    static Ref<Config> Get(int ID) {
        for (const Ref<Config>& config : Configs())
            if (config && config->ID == ID) return config;
        return nullptr;
    }
    static int Reached() { return Block::BestWorld().value(); }
    static Ref<Config> GetCurrent() { return Get(Block::WorldIndex().value()); }
    // To where the player was last; to the first world when that one is no longer there.
    static void Switch() {
        if (!GetCurrent()) Block::WorldIndex().setValue(1);
        if (Ref<Config> world = GetCurrent())
            world->Switch();
        else
            logError("There is no world in " + std::string(Factory::classInfo().name));
    }
    // The same from one of these worlds. Where a scene is only tried out, the player stays.
    static void SwitchBetweenWorlds() {
        auto isHere = [](const Ref<Config>& world) { return world->SceneName() == Scenes::active().name; };
        if (std::ranges::any_of(Configs(), isHere)) Switch();
    }
    static Ref<Template> SelectionPopup() { return all()._selectionPopup; } // inside a world
    static Ref<Template> SelectionHome() { return all()._selectionHome; }   // in the yard
    static void CreateHomeSelection() {
        if (SelectionHome()) PopupManager::Create(SelectionHome());
    }

    // Given, and not called by the game yet
    static Ref<WorldSelection> GetSelection() { // opens it
        return PopupManager::Create<WorldSelection>(SelectionPopup());
    }

private:
    static Factory& all() { return Asset::only<Factory>(); }
};

template<class Worlds> struct WorldMinigame : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { Worlds::Switch(); }
    void ChooseWorld() const override { Worlds::CreateHomeSelection(); }
    int Reached() const override { return Worlds::Reached(); }
};
