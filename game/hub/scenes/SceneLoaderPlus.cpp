/*
 * Changes scenes behind a curtain: the next scene is prepared, the curtain falls, the prepared
 * scene is activated, and the curtain rises once the frames run smoothly. The static calls work
 * through the one instance that outlives scene changes, and log an error or do nothing while there
 * is none. Load goes the whole way by itself; LoadAndWait leaves the curtain down, so its caller
 * has to await FadeIn afterwards.
 */
#include "game/hub/scenes/SceneLoaderPlus.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

DESCRIBE(SceneLoaderPlus) { FIELDS(_transitionAnimator) } // without one, scenes change uncovered

// The first picture and the yard have time to spare for what comes after them.
static const Frame::Part ahead(Phase::FrameEnd, [] {
    const std::string& scene = Scenes::active().name;
    // A curtain that moves or is down holds this work up, since IsUnderWay stays true until it is
    // gone.
    if ((scene == "splash" || scene == "hub") && !SceneLoaderPlus::IsUnderWay())
        Ahead::work(0.004, "hub") || Ahead::work(0.004);
});

void SceneLoaderPlus::onCreate() {
    // Returning here keeps _instance on the first loader; a later one removes its whole object.
    if (_instance) return World::destroy(&object());
    _instance = this;
    object().keepAcrossScenes();
    if (!_transitionAnimator) return;
    // Inverted and at 1 is the state that IsClear asks for, so the game starts with the curtain
    // out of sight.
    _transitionAnimator->SetInvert(true);
    _transitionAnimator->SetProgress(1);
}

void SceneLoaderPlus::Load(const std::string& sceneName, std::function<void()> onComplete) {
    Start(sceneName, std::move(onComplete));
}
void SceneLoaderPlus::Load(int sceneIndex, std::function<void()> onComplete) {
    Start(sceneIndex, std::move(onComplete));
}
template<class Scene> void SceneLoaderPlus::Start(const Scene& scene, std::function<void()> onComplete) {
    // Scenes::prepare is called before the curtain starts to fall, so the scene gets ready during
    // the fall.
    if (_instance)
        _instance->LoadRoutine(Scenes::prepare(scene), std::move(onComplete)).forget();
    else
        logError("[SceneLoaderPlus] Instance is missing in scene!");
}

Task<> SceneLoaderPlus::Change(SceneLoad loading) {
    co_await FadeOut();
    loading.activate();
    co_await until([loading] { return loading.done(); });
}

Task<> SceneLoaderPlus::LoadRoutine(SceneLoad loading, std::function<void()> onComplete) {
    co_await Change(loading);
    // A failed load skips the callback, but the curtain rises all the same.
    if (onComplete && loading.succeeded()) guarded("what was to be done in the new scene", onComplete);
    co_await FadeIn();
}

// First pictures of a scene take longer: nobody has to see them.
Task<> SceneLoaderPlus::Calm() {
    // Two calm frames in a row end the wait, or a full second. Frames of 50, 20, 40, 20 and 20 ms
    // take the count to 0, 1, 0, 1 and 2, so the fifth is the last.
    constexpr double calmFrame = 0.03, longest = 1;
    const double start = realTime();
    for (int calm = 0; calm < 2 && realTime() - start < longest;) {
        const double before = realTime();
        co_await nextFrame();
        calm = realTime() - before < calmFrame ? calm + 1 : 0;
    }
}

Task<> SceneLoaderPlus::Cover(bool invert) {
    Ref<ScreenTransition> transition = _instance ? _instance->_transitionAnimator : nullptr;
    if (!transition) co_return;
    // The direction comes before Play, which picks the seconds to fall or to rise by it.
    transition->SetInvert(invert);
    transition->Play();
    co_await until([transition] { return !transition || transition->Progress() >= 1; });
}
Task<> SceneLoaderPlus::FadeOut() { return Cover(false); }
Task<> SceneLoaderPlus::FadeIn() {
    co_await Calm();
    co_await Cover(true);
}

Task<> SceneLoaderPlus::LoadAndWait(std::string sceneName) {
    if (_instance)
        co_await Change(Scenes::prepare(sceneName));
    else
        logError("[SceneLoaderPlus] Instance is missing in scene!");
}

void SceneLoaderPlus::HoldBack(float seconds) {
    // This restarts a falling curtain with a delay, and only while its progress is still 0; later
    // it changes nothing.
    if (_instance && _instance->_transitionAnimator) _instance->_transitionAnimator->HoldBack(seconds);
}
bool SceneLoaderPlus::IsUnderWay() {
    return _instance && _instance->_transitionAnimator && !_instance->_transitionAnimator->IsClear();
}
void SceneLoaderPlus::ForceBlackScreen() {
    if (!_instance || !_instance->_transitionAnimator) return;
    _instance->_transitionAnimator->SetInvert(false);
    _instance->_transitionAnimator->SetProgress(1);
}
