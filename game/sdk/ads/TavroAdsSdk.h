// All ads of the game go through here. It knows when one may show: how long after the first start, how soon after the
// last one, and where never.
#pragma once
#include <functional>

#include "game/sdk/log/LogValue.h"

enum class AdPosition;

namespace TavroAdsSdk {
// A second call only ends the gap between interstitials.
void InitAds();

// `placement` names the place in the game; `parameters` go to the log server with it. Callbacks run once: when the ad
// has closed, or at once when there is none.
bool ShowInterstitial(std::string_view placement, LogValues parameters = {}); // whether one shows
bool ShowInterstitial(std::function<void()> onClosed, std::string_view placement, LogValues parameters = {});
void ShowRewarded(std::function<void(bool earned)> onReward, std::string_view placement, LogValues parameters = {});
void ShowAppOpen(std::function<void()> actionComplete = {});

bool CheckNeedShowInterstitial(); // one would show now
bool IsInterstitialReady();
bool IsRewardedReady();
bool IsBlockAds(std::string_view placement);

void ShowBanner();
void HideBanner();
void ReloadBanner();
bool ShowMREC(std::string_view placement, AdPosition position);
void HideMREC();

// Given, and not called by the game yet

// Interstitials, banners and rectangles end; ads that players ask for stay.
void SetRemoveAds(bool removeAds);
} // namespace TavroAdsSdk
