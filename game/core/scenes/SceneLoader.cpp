/*
 * Changes scenes behind an animated cover, or directly when the settings have none. One
 * SceneLoader, kept across scenes, goes from Idle through FadeIn, Loading and FadeOut back to
 * Idle: a timer ends each fade, while Loading is polled in every frame until the scene is done.
 * Its object is active only during a change. The helper functions make it when it is first needed
 * and choose between it and a plain Scenes::load.
 */
#include "game/core/scenes/SceneLoader.h"

#include "engine/scene/Application.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/runtime/CFactory.h"

DESCRIBE(SceneLoader) { OPERATIONS(Reload) }

void SceneLoader::Construct() {
    _animator = object().getBelow<Animator>(true);
    _stateMachine.AddState(State::Idle);
    _stateMachine.AddState(State::FadeIn, [this] { StartFadeIn(); });
    _stateMachine.AddState(State::Loading, {}, [this] { UpdateLoading(); });
    _stateMachine.AddState(State::FadeOut, [this] { StartFadeOut(); });
    _stateMachine.SetCurrentState(State::Idle);
    object().setActive(false);
}

void SceneLoader::Load(int sceneIndex, SceneMode mode, std::function<void()> onComplete) {
    Begin(sceneIndex, mode, std::move(onComplete));
}
void SceneLoader::Load(const std::string& sceneName, SceneMode mode, std::function<void()> onComplete) {
    Begin(sceneName, mode, std::move(onComplete));
}
void SceneLoader::Reload() { Load(Scenes::active().name); }

template<class Scene> void SceneLoader::Begin(const Scene& scene, SceneMode mode, std::function<void()> onComplete) {
    if (_stateMachine.CurrentState() != State::Idle) return;
    // Listeners added before Load are dropped here, so those for this change must be added after
    // the call.
    OnComplete.clear();
    if (onComplete) OnComplete.add(std::move(onComplete));
    // The scene gets ready while the cover comes, and waits for activate() in StartFadeIn.
    _sceneAsync = Scenes::prepare(scene, mode);
    object().setActive(true);
    _stateMachine.SetCurrentState(State::FadeIn);
}

void SceneLoader::StartFadeIn() {
    Play("FadeIn", CFactory::sceneTransitionFadeInDuration());
    // A fade of 0.5 and a load time of 0.25 make the scene begin after 0.75 seconds. CoverTime()
    // gives out the same sum, so change both together.
    After(CFactory::sceneTransitionFadeInDuration() + CFactory::sceneTransitionLoadDuration(), [this] {
        _stateMachine.SetCurrentState(State::Loading);
        _sceneAsync.activate();
    });
}

void SceneLoader::UpdateLoading() {
    if (!_sceneAsync.done()) return;
    // This comes before the listeners are told: a Load from one of them finds the loader not Idle
    // and is ignored.
    _stateMachine.SetCurrentState(State::FadeOut);
    // Emptied after a failed load too; then the cover goes, but nobody is told.
    auto told = std::exchange(OnComplete, {});
    if (_sceneAsync.succeeded()) told();
}

void SceneLoader::StartFadeOut() {
    Play("FadeOut", CFactory::sceneTransitionFadeOutDuration());
    After(CFactory::sceneTransitionFadeOutDuration(), [this] {
        _stateMachine.SetCurrentState(State::Idle);
        object().setActive(false);
    });
}

// However long the clip was made.
void SceneLoader::Play(const char* state, float duration) {
    if (!_animator) return;
    // A clip of 1 second for a fade of 0.25 runs at speed 4. A fade of zero gets a very high speed
    // instead of a division by zero.
    _animator->setSpeed(duration > 0 ? _animator->clipLength(state) / duration : 1000);
    _animator->play(state);
}

void SceneLoader::After(float delay, std::function<void()> action) {
    // One timer at a time: an older one still waiting would change the state in the middle of
    // another.
    _tween.kill();
    _tween = delayedCall(delay, std::move(action), true);
}

static Ref<SceneLoader> s_instance;

void SceneLoaderHelper::LazyInit() {
    // Once the cover exists, further calls end here. Without a prototype s_instance stays empty,
    // and callers must check it.
    if (s_instance || !CFactory::sceneTransitionPrototype()) return;
    s_instance = ExtensionsSceneObject::Create<SceneLoader>(CFactory::sceneTransitionPrototype());
    if (!s_instance) return;
    // Otherwise the cover would go with the scene that it is hiding.
    s_instance->object().keepAcrossScenes();
    s_instance->Construct();
}
static const Application::StartHook start(Application::Start::AfterFirstScene, SceneLoaderHelper::LazyInit);

void SceneLoaderHelper::Load(int sceneIndex) { Scenes::load(sceneIndex); }
void SceneLoaderHelper::Load(const std::string& sceneName) { Scenes::load(sceneName); }

template<class Scene> static void loadInMode(const Scene& scene, SceneMode mode) {
    SceneLoaderHelper::LazyInit();
    // The cast gives both branches the type void, which the conditional needs.
    s_instance ? s_instance->Load(scene, mode) : void(Scenes::load(scene));
}
void SceneLoaderHelper::Load(int sceneIndex, SceneMode mode) { loadInMode(sceneIndex, mode); }
void SceneLoaderHelper::Load(const std::string& sceneName, SceneMode mode) { loadInMode(sceneName, mode); }

// Takes its parameters by value, because they must outlive the caller while the coroutine waits.
static Task<> callWhenDone(SceneLoad load, std::function<void()> onComplete) {
    co_await until([load] { return load.done(); });
    if (onComplete && load.succeeded()) onComplete();
}
template<class Scene> static void loadCovered(const Scene& scene, SceneMode mode, std::function<void()> onComplete) {
    SceneLoaderHelper::LazyInit();
    if (s_instance)
        s_instance->Load(scene, mode, std::move(onComplete));
    else
        callWhenDone(Scenes::load(scene, mode), std::move(onComplete)).forget();
}
void SceneLoaderHelper::LoadAsync(int sceneIndex, SceneMode mode, std::function<void()> onComplete) {
    loadCovered(sceneIndex, mode, std::move(onComplete));
}
void SceneLoaderHelper::LoadAsync(const std::string& sceneName, SceneMode mode, std::function<void()> onComplete) {
    loadCovered(sceneName, mode, std::move(onComplete));
}
void SceneLoaderHelper::Reload() { LoadAsync(Scenes::active().name); }
float SceneLoaderHelper::CoverTime() {
    LazyInit();
    return s_instance ? CFactory::sceneTransitionFadeInDuration() + CFactory::sceneTransitionLoadDuration() : 0;
}

bool SceneHelper::IsScene(std::string_view name) { return Scenes::active().name == name; }
