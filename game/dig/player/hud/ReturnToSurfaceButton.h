// Takes the player back to the surface behind a curtain.
#pragma once
#include "game/core/ui/UIButtons.h"
#include "game/dig/player/ReturnToSurfaceController.h"

class ScreenTransition;

namespace DiggerMode::Character::UI {

class ReturnToSurfaceButton : public UIButtonBase {
    COMPONENT(ReturnToSurfaceButton, UIButtonBase)
public:
    // Null is allowed: a click then ends before the curtain plays.
    void SetReturnController(Ref<Management::ReturnToSurfaceController> controller) { returnController = controller; }
    // Ends when the curtain has opened again, or at once if he can't return now, so a caller can
    // await the whole trip.
    Task<> OnButtonClicked();

private:
    // The click itself can't wait, so the task is left to run on its own.
    void Button_OnClick() override { OnButtonClicked().forget(); }

    Ref<Management::ReturnToSurfaceController> returnController;
    Ref<ScreenTransition> transitionAnimator;
};

} // namespace DiggerMode::Character::UI
