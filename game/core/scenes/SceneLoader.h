// Changes scenes behind a cover: while it comes the next scene gets ready, which then begins; it goes.
//
//   SceneLoaderHelper::LoadAsync("garden");
#pragma once
#include "engine/animation/Animator.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"
#include "game/core/events/StateMachine.h"

// The cover. Its animator, below it, plays "FadeIn" and "FadeOut" as fast as the framework's settings ask.
class SceneLoader : public CachedComponent {
    COMPONENT(SceneLoader, CachedComponent)
public:
    NESTED_ENUM(State, Idle, FadeIn, Loading, FadeOut)

    void Construct(); // once, before its first load
    // Nothing happens while another change is under way, and nobody is told.
    void Load(int sceneIndex, SceneMode mode = SceneMode::Single, std::function<void()> onComplete = {});
    void Load(const std::string& sceneName, SceneMode mode = SceneMode::Single, std::function<void()> onComplete = {});
    void Reload();
    Event<> OnComplete; // the new scene is there; for the present change only

private:
    void onFrame() override { _stateMachine.Update(); }
    void onDestroy() override { _tween.kill(); }
    template<class Scene> void Begin(const Scene& scene, SceneMode mode, std::function<void()> onComplete);
    void StartFadeIn();
    void UpdateLoading();
    void StartFadeOut();
    void Play(const char* state, float duration);
    void After(float delay, std::function<void()> action);

    Ref<Animator> _animator;
    StateMachine<State> _stateMachine;
    SceneLoad _sceneAsync;
    Tween _tween; // ends the present state
};

// For everybody. Where the settings know no cover, scenes change at once.
namespace SceneLoaderHelper {
void LazyInit();           // makes the cover; the start of the game calls it
void Load(int sceneIndex); // these two never use it
void Load(const std::string& sceneName);
void Load(int sceneIndex, SceneMode mode); // these never load beside another scene without it
void Load(const std::string& sceneName, SceneMode mode);
void LoadAsync(int sceneIndex, SceneMode mode = SceneMode::Single, std::function<void()> onComplete = {});
void LoadAsync(const std::string& sceneName, SceneMode mode = SceneMode::Single, std::function<void()> onComplete = {});
void Reload();
float CoverTime(); // seconds from such a call until the next scene begins
} // namespace SceneLoaderHelper

namespace SceneHelper {
// Given, and not called by the game yet
bool IsScene(std::string_view name); // the one that the player is in
} // namespace SceneHelper
