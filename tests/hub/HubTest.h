// The hub's content, with its colours, on an empty save folder.
#pragma once
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "engine/services/Services.h"
#include "engine/ui/Theme.h"
#include "game/hub/shared/GameStatic.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "tests/core/CoreTest.h"

class HubTest : public CoreTest {
protected:
    void SetUp() override {
        CoreTest::SetUp();
        Asset::only<Palette>();
        GameStatic::SetCurrentMinigame(MinigameType::Dremlock); // as at each start
        services().ads.quiet = true;                            // a break would hold the game until somebody closes it
    }
    static void run(double seconds) {
        for (int i = 0; i < int(std::lround(seconds * 60)); i++) Frame::run(1 / 60.0);
    }
    // A video neither shows nor fails for so long that the game gives it up, and comes after all.
    static void watchLate(const std::function<void()>& ask, const std::function<void()>& meanwhile) {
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
};
