// The publisher's services as on a fresh device, with their stand-ins.
#pragma once
#include "engine/base/Clock.h"
#include "engine/scene/Content.h"
#include "engine/services/Services.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/sdk/AppUtils.h"
#include "game/sdk/TavroConfig.h"
#include "game/sdk/TavroSdk.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "tests/core/CoreTest.h"

// Gives each SDK test a known start: empty preferences, a virtual clock at 1 May 2026, a default
// remote configuration and TavroSdk's static fields as after initialization. The first-open time
// is taken from the current time, so the clock is started before it. TearDown() clears
// isInitialized again, because static fields outlive the test.
class SdkTest : public CoreTest {
protected:
    void SetUp() override {
        CoreTest::SetUp();
        Content::setRoot(applicationFolder() + "/content");
        preferences().deleteAll();
        startVirtualClock(DateTime::of(2026, 5, 1));
        RemoteConfig::CONFIG() = {};
        TavroSdk::timeFirstOpen = AppUtils::CurrentTimeSeconds();
        TavroSdk::countPlay = 0;
        TavroSdk::isInitialized = true;
    }
    void TearDown() override {
        TavroSdk::isInitialized = false;
        CoreTest::TearDown();
    }
    // Moves the first opening back and leaves the clock alone: 3600 puts it an hour ago.
    static void hasBeenOpenFor(int64_t seconds) { TavroSdk::timeFirstOpen = AppUtils::CurrentTimeSeconds() - seconds; }
};
