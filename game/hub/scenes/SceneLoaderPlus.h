// The way from one place of the game to the next: the screen goes dark, the scene changes, the screen comes back.
//
//   SceneLoaderPlus::Load("dig_1");
#pragma once
#include "engine/scene/Scenes.h"
#include "game/hub/scenes/ScreenTransition.h"

// The first scene brings one, which then stays; those of later scenes give way to it.
class SceneLoaderPlus : public Component {
    COMPONENT(SceneLoaderPlus, Component)
public:
    // The callback runs when the new scene is there, still in the dark. An unknown scene is a logged error, and the
    // present one comes back.
    static void Load(const std::string& sceneName, std::function<void()> onComplete = {});
    static void Load(int sceneIndex, std::function<void()> onComplete = {});

    // The same in steps, for those who have something to do in the dark.
    static Task<> FadeOut(); // into it
    static Task<> LoadAndWait(std::string sceneName);
    static Task<> FadeIn();
    static void ForceBlackScreen();

private:
    void onCreate() override;
    Task<> LoadRoutine(std::function<SceneLoad()> load, std::function<void()> onComplete);
    static Task<> Cover(bool invert);
    static void Start(std::function<SceneLoad()> load, std::function<void()> onComplete);

    Ref<ScreenTransition> _transitionAnimator;
    inline static Ref<SceneLoaderPlus> _instance;
};
