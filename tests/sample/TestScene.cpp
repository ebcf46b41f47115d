/*
 * Starts the SDK in test mode and ties the scene's buttons to an interstitial and a rewarded ad.
 * The records beside it only describe their fields for loading.
 */
#include "tests/sample/TestScene.h"

#include "engine/ui/elements/Button.h"
#include "game/sdk/TavroSdk.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(TavroSdkLog) {}
DESCRIBE(NativeAdView) { FIELDS(btnClose) }

namespace TavroTest {

DESCRIBE(ItemData) { FIELDS(x, y, width, height) }
DESCRIBE(SkinData) { FIELDS(def) }
DESCRIBE(SlotData) { FIELDS(name, bone, attachment) }
DESCRIBE(DataTest) { FIELDS(slots, skins) }
DESCRIBE(TestScene) {
    FIELDS(btnTestShowInterstitial, btnTestShowRewarded, btnTestShowCollap, btnTestHideCollap, inputSize)
}

void TestScene::onCreate() {
    INSTANCE = this;
    TavroSdk::InitOnStartup();
    RemoteConfig::SetTestMode();
    // A scene may leave a button out, in which case nothing is tied.
    if (btnTestShowInterstitial)
        btnTestShowInterstitial->_onClick.add(this, [] { TavroAdsSdk::ShowInterstitial("Test Interstitial"); });
    // The callback ignores whether the reward was earned.
    if (btnTestShowRewarded)
        btnTestShowRewarded->_onClick.add(this, [] { TavroAdsSdk::ShowRewarded([](bool) {}, "Test Rewarded"); });
}

} // namespace TavroTest
