/*
 * Searches the addresses listed for config for one that ends in a slash and the class's name, so a
 * longer name with the same ending doesn't match.
 */
#include "game/core/components/AssetSingleton.h"

#include "engine/scene/Content.h"

bool hasAssetFile(const ClassInfo& type) {
    for (const std::string& address : Content::list("config"))
        if (address.ends_with("/" + type.name)) return true;
    return false;
}
