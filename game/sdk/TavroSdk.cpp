/*
 * Starts the outside services and passes the game's events on to the log. InitOnStartup restores
 * the stored first start and play count, starts the services, and sets isInitialized at the end;
 * the log functions check that flag before they send. They add their own pairs, the play count
 * among them, and hand everything to TavroLog through send. Ads and plays are thinned out as well,
 * by a separate timer for each of the two.
 */
#include "game/sdk/TavroSdk.h"

#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "game/sdk/AppUtils.h"
#include "game/sdk/TavroConfig.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "game/sdk/log/TavroLog.h"
#include "game/sdk/remote/AnalyticsManager.h"
#include "game/sdk/remote/RemoteConfig.h"

namespace {

constexpr const char *firstOpenKey = "pref_time_first_open", *countPlayKey = "pref_count_play";
constexpr double shortestGap = 0.3; // seconds between two events of a kind
double lastTimeLogAds = 0, lastTimeLogPlay = 0;

int64_t readFirstOpen() {
    std::string text = preferences().getText(firstOpenKey, "0");
    // A missing entry reads as "0", which means that no start was stored yet. The present time is
    // then written, so later starts find it.
    int64_t time = 0;
    if (!parseNumber(text, time)) logWarning(format("'{}' is no time of a first start: counting from now", text));
    if (time != 0) return time;
    time = AppUtils::CurrentTimeSeconds();
    preferences().setText(firstOpenKey, format("{}", time));
    return time;
}

bool logsEvents() { return TavroSdk::isInitialized && RemoteConfig::CONFIG().logEnable; }

bool isSoonAfter(double& last) {
    // A refused event doesn't move the time: of events at 1.0, 1.2 and 1.35 seconds, the first and
    // the third pass. The clock is the unscaled one, so slowed or stopped game time doesn't
    // stretch the gap.
    if (gameClock.unscaledTime - last < shortestGap) return true;
    last = gameClock.unscaledTime;
    return false;
}

void send(std::string_view event, LogValues keyValues, LogValues own) {
    keyValues.insert(keyValues.end(), own.begin(), own.end());
    TavroLog::Log(event, keyValues);
}

} // namespace

int64_t TavroSdk::SecondsSinceFirstOpen() { return AppUtils::CurrentTimeSeconds() - timeFirstOpen; }

void TavroSdk::InitOnStartup() {
    logInfo("Tavro SDK RuntimeInit");
    // Restored before the services start, because the ads measure their waiting times from
    // timeFirstOpen.
    timeFirstOpen = readFirstOpen();
    countPlay = preferences().getInt(countPlayKey);
    TavroLog::Init();
    AttributionManager::Init();
    AnalyticsManager::Init();
    TavroAdsSdk::InitAds();
    // Set last: events raised while the services start are dropped, and if the attribution start
    // throws, the flag stays false.
    isInitialized = true;
}

void TavroSdk::LogEvent(std::string_view eventName, LogValues keyValues) {
    if (logsEvents()) send("log_evt", std::move(keyValues), {"eventName", eventName, "countPlay", countPlay});
}

void TavroSdk::LogAds(GameLoggerAdsType adsType, GameLoggerAdsState state, std::string_view placement,
                      LogValues keyValues) {
    // One gap serves all ad types and states. An event that falls into it also skips the analytics
    // calls below. logsEvents comes first, so an event that isn't logged anyway doesn't use up the
    // gap.
    if (!logsEvents() || isSoonAfter(lastTimeLogAds)) return;
    send("log_ads", std::move(keyValues),
         {"type", adsType, "state", state, "placement", placement, "countPlay", countPlay});
    using enum GameLoggerAdsType;
    using enum GameLoggerAdsState;
    if (adsType == INTERSTITIAL && state == SHOW) AnalyticsManager::Log("ad_show_interstitial");
    if (adsType == REWARDED && state == SHOW) AnalyticsManager::Log("ad_show_rewarded");
    if (adsType == REWARDED && state == COMPLETE) AnalyticsManager::Log("ad_complete_rewarded");
}

void TavroSdk::LogPlay(GameLoggerLevelPlayState state, LogValues keyValues) {
    // Counted and stored before the checks, so a play counts even when its event is dropped. The
    // event carries the new count: the first play sends 1.
    if (state == GameLoggerLevelPlayState::PLAY) preferences().setInt(countPlayKey, ++countPlay);
    if (logsEvents() && !isSoonAfter(lastTimeLogPlay))
        send("log_play", std::move(keyValues), {"countPlay", countPlay, "state", state});
}

void TavroSdk::LogIAP(double localizedPrice, std::string_view isoCurrencyCode, std::string_view productId) {
    // A purchase needs only the finished start-up; neither logEnable nor a gap holds it back.
    if (!isInitialized) return;
    send("log_iap", {},
         {"countPlay", countPlay, "localizedPrice", localizedPrice, "isoCurrencyCode", isoCurrencyCode, "productId",
          productId});
}

void AttributionManager::Init() {
    logInfo("the attribution service starts");
    const std::string& token = Tavro::TavroConfig::CONFIG().attributionAppToken;
    if (token.empty())
        throw std::runtime_error("the attribution service must be configured: config/sdk/Tavro.TavroConfig has no "
                                 "attributionAppToken");
    services().attribution.start(token);
}
