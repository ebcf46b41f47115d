#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/market/pets/YardCompany.h"
#include "game/rocket/outfit/Skins.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

namespace {

struct Flying : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { SceneLoaderPlus::Load(Factory_ZTL_Config::SceneName()); }
    Company Comes() const override {
        const auto& skins = Asset::only<Factory_ZTL_Character>();
        return companyOf(skins, skins.Owned(), Game::Data_ZTL_Pet::instance());
    }
};
const Flying flying(MinigameType::Olvestra);

} // namespace
