// Digs for the player as soon as each rest is over, until it is switched off.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode {
namespace Interfaces {

class IAutoDigController {
public:
    virtual ~IAutoDigController() = default;
    virtual bool IsAutoDigEnabled() const = 0;
    virtual void EnableAutoDig() = 0;
    virtual void DisableAutoDig() = 0; // a stroke under way goes on

    Event<bool> OnAutoDigStateChanged; // whether it is on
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
    void EnableAutoDig() override { SetEnabled(true); }
    void DisableAutoDig() override { SetEnabled(false); }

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
} // namespace Character
} // namespace DiggerMode
