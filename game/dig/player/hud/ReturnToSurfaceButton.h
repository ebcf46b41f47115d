// Takes the player back to the surface behind a curtain.
#pragma once
#include "game/core/ui/UIButtons.h"
#include "game/dig/player/ReturnToSurfaceController.h"

class ScreenTransition;

namespace DiggerMode::Character::UI {

class ReturnToSurfaceButton : public UIButtonBase {
    COMPONENT(ReturnToSurfaceButton, UIButtonBase)
    void onFirstFrame() override;
    void Button_OnClick() override { OnButtonClicked().forget(); }
    Task<> OnButtonClicked();

    Ref<Management::ReturnToSurfaceController> returnController; // the player's when not given
    Ref<ScreenTransition> transitionAnimator;
};

} // namespace DiggerMode::Character::UI
