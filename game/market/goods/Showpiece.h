// What the player gets to see of something that is offered or was won, whatever kind of thing it is.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/ui/Theme.h"

struct Showpiece {
    std::string Name;
    Sprite Thumbnail;
    AssetRef Model;
};
