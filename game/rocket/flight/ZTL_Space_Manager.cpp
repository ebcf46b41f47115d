/*
 * Loads the ground of each configured space, keeps one of them active, and warps the player
 * between them behind a fade. HandleSpawnSpace() ends by posting Event_ZTL_Space_Switch_Completed,
 * and Warp() posts it after a change; the subscriber in onCreate() answers both with a fresh sky
 * and the music of the space. Both therefore set ZTL_Static::Space before they post. A take-off of
 * the player moves the sky on by one hour, and a switch sets it back to 0.
 */
#include "game/rocket/flight/ZTL_Space_Manager.h"

#include "engine/assets/AssetLoad.h"
#include "engine/base/Log.h"
#include "engine/base/StaticBus.h"
#include "engine/render/world/SceneLook.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Space_Manager) { NEEDED(_sky) }

void ZTL_Space_Manager::onCreate() {
    SingletonComponent::onCreate();
    // Runs on without being awaited. Its final event comes at least 0.1 seconds later, when the
    // subscriptions below are in place.
    HandleSpawnSpace().forget();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) {
        ShowSky(0);
        if (ZTL_Static::Space->BGMStart()) BGMHelper::PlayBGM(ZTL_Static::Space->BGMStart());
    });
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        constexpr float passing = 3; // seconds: he sees it begin
        if (!event.IsPlayer()) return;
        _sky->setHighest(ZTL_Static::Player->Character()->TopHeight());
        ShowSky(_hour + 1, passing);
    });
}

Task<> ZTL_Space_Manager::HandleSpawnSpace() {
    std::vector<AssetLoad> grounds;
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces())
        grounds.push_back(Assets::instantiate(space->AssetReference(), &object()));
    // Waits for failed loads too: done is enough here, and the loop below sorts out what has no
    // copy.
    co_await until([grounds] { return std::ranges::all_of(grounds, &AssetLoad::done); });
    for (const AssetLoad& ground : grounds) {
        const Ref<ZTL_Space> space = ground.copy() ? ground.copy()->get<ZTL_Space>() : nullptr;
        if (!space) {
            logWarning("A space has no ground: " + ground.error());
            continue;
        }
        space->Construct();
        ZTL_Static::Spaces.push_back(space);
    }
    ZTL_Static::Space = Factory_ZTL_Space::Current();
    Data_ZTL::Space().setValue(ZTL_Static::Space->ID()); // the file may name one that isn't there
    UpdateSpaceTransforms(ZTL_Static::GetSpaceStart());
    StaticBus<Event_ZTL_Space_Construct_Completed>::Post();
    co_await seconds(0.1);
    StaticBus<Event_ZTL_Space_Switch_Completed>::Post();
}

void ZTL_Space_Manager::UpdateSpaceTransforms(Ref<ZTL_Space> currentSpace) {
    for (const Ref<ZTL_Space>& space : ZTL_Static::Spaces) space->SetActive(space == currentSpace);
}

// Does nothing when the space has no ground, and then onComplete isn't called either. A missing
// player doesn't stop the switch; there is just nobody to move.
void ZTL_Space_Manager::WarpToSpace(Ref<ZTL_SpaceConfig> space, std::function<void()> onComplete) {
    const Ref<ZTL_Space> target = space ? ZTL_Static::GetSpace(space->ID()) : nullptr;
    const Ref<ZTL_Character> player = ZTL_Static::Player ? ZTL_Static::Player->Character() : nullptr;
    if (target && hasInstance()) Instance()->Warp(target, player, std::move(onComplete)).forget();
}

Task<> ZTL_Space_Manager::WarpToSpaceAsync(Ref<ZTL_Space> targetSpace, Ref<ZTL_Character> character) {
    if (targetSpace && character && hasInstance()) co_await Instance()->Warp(targetSpace, character, {});
}

// The target must not be null; both callers test it. The switch and the move happen between
// FadeOut() and FadeIn(), and onComplete waits until the picture is back.
Task<> ZTL_Space_Manager::Warp(Ref<ZTL_Space> target, Ref<ZTL_Character> character, std::function<void()> onComplete) {
    co_await SceneLoaderPlus::FadeOut();
    UpdateSpaceTransforms(target);
    if (character) {
        const SceneObject& start = target->AreaRocket()->object();
        character->SetPositionAndRotation(start.position(), start.rotation());
        StaticBus<Event_ZTL_Camera_LookPlayer>::Post({{character}});
    }
    Data_ZTL::Space().setValue(target->Config()->ID());
    ZTL_Static::Space = target->Config();
    co_await seconds(0.3);
    if (character) character->Unstop();
    // Posted before the fade-in, so that the sky, which changes in 0 seconds, does so out of
    // sight.
    StaticBus<Event_ZTL_Space_Switch_Completed>::Post();
    co_await SceneLoaderPlus::FadeIn();
    if (onComplete) onComplete();
}

// The sky of every layer above, as flights see it.
void ZTL_Space_Manager::ShowSky(size_t hour, float seconds) {
    _hour = hour;
    const Ref<ZTL_SpaceConfig> start = Factory_ZTL_Space::Current();
    const float floor = Factory_ZTL_Space::GetWorldYOfSpace(*start);
    std::vector<HighLook> high;
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces()) {
        // Spaces below the start are left out, and heights count from its floor.
        if (space->ID() < start->ID()) continue;
        const float from = Factory_ZTL_Space::GetWorldYOfSpace(*space) - floor;
        for (const ZTL_SpaceLayer& layer : space->Infos()) {
            // Only the starting space knows hours; those above it are always asked for hour 0.
            const std::string& look = layer.LookAt(space == start ? hour : 0);
            if (look.empty()) continue;
            const float height = from + space->GetWorldHeightForLogicHeight(layer.LogicHeight());
            // Each sky has half of its layer for itself, before the next one shows.
            if (!high.empty()) high.push_back({high.back().look, (high.back().from + height) / 2, high.back().floor});
            // With layers A, B and C at 0, 100 and 300 the list becomes A 0, A 50, B 100, B 200, C
            // 300. The first entry is then taken out as the sky at the ground, and the other four
            // go to setHigh().
            high.push_back({look, height, from});
        }
    }
    if (high.empty()) return;
    _sky->change(high.front().look, seconds);
    high.erase(high.begin());
    _sky->setHigh(std::move(high));
}
