/*
 * Answers questions that hold for the whole minigame: which rocket belongs to a kind, whether the
 * double coin offer may be shown, and how the game's scene is entered. Entering runs as a task
 * that waits for a message from the spaces before it fades in.
 */
#include "game/rocket/spaces/Factory_ZTL_Config.h"

#include "engine/base/Clock.h"
#include "engine/base/StaticBus.h"
#include "engine/scene/Template.h"
#include "game/core/app/AppChance.h"
#include "game/core/extensions/ExtensionsArray.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_RocketConfig) {
    NEEDED(_prototype)
    FIELDS(_type, _boost, _boostPercentNormal, _boostPercentVIP)
}
DESCRIBE(ZTL_RocketSpawn_Config) { FIELDS(_rocketProbabilities, _rocketQuantityMax, _rocketStableQuantityRate) }
DESCRIBE(Factory_ZTL_Config) {
    NEEDED(_rockets, _thumbnailRocket, _txtWorld, _popupDoubleCoin, _sceneName)
    FIELDS(_rocketMultiplier, _worldScale, _minFlyHeight, _rocketStackDuration)
}

int ZTL_RocketSpawn_Config::RandomRocket() const { return UtilsApp::RandomWithProbably(_rocketProbabilities) + 1; }

Ref<ZTL_RocketConfig> Factory_ZTL_Config::GetRocket(int type) {
    // Kinds count from 1 and the list from 0. Kind 1 is index 0, and a number outside the list
    // gets the first or last rocket.
    return ExtensionsArray::GetClamp(all()._rockets, type - 1);
}

bool Factory_ZTL_Config::IsDoubleCoinAvailable() {
    const ZTLRemoteConfig& times = RemoteConfig::CONFIG().ZTLRemoteConfig;
    const float now = float(gameClock.time);
    if (!Data_ZTL::IsTutorialComplete(RocketLesson::CoinCounter)) return false;
    if (now - ZTL_Static::TimeStartEnter < times.timeStartShowX2Coin) return false;
    if (now - _lastTimeShowDoubleCoin < times.timeBetweenShowX2Coin) return false;
    // Stamped only when every check has passed, so a refusal doesn't start the wait anew. Before
    // the first yes it is minus infinity, which no waiting time can hold back.
    _lastTimeShowDoubleCoin = now;
    return true;
}

// The curtain rises when there is ground to stand on.
Task<> Factory_ZTL_Config::_Switch() {
    if (Scenes::active().name == SceneName()) co_return;
    const auto isThere = std::make_shared<bool>(false);
    // Subscribed before loading starts, because the message may come while the scene still loads.
    // Missing it would leave the wait below without an end.
    const auto token = StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe([isThere](auto&) { *isThere = true; });
    co_await SceneLoaderPlus::LoadAndWait(SceneName());
    co_await until([isThere] { return *isThere; });
    StaticBus<Event_ZTL_Space_Switch_Completed>::Unsubscribe(token);
    co_await SceneLoaderPlus::FadeIn();
}
