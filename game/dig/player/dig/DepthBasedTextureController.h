// The deeper the player digs, the further down the list of grounds its holes show.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {
class DigController;
class IDepthTracker;
} // namespace Movement
namespace UI {

class DepthBasedTextureController : public Component {
    COMPONENT(DepthBasedTextureController, Component)
public:
    void SetDepthPerTexture(float metres);

    // Given, and not called by the game yet
    void SetMaxTextureIndex(int index);
    int GetCurrentTextureIndex() const { return currentTextureIndex; }
    std::string GetDepthRangeForTexture(int index) const;

private:
    void onCreate() override;
    void Evaluate(float depth);

    float depthPerTexture = 100; // metres
    int maxTextureIndex = 6;
    Ref<Movement::IDepthTracker> depthTracker;
    Ref<Movement::DigController> digController;
    int currentTextureIndex = 0;
};

} // namespace UI
} // namespace DiggerMode::Character
