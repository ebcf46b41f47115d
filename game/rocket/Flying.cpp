#include "game/hub/minigames/Minigame.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

namespace {

struct Flying : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { SceneLoaderPlus::Load(Factory_ZTL_Config::SceneName()); }
};
const Flying flying(MinigameType::Olvestra);

} // namespace
