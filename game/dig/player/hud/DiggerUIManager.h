// The depth, automatic digging and the way back to the surface: on the screen only when there is any use for them.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/player/AutoDigController.h"

namespace DiggerMode::Character::UI {

class DiggerUIManager : public Component {
    COMPONENT(DiggerUIManager, Component)
public:
    bool IsUIVisible() const { return isUIVisible; }

private:
    void onCreate() override;
    void HandleDepthChanged(float depth);
    void HandleAutoDigStateChanged(bool enabled);
    void UpdateVisibility();
    void ForceShowUI(); // at once, also in the middle of going away

    Ref<CanvasGroup> uiContainer;
    Ref<Text> currentDepthText;
    float depthVisibilityThreshold = 1.5f; // metres
    std::string depthFormat = "Depth: {0:F1}m";
    bool alwaysShowUI = false, showForAutoDig = true;
    float duration = 0.3f; // seconds to come or go

    Ref<Management::AutoDigController> autoDigController;
    bool isUIVisible = false;
    float currentDepth = 0;
    Tween currentTween;
};

} // namespace DiggerMode::Character::UI
