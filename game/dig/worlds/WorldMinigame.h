// A minigame that is played in the worlds of a list, as the yard knows it.
//
//   static const WorldMinigame<BombMode::Factory_BombMode_World> bombing(MinigameType::Dremlock);
#pragma once
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/minigames/Minigame.h"

template<class Worlds> struct WorldMinigame : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { Worlds::Switch(); }
    void ChooseWorld() const override { Worlds::CreateHomeSelection(); }
};
