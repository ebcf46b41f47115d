/*
 * Brings the hub to a known start before each test and moves its time on in fixed frames. The
 * settings and the ad service are shared, so SetUp puts them back; watchLate then plays a video
 * whose reward comes after a long silence.
 */
#include "tests/hub/HubTest.h"

#include "engine/scene/Frame.h"
#include "engine/services/Services.h"
#include "engine/ui/Palette.h"
#include "game/hub/shared/GameStatic.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "game/sdk/remote/RemoteConfig.h"

void HubTest::SetUp() {
    CoreTest::SetUp();
    Asset::only<Palette>();
    // As at each start.
    GameStatic::SetCurrentMinigame(MinigameType::Dremlock);
    RemoteConfig::CONFIG() = {};
    services().ads.quiet = true; // a break would hold the game until somebody closes it
    services().ads.ending = Ads::ByPlayer;
}
void HubTest::run(double seconds) {
    // Rounding keeps a product just short of a whole number from losing a frame: 0.55 seconds are
    // 33 frames.
    for (int i = 0; i < int(std::lround(seconds * 60)); i++) Frame::run(1 / 60.0);
}
void HubTest::watchLate(const std::function<void()>& ask, const std::function<void()>& meanwhile) {
    Ads& ads = services().ads;
    TavroAdsSdk::InitAds();
    run(1);
    ads.silent = true;
    ask();
    run(7);
    ads.silent = false;
    meanwhile();
    ads.rewarded.rewardReceived();
    ads.rewarded.hidden();
}
