// The depth of a whole scene: gives a player without a depth tracker one, with the scene's settings, puts him on the
// race bar, and answers how deep he is.
#pragma once
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/hud/DepthDisplayUI.h"

namespace DiggerMode::Character::Management {

class DiggerDepthManager : public Component {
    COMPONENT(DiggerDepthManager, Component)
public:
    void SetPlayerReference(Ref<SceneObject> player);
    void ResetDepthTracking(); // each time that he is brought home

    // Given, and not called by the game yet
    // Of the player's tracker.
    float GetCurrentDepth() const { return Ask(&Movement::IDepthTracker::CurrentDepth, 0.f); }
    float GetMaxDepth() const { return Ask(&Movement::IDepthTracker::MaxDepth, 0.f); }
    bool HasPlayerDug() const { return Ask(&Movement::IDepthTracker::HasDug, false); }
    bool IsPlayerDigging() const { return Ask(&Movement::IDepthTracker::IsDigging, false); }
    float GetCurrentDigSizeMultiplier() const { return Ask(&Movement::IDepthTracker::CurrentDigSizeMultiplier, 1.f); }
    float GetCurrentCooldownMultiplier() const { return Ask(&Movement::IDepthTracker::CurrentCooldownMultiplier, 1.f); }
    int GetCurrentDepthLevel() const { return Ask(&Movement::IDepthTracker::CurrentDepthLevel, 0); }
    std::string GetDepthScalingInfo() const;
    // Kept, and passed on to the player's tracker at once.
    void SetDepthMultiplier(float eachMetre);
    void SetDepthThreshold(float change);
    void SetPersistDigStatus(bool persist) { persistDigStatus = persist; }
    void SetDepthScalingEnabled(bool enabled) { Change(enableDepthScaling, enabled); }
    void SetDepthInterval(float metres) { Change(depthInterval, std::max(0.1f, metres)); }
    void SetDigSizeReductionRate(float eachLevel) { Change(digSizeReductionRate, std::max(0.f, eachLevel)); }
    void SetCooldownIncreaseRate(float eachLevel) { Change(cooldownIncreaseRate, std::max(0.f, eachLevel)); }
    void SetMinDigSizeMultiplier(float least) { Change(minDigSizeMultiplier, std::clamp(least, 0.1f, 1.f)); }
    void SetMaxCooldownMultiplier(float most) { Change(maxCooldownMultiplier, std::max(1.f, most)); }

private:
    void onFirstFrame() override;
    static Ref<Movement::IDepthTracker> Tracker();
    static Ref<Movement::DepthTracker> OwnTracker();
    void PassOn(Movement::DepthTracker& tracker) const;
    template<class T> static T Ask(T (Movement::IDepthTracker::*question)() const, T otherwise) {
        Ref<Movement::IDepthTracker> tracker = Tracker();
        return tracker ? (*tracker.*question)() : otherwise;
    }
    template<class T> void Change(T& setting, T value) {
        setting = value;
        if (auto tracker = OwnTracker()) PassOn(*tracker);
    }

    Ref<UI::DepthDisplayUI> depthDisplayUI;
    bool addComponentsToPlayerAtRuntime = true;
    float depthMultiplier = 1, depthThreshold = 0.1f;
    bool persistDigStatus = true; // only kept
    bool enableDepthScaling = true;
    float depthInterval = 5; // metres
    float digSizeReductionRate = 0.05f, cooldownIncreaseRate = 0.1f;
    float minDigSizeMultiplier = 0.3f, maxCooldownMultiplier = 3;
};

} // namespace DiggerMode::Character::Management
