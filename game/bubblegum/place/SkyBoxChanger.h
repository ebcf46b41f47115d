// Another sky on each island: on the way up one fades into the next. What shines loses its reflections for a moment
// when they change.
#pragma once
#include "engine/render/world/SceneLook.h"
#include "engine/tween/Tween.h"

namespace Game::Pelodrin {

class SkyBoxChanger : public Component {
    COMPONENT(SkyBoxChanger, Component)
public:
    void AnimateReflectionTexture();

    // Given, and not called by the game yet
    void SetSkyboxTo(const std::string& look); // once; heights go on changing it

private:
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override { _reflections.kill(); }

    static constexpr float REFLECTION_FADE_DURATION = 0.25f; // seconds, out and in again
    static constexpr float SKYBOX_BLEND_DURATION = 0.5f;

    Ref<SceneObject> playerTransform;
    Ref<SceneLook> sky;
    std::vector<std::string> skyboxLooks; // one for each height
    std::vector<int> height;              // metres from which they are there whole, from low to high
    int _currentHeightRange = -1;         // none yet
    Tween _reflections;
};

} // namespace Game::Pelodrin
