// Switches automatic digging or throwing on for a video, and off again for nothing.
#pragma once
#include "engine/ui/Sprite.h"
#include "engine/ui/ThemeNames.h"
#include "game/core/ui/UIButtons.h"
#include "game/dig/player/AutoDigController.h"
#include "game/hub/ads/AdsHelper.h"

class Image;
class Text;

namespace DiggerMode::Character::UI {

class AutoDigButton : public UIButtonBase {
    COMPONENT(AutoDigButton, UIButtonBase)
public:
    void SetAutoDigController(Ref<Management::AutoDigController> controller);
    // Runs on each change and once whenever a controller is set, even a null one.
    virtual void HandleAutoDigStateChanged(bool enabled);
    void OnButtonClicked();

protected:
    // Called after a rewarded video, just before automatic digging is enabled.
    virtual void Thank() const { AdsHelper::Thank(); }

    // Text and icon are searched for below the button when not given; either may stay null and is
    // then skipped.
    Ref<Text> buttonText;
    Ref<Image> buttonIcon;
    std::string onText = "Auto Dig: ON", offText = "Auto Dig: OFF";
    AdsPlacement placement = AdsPlacement::DigMode_UI_Button_AutoDig;
    // While null, clicks do nothing.
    Ref<Management::AutoDigController> autoDigController;

private:
    void onFirstFrame() override;
    void Button_OnClick() override { OnButtonClicked(); }

    Sprite onSprite, offSprite;
    CandyName onCandy, offCandy;
};

} // namespace DiggerMode::Character::UI
