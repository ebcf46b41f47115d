#include "game/rocket/flight/ZTL_Space_Manager.h"

#include "engine/assets/AssetLoad.h"
#include "engine/base/Log.h"
#include "engine/base/StaticBus.h"
#include "engine/render/world/SceneLook.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Space_Manager) { NEEDED(_sky) }

void ZTL_Space_Manager::onFirstFrame() {
    Begin().forget();
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.IsPlayer()) _sky->setHighest(event.Character->TopHeight());
    });
}

Task<> ZTL_Space_Manager::Begin() {
    const Ref<ZTL_SpaceConfig> start = Factory_ZTL_Space::Current();
    Data_ZTL::Space().setValue(start->ID()); // the file may name one that isn't there
    co_await Bring(start);
    StaticBus<Event_ZTL_Space_Construct_Completed>::Post();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Post();
}

void ZTL_Space_Manager::WarpToSpace(Ref<ZTL_SpaceConfig> space, std::function<void()> onComplete) {
    if (Ref<ZTL_Space_Manager> manager = Instance(); manager && space) manager->Warp(space, onComplete).forget();
}

Task<> ZTL_Space_Manager::Warp(Ref<ZTL_SpaceConfig> space, std::function<void()> onComplete) {
    co_await SceneLoaderPlus::FadeOut();
    // He stands before a sign or in a gate: the new ground has the same ones there.
    if (ZTL_Static::Player) ZTL_Static::Player->Respawn();
    Data_ZTL::Space().setValue(space->ID());
    Data_ZTL::BestSpace().setValue(std::max(Data_ZTL::BestSpace().value(), space->ID()));
    co_await Bring(space);
    if (ZTL_Static::Player) ZTL_Static::Player->Respawn();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Post();
    if (onComplete) onComplete();
    co_await SceneLoaderPlus::FadeIn();
}

Task<> ZTL_Space_Manager::Bring(Ref<ZTL_SpaceConfig> space) {
    ZTL_Static::Space = nullptr;
    Assets::release(std::exchange(_ground, Assets::instantiate(space->AssetReference(), &object())));
    co_await until([ground = _ground] { return ground.done(); });
    if (!_ground.succeeded()) logError("There is no ground for " + space->SpaceName() + ": " + _ground.error());
    ZTL_Static::Space = _ground.copy() ? _ground.copy()->get<ZTL_Space>() : nullptr;
    ShowSky();
    if (space->Infos().front().BGM) BGMHelper::PlayBGM(space->Infos().front().BGM);
}

// The sky of every layer above, as flights see it.
void ZTL_Space_Manager::ShowSky() const {
    const Ref<ZTL_SpaceConfig> start = Factory_ZTL_Space::Current();
    const float floor = Factory_ZTL_Space::GetWorldYOfSpace(*start);
    std::vector<HighLook> high;
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces()) {
        if (space->ID() < start->ID()) continue;
        const float from = Factory_ZTL_Space::GetWorldYOfSpace(*space) - floor;
        for (const ZTL_SpaceLayer& layer : space->Infos()) {
            if (layer.Look.empty()) continue;
            const float height = from + space->GetWorldHeightForLogicHeight(layer.LogicHeight());
            // Each sky has half of its layer for itself, before the next one shows.
            if (!high.empty()) high.push_back({high.back().look, (high.back().from + height) / 2, high.back().floor});
            high.push_back({layer.Look, height, from});
        }
    }
    if (high.empty()) return;
    _sky->change(high.front().look);
    high.erase(high.begin());
    _sky->setHigh(std::move(high));
}

void ZTL_Space_Manager::onDestroy() {
    SingletonComponent::onDestroy();
    ZTL_Static::Space = nullptr;
}
