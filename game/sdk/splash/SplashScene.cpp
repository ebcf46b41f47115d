/*
 * Runs the first scene: starts the SDK, prepares the next scene's models and opens that scene when
 * both the time and the start-up are done. Wait and onFirstFrame each set a flag, and onFrame acts
 * once both are set.
 */
#include "game/sdk/splash/SplashScene.h"

#include "engine/base/Clock.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/core/scenes/SceneLoader.h"
#include "game/sdk/TavroSdk.h"

DESCRIBE(SplashScene) { FIELDS(timeLoading, _onStarted, _loadingComplete, _initComplete) }

void SplashScene::onFirstFrame() {
    // Set before Wait starts, which counts from it, as Progress does.
    startedAt = gameClock.time;
    Wait().forget();
    TavroSdk::InitOnStartup();
    _initComplete = true;
}

// The yard's figures are made while players watch the bar.
static void expectYard() {
    if (!Screen::isOpen()) return;
    Ref<Template> yard = Template::load("scenes/" + Scenes::name(1));
    if (!yard) return;
    for (const Ref<ModelRenderer>& figure : yard->prototype().getAllBelow<ModelRenderer>(true))
        ModelRenderer::expect(figure->model());
}

Task<> SplashScene::Wait() {
    co_await nextFrame(); // the first picture doesn't wait for it
    expectYard();
    // Time already spent and the cover's time are taken off: of 3 seconds, with a cover of 0.5 and
    // 0.2 gone, 2.3 are left to wait.
    co_await seconds(timeLoading - SceneLoaderHelper::CoverTime() - float(gameClock.time - startedAt));
    _loadingComplete = true;
}

void SplashScene::onFrame() {
    if (!_loadingComplete || !_initComplete) return;
    // Cleared so that later frames don't ask for the scene again.
    _loadingComplete = _initComplete = false;
    SceneLoaderHelper::LoadAsync(1);
}

float SplashScene::Progress() const {
    // A time of 0 counts as finished, which also avoids dividing by it.
    return timeLoading > 0 ? clamp01(float(gameClock.time - startedAt) / timeLoading) : 1;
}
