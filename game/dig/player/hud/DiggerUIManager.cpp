/*
 * Shows and hides the depth panel, and connects the player's tracker and controllers to it.
 * onCreate finds what the scene hasn't given, and SetDependencies subscribes to depth and auto dig
 * changes and supplies the two buttons. Both kinds of event end in UpdateUIVisibility, except that
 * auto dig can bring the panel at once through ForceShowUI. isUIVisible holds what is wanted
 * rather than what is drawn: it changes when a fade begins, not when it ends.
 */
#include "game/dig/player/hud/DiggerUIManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/hud/AutoDigButton.h"
#include "game/dig/player/hud/ReturnToSurfaceButton.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DiggerUIManager) {
    FIELDS(uiContainer, currentDepthText, depthVisibilityThreshold, depthFormat, alwaysShowUI, showForAutoDig, duration,
           autoPosition, screenPosition, anchorToTopLeft, depthTracker, autoDigController, returnToSurfaceController)
    OPERATIONS(IsUIVisible, ForceShowUI, SetAlwaysShowUI)
    d.ignored("autoDigButton", "returnToSurfaceButton"); // they answer by themselves
}

void DiggerUIManager::onCreate() {
    if (!uiContainer && object().childCount()) uiContainer = object().child(0)->get<CanvasGroup>();
    if (!currentDepthText) currentDepthText = object().getBelow<Text>(true);
    if (!uiContainer) return logError("[DiggerUIManager] UI Container not found! Nothing will be shown.");
    if (autoPosition) PlaceUI();
    // Matches isUIVisible, which starts false; UpdateUIVisibility acts on a change alone and
    // wouldn't hide a panel that began active.
    uiContainer->object().setActive(false);
    if (!depthTracker) depthTracker = World::findByTag<Movement::IDepthTracker>("Player");
    if (!autoDigController) autoDigController = World::findByTag<Management::AutoDigController>("Player");
    if (!returnToSurfaceController)
        returnToSurfaceController = World::findByTag<Management::ReturnToSurfaceController>("Player");
    SetDependencies(depthTracker, autoDigController, returnToSurfaceController);
    const std::string who = "[DiggerUIManager] ";
    if (!depthTracker) logWarning(who + "DepthTracker not found! Depth text will not update.");
    if (!autoDigController) logWarning(who + "AutoDigController not found! Auto dig button will not function.");
    if (!returnToSurfaceController)
        logWarning(who + "ReturnToSurfaceController not found! Return button will not function.");
    // Without a tracker SetDependencies returns before it looks at the depth; this call still
    // decides the visibility then, so that alwaysShowUI works.
    HandleDepthChanged(0);
}

void DiggerUIManager::SetDependencies(Ref<Movement::IDepthTracker> tracker, Ref<Management::AutoDigController> autoDig,
                                      Ref<Management::ReturnToSurfaceController> wayHome) {
    // The old sources are left before the fields are overwritten, or their events would still
    // arrive here. It also lets onCreate pass the fields back in without subscribing twice.
    if (depthTracker) depthTracker->OnDepthChanged.remove(this, &Self::HandleDepthChanged);
    if (autoDigController) autoDigController->OnAutoDigStateChanged.remove(this, &Self::HandleAutoDigStateChanged);
    depthTracker = tracker;
    autoDigController = autoDig;
    returnToSurfaceController = wayHome;
    if (autoDig) autoDig->OnAutoDigStateChanged.add(this, &Self::HandleAutoDigStateChanged);
    // The buttons are told even when the controller is null, so that they don't hold on to the
    // former one.
    if (auto button = AutoDigButton()) button->SetAutoDigController(autoDig);
    if (auto button = ReturnToSurfaceButton()) button->SetReturnController(wayHome);
    if (!tracker) return;
    tracker->OnDepthChanged.add(this, &Self::HandleDepthChanged);
    HandleDepthChanged(tracker->CurrentDepth());
}

void DiggerUIManager::SetDepthSettings(float visibilityThreshold, const std::string& format, bool alwaysShow) {
    depthVisibilityThreshold = visibilityThreshold;
    depthFormat = format;
    alwaysShowUI = alwaysShow;
    // Judges the last known depth by the new settings at once, instead of waiting for the next
    // change.
    HandleDepthChanged(currentDepth);
}

void DiggerUIManager::SetUIPosition(vec2 position, bool topLeftAnchor, bool reposition) {
    screenPosition = position;
    anchorToTopLeft = topLeftAnchor;
    if (reposition) PlaceUI();
}

void DiggerUIManager::PlaceUI() {
    Ref<Rect> panel = uiContainer->get<Rect>();
    if (!panel) return;
    if (!anchorToTopLeft) return panel->setAnchoredPosition(screenPosition);
    panel->setAnchors({0, 1}, {0, 1});
    panel->setPivot({0, 1});
    // Anchored y grows upwards, so a distance down from the top edge is negated: {20, 20} puts the
    // panel at {20, -20}.
    panel->setAnchoredPosition({screenPosition.x, -screenPosition.y});
}

// Looked up below this object at each call. The type needs its UI:: here, because the method of
// the same name hides it within the class.
Ref<AutoDigButton> DiggerUIManager::AutoDigButton() const { return object().getBelow<UI::AutoDigButton>(true); }
Ref<ReturnToSurfaceButton> DiggerUIManager::ReturnToSurfaceButton() const {
    return object().getBelow<UI::ReturnToSurfaceButton>(true);
}

void DiggerUIManager::HandleDepthChanged(float depth) {
    currentDepth = depth;
    // Goes before the text, which is written only if the panel is wanted at this new depth.
    UpdateUIVisibility();
    if (isUIVisible && currentDepthText)
        currentDepthText->setText(format(depthFormat, depth)); // or it fades with what he has read last
}

void DiggerUIManager::HandleAutoDigStateChanged(bool enabled) {
    // Switching on skips the fade. Switching off leaves it to the depth: at 1 metre with a
    // threshold of 1.5 the panel goes, at 2 it stays.
    if (enabled && showForAutoDig) return ForceShowUI("auto dig enabled");
    UpdateUIVisibility();
}

void DiggerUIManager::UpdateUIVisibility() {
    const bool isAutomatic = showForAutoDig && autoDigController && autoDigController->IsAutoDigEnabled();
    const bool show = alwaysShowUI || isAutomatic || currentDepth >= depthVisibilityThreshold;
    // Stores the new wish and compares it with the old in one step, so that a stream of depth
    // events doesn't restart the tween each time.
    if (show == std::exchange(isUIVisible, show)) return;
    Ref<SceneObject> panel = &uiContainer->object();
    currentTween.kill();
    if (show) {
        panel->setActive(true);
        // Coming in starts from small and transparent, even if the panel was still on its way out.
        panel->setLocalScale(vec3(0.1f));
        uiContainer->setAlpha(0);
    }
    currentTween = sequence();
    currentTween.append(fadeTo(uiContainer, show, duration));
    currentTween.join(scaleTo(panel, show ? 1 : 0.1f, duration).ease(show ? Ease::OutBack : Ease::InBack));
    // When going, the panel is switched off only after the tween, or the fade wouldn't be seen.
    currentTween.endWith(this).onComplete([panel, show] { panel->setActive(show); });
}

void DiggerUIManager::ForceShowUI(const std::string& reason) {
    // Returns also while the panel is fading in, which then ends as usual. A panel that is fading
    // out already counts as not visible, so it gets past here.
    if (std::exchange(isUIVisible, true)) return;
    logDebug("[DiggerUIManager] ⚡ FORCE showing UI - reason: " + reason);
    currentTween.kill();
    uiContainer->object().setActive(true);
    uiContainer->object().setLocalScale(vec3(1));
    uiContainer->setAlpha(1);
}

} // namespace DiggerMode::Character::UI
