// Digs for the player as soon as each rest is over, until it is switched off.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode {
namespace Interfaces {

class IAutoDigController {
public:
    virtual ~IAutoDigController() = default;
    virtual bool IsAutoDigEnabled() const = 0;
    virtual bool IsAutoDigActive() const = 0; // and about to begin the next stroke
    virtual void EnableAutoDig() = 0;
    virtual void DisableAutoDig() = 0; // a stroke under way goes on
    virtual void ToggleAutoDig() = 0;
    virtual void StopCurrentAutoDig() = 0; // it goes on after the next rest

    Event<bool> OnAutoDigStateChanged; // whether it is on
    Event<> OnAutoDigPerformed;
};

} // namespace Interfaces

namespace Character {
namespace Movement {
class DigControllerCooldownIntegration;
}
namespace Management {

class AutoDigController : public Component, public Interfaces::IAutoDigController {
    COMPONENT(AutoDigController, Component)
public:
    bool IsAutoDigEnabled() const override { return isAutoDigEnabled; }
    bool IsAutoDigActive() const override;
    void EnableAutoDig() override { SetEnabled(true); }
    void DisableAutoDig() override { SetEnabled(false); }
    void ToggleAutoDig() override { SetEnabled(!isAutoDigEnabled); }
    void StopCurrentAutoDig() override { pause = never; }
    void HandleCooldownCompleted() { pause = autoDigDelay; }

    void SetAutoDigDelay(float seconds) { autoDigDelay = std::max(0.f, seconds); }

    // Given, and not called by the game yet
    void SetStartEnabled(bool enabled) { startEnabled = enabled; }
    void SetVisualAnimationDuration(float seconds); // of strokes into the air

protected:
    virtual std::string Tool() const { return "Dig"; } // what its parts are called after

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void SetEnabled(bool on);

    bool startEnabled = false;
    float autoDigDelay = 0.1f; // seconds from the end of a rest to the next stroke

    Ref<Movement::DigControllerCooldownIntegration> cooldownIntegration;
    bool isAutoDigEnabled = false;
    float pause = 0; // seconds until the next stroke, once it could begin
    static constexpr float never = std::numeric_limits<float>::infinity();
};

} // namespace Management
} // namespace Character
} // namespace DiggerMode
