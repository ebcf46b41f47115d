// The button for automatic climbing, there while the player is on a ladder. The first time is free, then a video opens
// it for some minutes.
#pragma once
#include "engine/ui/ThemeNames.h"
#include "game/core/ui/UIButtons.h"

namespace RiridAzaDuvu::Character::Movement {
class ClimbController;
class IAutoClimbController;
} // namespace RiridAzaDuvu::Character::Movement

class AutoClimbUI : public UIButtonBase {
    COMPONENT(AutoClimbUI, UIButtonBase)
public:
    void ToggleAutoClimb();
    void SetAutoClimbController(Ref<RiridAzaDuvu::Character::Movement::IAutoClimbController> controller);
    void SetClimbController(Ref<RiridAzaDuvu::Character::Movement::ClimbController> controller); // shows and hides it

private:
    void onFirstFrame() override;
    void Button_OnClick() override { ToggleAutoClimb(); }
    void Show();
    void Hide();
    void Refresh();
    void OfferVideo();

    CandyName normalCandy, activeCandy; // while it is off, and on; the same for its picture
    Sprite normalSprite, activeSprite;
    Ref<SceneObject> adsIcon; // seen when the next time takes a video

    Ref<RiridAzaDuvu::Character::Movement::IAutoClimbController> autoClimbController; // the player's
    Ref<RiridAzaDuvu::Character::Movement::ClimbController> climbController;
};
