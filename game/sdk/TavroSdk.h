// The game's door to the publisher's services: start-up, and the events that the log server gets.
#pragma once
#include "engine/describe/Describe.h"
#include "game/sdk/log/LogValue.h"

namespace TavroSdk {

ENUM(GameLoggerAdsType, INTERSTITIAL, REWARDED, REWARDED_INTER, OPEN_ADS)
ENUM(GameLoggerAdsState, SHOW, COMPLETE, FAIL)
ENUM(GameLoggerLevelPlayState, PLAY, WIN, LOSE)

inline int64_t timeFirstOpen = 0; // on this device, in seconds since 1970, UTC
inline int countPlay = 0;         // plays on this device
inline int abTestId = -1;         // the group of players in a test; part of the version number
inline bool isInitialized = false;
int64_t SecondsSinceFirstOpen();

// Starts everything, in the order that the services rely on. Throws when the build has no attribution token.
void InitOnStartup();

// Each tells the log server one thing; the caller's names and values go first. Before start-up they are dropped.
void LogEvent(std::string_view eventName, LogValues keyValues = {});
// Ads and plays: at most one event in 0.3 seconds.
void LogAds(GameLoggerAdsType adsType, GameLoggerAdsState state, std::string_view placement, LogValues keyValues = {});
void LogPlay(GameLoggerLevelPlayState state, LogValues keyValues = {}); // also counts the plays

// Given, and not called by the game yet
inline void SetAbTestId(int id) { abTestId = id; }
void LogIAP(double localizedPrice, std::string_view isoCurrencyCode, std::string_view productId);
} // namespace TavroSdk

// Tells the advertisers' service that a player has come.
namespace AttributionManager {
void Init();

// Given, and not called by the game yet
inline void ShowInterstitial() {}
inline void ShowRewarded() {}
inline void CompleteRewarded() {}
inline void LogIAPRevenue(double revenue, std::string_view isoCurrencyCode) {}
} // namespace AttributionManager
