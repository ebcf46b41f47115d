// The button for automatic climbing, there while the player is on a ladder. The first time is free, then a video opens
// it for some minutes.
#pragma once
#include "engine/ui/ThemeNames.h"
#include "game/core/ui/UIButtons.h"

namespace RiridAzaDuvu::Character::Movement {
class AutoClimbController;
}

class AutoClimbUI : public UIButtonBase {
    COMPONENT(AutoClimbUI, UIButtonBase)
    void onFirstFrame() override;
    void Button_OnClick() override;
    void Refresh();
    void OfferVideo();

    CandyName normalCandy, activeCandy;
    Ref<SceneObject> adsIcon; // seen when the next time takes a video

    Ref<RiridAzaDuvu::Character::Movement::AutoClimbController> autoClimbController; // the player's
};
