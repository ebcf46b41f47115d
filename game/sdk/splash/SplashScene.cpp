#include "game/sdk/splash/SplashScene.h"

#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/sdk/TavroSdk.h"

DESCRIBE(SplashScene) { FIELDS(timeLoading, _onStarted, _loadingComplete, _initComplete) }

void SplashScene::onFirstFrame() {
    startedAt = gameClock.time;
    Wait().forget();
    TavroSdk::InitOnStartup();
    _initComplete = true;
}

Task<> SplashScene::Wait() {
    co_await seconds(timeLoading);
    _loadingComplete = true;
}

void SplashScene::onFrame() {
    if (!_loadingComplete || !_initComplete) return;
    _loadingComplete = _initComplete = false;
    Scenes::load(1);
}

float SplashScene::Progress() const {
    return timeLoading > 0 ? clamp01(float(gameClock.time - startedAt) / timeLoading) : 1;
}
