// The rest after each dig. How long it takes is up to pickaxe, depth and world; the bar on the screen is its clock.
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

    bool TryStartDig(); // false while one runs
    void CancelDig();
    bool CanDig() const { return canDig && !isDigging; }
    bool IsDigging() const { return isDigging; }
    float CurrentDigDuration() const; // seconds
    float DigSpeedMultiplier() const { return digSpeedMultiplier; }

    void SetDigSpeed(float multiplier);
    void SetBaseDigDuration(float seconds) { baseDigDuration = std::max(0.1f, seconds); }
    void SetCanDig(bool can) { canDig = can; }

private:
    void onCreate() override;
    void OnBarComplete();
    std::string LayerName() const; // of the ground down here

    float baseDigDuration = 3; // seconds
    float digSpeedMultiplier = 1;
    Ref<UI::DigProgressBar> progressBar; // the scene's when not given
    bool isDigging = false, canDig = true;
};

} // namespace Movement
} // namespace DiggerMode::Character
