/*
 * Asks for an app-open ad at each return from pause, and at most once per run when
 * CheckShowAppOpenFirst is called.
 */
#include "game/sdk/ads/TavroAppOpenManager.h"

#include "engine/base/Log.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(TavroAppOpenManager) { OPERATIONS(CheckShowAppOpenFirst) }

void TavroAppOpenManager::onCreate() {
    INSTANCE = this;
    object().keepAcrossScenes();
}

void TavroAppOpenManager::onPause(bool paused) {
    if (!paused) TavroAdsSdk::ShowAppOpen();
}

void TavroAppOpenManager::CheckShowAppOpenFirst() {
    logInfo("CheckShowAppOpenFirst");
    // The flag is used up before the config is asked, so a "no" there ends the chance too.
    if (std::exchange(needShowAppOpenFirst, false) && RemoteConfig::CONFIG().IsShowAppOpenFirst())
        TavroAdsSdk::ShowAppOpen();
}
