#include "game/dig/player/hud/DiggerUIManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "game/dig/player/dig/DepthTracker.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DiggerUIManager) {
    NEEDED(uiContainer, currentDepthText)
    FIELDS(depthVisibilityThreshold, depthFormat, alwaysShowUI, showForAutoDig, duration)
    OPERATIONS(IsUIVisible)
}

void DiggerUIManager::onCreate() {
    uiContainer->object().setActive(false);
    Ref<SceneObject> player = World::findByTag("Player");
    Ref<Movement::IDepthTracker> depthTracker = player ? player->get<Movement::IDepthTracker>() : nullptr;
    autoDigController = player ? player->get<Management::AutoDigController>() : nullptr;
    if (!depthTracker) logWarning("[DiggerUIManager] DepthTracker not found! Depth text will not update.");
    if (!autoDigController)
        logWarning("[DiggerUIManager] AutoDigController not found! Auto dig button will not function.");
    if (autoDigController) autoDigController->OnAutoDigStateChanged.add(this, &Self::HandleAutoDigStateChanged);
    if (depthTracker) depthTracker->OnDepthChanged.add(this, &Self::HandleDepthChanged);
    HandleDepthChanged(0);
}

void DiggerUIManager::HandleDepthChanged(float depth) {
    currentDepth = depth;
    currentDepthText->setText(format(depthFormat, depth));
    UpdateVisibility();
}

void DiggerUIManager::HandleAutoDigStateChanged(bool enabled) {
    if (enabled && showForAutoDig) return ForceShowUI();
    UpdateVisibility();
}

void DiggerUIManager::UpdateVisibility() {
    const bool isAutomatic = showForAutoDig && autoDigController && autoDigController->IsAutoDigEnabled();
    const bool show = alwaysShowUI || isAutomatic || currentDepth >= depthVisibilityThreshold;
    if (show == std::exchange(isUIVisible, show)) return;
    Ref<SceneObject> panel = &uiContainer->object();
    currentTween.kill();
    if (show) {
        panel->setActive(true);
        panel->setLocalScale(vec3(0.1f));
        uiContainer->setAlpha(0);
    }
    currentTween = sequence();
    currentTween.append(fadeTo(uiContainer, show, duration));
    currentTween.join(scaleTo(panel, show ? 1 : 0.1f, duration).ease(show ? Ease::OutBack : Ease::InBack));
    currentTween.endWith(this).onComplete([panel, show] { panel->setActive(show); });
}

void DiggerUIManager::ForceShowUI() {
    if (std::exchange(isUIVisible, true)) return;
    currentTween.kill();
    uiContainer->object().setActive(true);
    uiContainer->object().setLocalScale(vec3(1));
    uiContainer->setAlpha(1);
}

} // namespace DiggerMode::Character::UI
