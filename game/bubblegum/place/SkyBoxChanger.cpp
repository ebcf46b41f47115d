/*
 * Fades reflections out and in whenever the player's height enters another range, and hands the
 * sky its looks paired with their heights once, on the first frame. A look can also be set
 * directly, which plays the same fade.
 */
#include "game/bubblegum/place/SkyBoxChanger.h"

#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin {

DESCRIBE(SkyBoxChanger) {
    NEEDED(playerTransform, sky, skyboxLooks, height)
    OPERATIONS(SetSkyboxTo, AnimateReflectionTexture)
    d.ignored("skyboxMaterial", "skyboxTextures"); // looks have their skies
}

// The eye goes with the player, and the sky with the eye.
void SkyBoxChanger::onFirstFrame() {
    std::vector<HighLook> high;
    for (size_t i = 0; i < std::min(height.size(), skyboxLooks.size()); i++)
        high.push_back({skyboxLooks[i], float(height[i])});
    sky->setHigh(std::move(high));
}

void SkyBoxChanger::onFrame() {
    const float y = playerTransform->position().y;
    // Counts the edges at or below y, less one: with edges 0, 50 and 120 and y = 60, two are
    // passed and range is 1. Below the first edge it is -1, and the range reached before is kept.
    const int range = int(std::ranges::count_if(height, [y](int edge) { return edge <= y; })) - 1;
    if (range < 0 || range == _currentHeightRange) return;
    _currentHeightRange = range;
    AnimateReflectionTexture();
}

void SkyBoxChanger::SetSkyboxTo(const std::string& look) {
    sky->change(look, SKYBOX_BLEND_DURATION);
    AnimateReflectionTexture();
}

void SkyBoxChanger::AnimateReflectionTexture() {
    auto show = [sky = sky](float part) { sky->setReflections(part); };
    _reflections.kill();
    _reflections = sequence()
                       .append(numberTo(sky, 1, 0, REFLECTION_FADE_DURATION, show).ease(Ease::Linear))
                       .append(numberTo(sky, 0, 1, REFLECTION_FADE_DURATION, show).ease(Ease::Linear));
}

} // namespace Game::Pelodrin
