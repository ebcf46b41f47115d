// Digs for the player as soon as each rest is over, until it is switched off.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {
class DigControllerCooldownIntegration;
}
namespace Management {

class AutoDigController : public Component {
    COMPONENT(AutoDigController, Component)
public:
    Event<bool> OnAutoDigStateChanged; // whether it is on

    bool IsAutoDigEnabled() const { return isAutoDigEnabled; }
    void EnableAutoDig() { SetEnabled(true); }
    void DisableAutoDig() { SetEnabled(false); } // a stroke under way goes on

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
};

} // namespace Management
} // namespace DiggerMode::Character
