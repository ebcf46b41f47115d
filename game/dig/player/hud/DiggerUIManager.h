// The depth, automatic digging and the way back to the surface: on the screen only when there is any use for them.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/player/AutoDigController.h"

namespace DiggerMode::Character {
namespace Movement {
class IDepthTracker;
}
namespace Management {
class ReturnToSurfaceController;
}
namespace UI {

class AutoDigButton;
class ReturnToSurfaceButton;

class DiggerUIManager : public Component {
    COMPONENT(DiggerUIManager, Component)
public:
    bool IsUIVisible() const { return isUIVisible; }
    float CurrentDepth() const { return currentDepth; }
    void ForceShowUI(const std::string& reason); // at once, also in the middle of going away
    void UpdateUIVisibility();
    void SetDepthSettings(float visibilityThreshold, const std::string& format, bool alwaysShow);
    // Whom it shows; the player's from the start.
    void SetDependencies(Ref<Movement::IDepthTracker> tracker, Ref<Management::AutoDigController> autoDig,
                         Ref<Management::ReturnToSurfaceController> wayHome);

    bool HasValidAutoDigController() const { return bool(autoDigController); }
    Ref<UI::AutoDigButton> AutoDigButton() const;
    Ref<UI::ReturnToSurfaceButton> ReturnToSurfaceButton() const;

    // Given, and not called by the game yet
    void SetAlwaysShowUI(bool always) { alwaysShowUI = always, UpdateUIVisibility(); }
    void SetUIPosition(vec2 position, bool topLeftAnchor, bool reposition); // now, or when it is placed next
    bool HasValidDepthTracker() const { return bool(depthTracker); }
    bool HasValidReturnController() const { return bool(returnToSurfaceController); }
    Ref<Text> DepthText() const { return currentDepthText; }
    Ref<SceneObject> UIContainer() const { return &uiContainer->object(); }

private:
    void onCreate() override;
    void PlaceUI();
    void HandleDepthChanged(float depth);
    void HandleAutoDigStateChanged(bool enabled);

protected:
    Ref<CanvasGroup> uiContainer;          // the first child when not given
    Ref<Text> currentDepthText;            // likewise the first below
    float depthVisibilityThreshold = 1.5f; // metres
    std::string depthFormat = "Depth: {0:F1}m";
    bool alwaysShowUI = false, showForAutoDig = true;
    float duration = 0.3f;       // seconds to come or go
    bool autoPosition = true;    // or it stays where the scene has put it
    vec2 screenPosition{20, 20}; // units from the top left corner ...
    bool anchorToTopLeft = true; // ... or else from where the panel hangs

    Ref<Movement::IDepthTracker> depthTracker;
    Ref<Management::AutoDigController> autoDigController;
    Ref<Management::ReturnToSurfaceController> returnToSurfaceController;
    bool isUIVisible = false;
    float currentDepth = 0;
    Tween currentTween;
};

} // namespace UI
} // namespace DiggerMode::Character
