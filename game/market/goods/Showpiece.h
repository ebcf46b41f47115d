// What the player gets to see of something that is offered or was won, whatever kind of thing it is.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/ui/Sprite.h"
#include "game/hub/shared/RarityType.h"

struct Showpiece {
    std::string Name;
    Sprite Thumbnail;
    AssetRef Model;
    RarityType Rarity = RarityType::None; // of pets
};
