// The way from one place of the game to the next: a curtain falls while the next scene gets ready, the scenes
// change behind it, the curtain rises.
//
//   SceneLoaderPlus::Load("dig_1");
#pragma once
#include "engine/scene/Scenes.h"
#include "game/hub/scenes/ScreenTransition.h"

// The first scene brings one, which then stays; those of later scenes give way to it.
class SceneLoaderPlus : public Component {
    COMPONENT(SceneLoaderPlus, Component)
public:
    // The callback runs when the new scene is there, still behind the curtain. An unknown scene is a logged error, and
    // the present one comes back.
    static void Load(const std::string& sceneName, std::function<void()> onComplete = {});
    static void Load(int sceneIndex, std::function<void()> onComplete = {});

    // The same in steps, for those who have something to do behind the curtain.
    static Task<> FadeOut(); // it falls
    static Task<> LoadAndWait(std::string sceneName);
    static Task<> FadeIn();
    // Somebody has to be seen before it falls; the next scene gets ready meanwhile.
    static void HoldBack(float seconds);
    static bool IsUnderWay(); // until the curtain is gone again

    // Given, and not called by the game yet
    static void ForceBlackScreen();

private:
    void onCreate() override;
    Task<> LoadRoutine(SceneLoad loading, std::function<void()> onComplete);
    static Task<> Change(SceneLoad loading);
    static Task<> Cover(bool invert);
    static Task<> Calm();
    template<class Scene> static void Start(const Scene& scene, std::function<void()> onComplete);

    Ref<ScreenTransition> _transitionAnimator;
    inline static Ref<SceneLoaderPlus> _instance;
};
