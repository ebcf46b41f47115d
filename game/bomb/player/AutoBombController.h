// Throws for the player, as automatic digging digs; and the switch for it.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/dig/player/AutoDigController.h"
#include "game/dig/player/hud/AutoDigButton.h"

namespace BombMode::Character {
namespace Management {

class AutoBombController : public DiggerMode::Character::Management::AutoDigController {
    COMPONENT(AutoBombController, AutoDigController)
public:
    bool IsAutoBombEnabled() const { return IsAutoDigEnabled(); }

    // Given, and not called by the game yet
    Event<bool>& OnAutoBombStateChanged = OnAutoDigStateChanged;
    Event<>& OnAutoBombPerformed = OnAutoDigPerformed;
    bool IsAutoBombActive() const { return IsAutoDigActive(); }
    void EnableAutoBomb() { EnableAutoDig(); }
    void DisableAutoBomb() { DisableAutoDig(); }
    void ToggleAutoBomb() { ToggleAutoDig(); }
    void StopCurrentAutoBomb() { StopCurrentAutoDig(); }
    void SetAutoBombDelay(float seconds) { SetAutoDigDelay(seconds); }

private:
    std::string Tool() const override { return "Bomb"; }
};

} // namespace Management

namespace UI {

class AutoBombButton : public DiggerMode::Character::UI::AutoDigButton {
    COMPONENT(AutoBombButton, AutoDigButton)
public:
    AutoBombButton();

    // Given, and not called by the game yet
    bool IsAutoBombEnabled() const { return autoDigController && autoDigController->IsAutoDigEnabled(); }
    Ref<Management::AutoBombController> Controller() const;
    void SetAutoBombController(Ref<Management::AutoBombController> controller) { SetAutoDigController(controller); }
    void ForceUpdateVisual() { HandleAutoDigStateChanged(IsAutoBombEnabled()); }
    Ref<::Button> Button() const { return button(); }
    Ref<Text> ButtonText() const { return buttonText; }
    void SetButtonEnabled(bool enabled);
    void SetButtonText(const std::string& text) { buttonText->setText(text); }
    void SetColors(Color enabled, Color disabled); // of its picture

private:
    void HandleAutoDigStateChanged(bool enabled) override;
    void Thank() const override {} // the bombs speak for themselves

    Color enabledColor{0, 1, 0}, disabledColor{0.5f, 0.5f, 0.5f};
};

} // namespace UI
} // namespace BombMode::Character
