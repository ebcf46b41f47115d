// For tests that hold in every world.
#pragma once
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"

// The scenes of all worlds to dig in, or to blast in.
inline std::vector<std::string> worldScenes(bool toBlast) {
    Content::setRoot(applicationFolder() + "/content");
    std::vector<std::string> scenes;
    for (const std::string& address : Content::list("config/dig/worlds")) {
        const Value& world = (*Content::read(address))["DigMode_World_Config"];
        if ((world["minigameType"].asText() == "Dremlock") == toBlast) scenes.push_back(world["sceneName"].asText());
    }
    return scenes;
}
