/*
 * Connects the events of scenes, remote settings and minigames with the data that depends on them.
 * A new manager comes with its scene, so what must outlive it is kept in static variables and set
 * up once, while its own subscriptions are made anew each time. Entering a minigame first switches
 * the present type, which decides whose wallet DataCurrency uses by default.
 */
#include "game/hub/yard/GameManager.h"

#include "engine/scene/Scenes.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/sdk/remote/AnalyticsManager.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::DataCurrency;
using Game::DataMinigame;

DESCRIBE(GameManager) { OPERATIONS(OnSplashStarted) }
DESCRIBE(GameSingleton) {}

// From the first manager on, also in minigames, which have none.
static void showBannerInEachScene() {
    // Being static, the subscription is made by the first call alone and outlives the manager;
    // later managers don't add a second banner call.
    static const EventCore::Token token = Scenes::activeChanged.add([] { AdsHelper::ShowBanner(); });
    (void)token;
}

// The wallets of the present minigame hold whole numbers from now on.
static void roundWallets() {
    static std::set<CValue<double>*> rounded;
    for (CurrencyType type : CurrencyTypeHelper::All()) {
        CValue<double>& balance = DataCurrency::Get(type);
        // Balances keep their address, so it tells whether this one already has its listener.
        // Without this, each return to the yard would add another.
        if (!rounded.insert(&balance).second) continue;
        balance.eventValueChanged.add([&balance](double value) {
            const double whole = std::round(value);
            // setValue raises the same event again from within. The second time the value is
            // whole, the difference is 0 and it ends there: 2.4 becomes 2, then rests.
            if (std::abs(whole - value) > 0.0001f) balance.setValue(whole);
        });
    }
}

void GameManager::onCreate() {
    SingletonComponent::onCreate();
    // A second manager beside the present one subscribes to nothing, or visits would be logged
    // twice.
    if (Instance() != Ref<GameManager>(this)) return;
    showBannerInEachScene();
    roundWallets();
    AnalyticsManager::eventRemoteConfigLoaded.add(this,
                                                  [] { DataMinigame::TrySaved(RemoteConfig::CONFIG().minigameOrder); });
    StaticBus<Event_Minigame_Enter>::Subscribe(this, &GameManager::OnMinigameEnter);
    StaticBus<Event_Minigame_Exit>::Subscribe(this, &GameManager::OnMinigameExit);
}

void GameManager::OnSplashStarted() { MRV_Static::InitializedFromSplash = true; }

void GameManager::OnMinigameEnter(Event_Minigame_Enter& event) {
    DataMinigame::Type().setValue(event.Type);
    // A name, when there is one, decides over the type. A minigame that logs its own visits is
    // left out here, so that they count once.
    const Minigame* minigame = event.Name.empty() ? Minigame::Get(event.Type) : Minigame::Get(event.Name);
    if (!minigame || !minigame->LogsVisits()) LogHelper::EnterMinigame(event.Type);
}
void GameManager::OnMinigameExit(Event_Minigame_Exit& event) { LogHelper::ExitMinigame(event.Type); }
