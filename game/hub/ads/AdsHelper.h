// The game's way to ads: by place, with the developers' switches, and with a message when there is none.
//
//   AdsHelper::WatchFor([world = _config] { world->Unlock(); }, AdsPlacement::UI_Home_UnlockWorld);
#pragma once
#include <functional>

#include "game/hub/ads/AdsPlacement.h"
#include "game/sdk/TavroSdk.h"

namespace AdsHelper {
void ShowBanner();
void HideBanner();

void ShowInterstitial(AdsPlacement placement);
void ShowInterstitial(std::string_view placement, LogValues args = {});
// Announces it with a little break, where that is switched on. Returns at once.
void ShowInterstitialBreak(AdsPlacement placement);

// The callback runs when the ad has closed, or at once when there is none. Who left too soon is told so. A video that
// doesn't come, or goes without a word, counts as refused after some seconds in the game; should it have been watched
// after all, the callback runs again with true.
void ShowRewarded(std::function<void(bool rewarded)> callback, AdsPlacement placement);
void ShowRewarded(std::function<void(bool rewarded)> callback, std::string_view placement, LogValues parameters = {});
// For whatever a video simply pays for: thanks, and gives it.
void WatchFor(std::function<void()> reward, AdsPlacement placement);
void WatchFor(std::function<void()> reward, std::string_view placement);
void Thank();

bool IsInterstitialOKToShow();
bool IsRewardReadyToShow();

void LogEvent(std::string_view eventName, LogValues args = {});
void LogPlay(TavroSdk::GameLoggerLevelPlayState state, std::string_view key, int level);
} // namespace AdsHelper
