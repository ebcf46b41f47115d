// The rest after each dig or throw. How long it takes is up to tool, depth and world. The player watches it on a bar,
// which is also its clock. Bots keep that pace by themselves: they only can't throw twice at once.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace UI {
class DigProgressBar;
}
namespace Movement {

class IDepthTracker;

class DigCooldownSystem : public Component {
    COMPONENT(DigCooldownSystem, Component)
public:
    Event<> OnDigStarted, OnDigCompleted, OnDigCancelled;

    bool CanDig() const { return canDig && !isDigging; }
    bool IsDigging() const { return isDigging; }
    bool TryStartDig(); // false while one runs or none may
    void CancelDig();
    void SetCanDig(bool allowed) { canDig = allowed; }
    float CurrentDigDuration() const; // seconds
    float DigSpeedMultiplier() const { return digSpeedMultiplier; }

    void SetDigSpeed(float multiplier);
    void SetBaseDigDuration(float seconds) { baseDigDuration = std::max(0.1f, seconds); }
    float GetDigTimeReduction() const { return 1 - 1 / digSpeedMultiplier; } // part of the usual time
    std::string GetDigSpeedDescription() const;

protected:
    void Complete();
    // Of the bar, with the name of the ground down here, if it has one.
    virtual std::string Label(const std::string& ground) const { return ground; }

private:
    void onCreate() override;

    Ref<IDepthTracker> _depthTracker; // its own when not given
    float baseDigDuration = 3;        // seconds
    float digSpeedMultiplier = 1;
    Ref<UI::DigProgressBar> progressBar; // the player's is the scene's when not given
    bool isDigging = false, canDig = true;
    TaskHandle clock; // of who has no bar
};

} // namespace Movement
} // namespace DiggerMode::Character
