/*
 * Goes from the first scene to the main one: the first frame starts the load without waiting, and
 * the coroutine logs how it ended.
 */
#include "game/bubblegum/place/Init.h"

#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"

namespace Game::Pelodrin {

DESCRIBE(Init) { FIELDS(sceneReference) }

void Init::onFirstFrame() {
    if (sceneReference.empty()) return logError("Scene reference is not set.");
    LoadMainScene(sceneReference).forget();
}

// Outlives the scene that it replaces.
Task<> Init::LoadMainScene(std::string scene) {
    // The name is the coroutine's own copy, so it needs nothing from the component.
    SceneLoad loading = Scenes::load(scene);
    co_await until([loading] { return loading.done(); });
    if (loading.succeeded())
        logInfo("Main scene loaded successfully.");
    else
        logError("Failed to load main scene: " + scene);
}

} // namespace Game::Pelodrin
