/*
 * Keeps the chosen minigame, and the offered ones as a list of names that are read back into types
 * on demand. TryBuild fills that list from FactoryMinigame at the end of Init, and TrySaved
 * replaces it by an order from afar.
 */
#include "game/hub/minigames/DataMinigame.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/shared/GameStatic.h"

namespace Game {

DESCRIBE(DataMinigame) { FIELDS(_type, _actives) }

void DataMinigame::Init() {
    CDataBlock::Init();
    _type.init(MinigameType::Dremlock);
    _type->eventValueChanged.add(GameStatic::SetCurrentMinigame);
    TryBuild();
}

static std::optional<MinigameType> read(std::string_view name) {
    int64_t value = 0;
    if (!enumInfo((MinigameType*)nullptr).parse(name, value)) return {};
    return MinigameType(value);
}

std::vector<MinigameType> DataMinigame::AllActived() {
    std::vector<MinigameType> types;
    for (const std::string& name : instance()._actives)
        if (auto type = read(name)) types.push_back(*type);
    return types;
}

void DataMinigame::TrySaved(std::string_view remoteStr) {
    // Mere blanks count as empty too, and must return before the list is cleared.
    if (trim(remoteStr).empty()) return;
    std::vector<std::string>& actives = instance()._actives;
    actives.clear();
    for (std::string_view piece : split(remoteStr, ',')) {
        std::string name(trim(piece));
        if (read(name))
            actives.push_back(name);
        else
            logWarning("[DataMinigame] Unknown minigame type from remote: " + name);
    }
}

void DataMinigame::TryBuild() {
    // Names that no longer parse aren't counted: three good ones against four configs bring the
    // whole table back.
    if (AllActived().size() < FactoryMinigame::Configs().size()) instance()._actives = FactoryMinigame::Build();
}

} // namespace Game
