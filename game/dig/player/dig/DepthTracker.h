// How deep a digger is below the place where it began. The deeper, the smaller its digs and the longer its rests.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {

class DigController;
class DigControllerCooldownIntegration;

class IDepthTracker {
public:
    virtual ~IDepthTracker() = default;
    virtual float CurrentDepth() const = 0; // metres, never below 0

    Event<float> OnDepthChanged;
};

class DepthTracker : public Component, public IDepthTracker {
    COMPONENT(DepthTracker, Component)
public:
    float CurrentDepth() const override { return std::max(0.f, currentDepth); }
    float StartDepth() const { return startDepth; } // height in the world
    void UpdateDepth(vec3 position);
    void SetDepthInterval(float metres) { depthInterval = metres; }
    void SetDepthScalingEnabled(bool enabled);

private:
    void onCreate() override;
    void onFirstFrame() override { startDepth = object().position().y; }
    void onFrame() override { UpdateDepth(object().position()); }
    void ApplyScaling();

    float depthMultiplier = 1;   // depth for each metre
    float depthThreshold = 0.1f; // smaller changes are kept back ...
    bool alwaysShowDepth = true; // ... unless all are told
    bool enableDepthScaling = true;
    float depthInterval = 5;                                         // depth of a level
    float digSizeReductionRate = 0.05f, cooldownIncreaseRate = 0.1f; // each level
    float minDigSizeMultiplier = 0.3f, maxCooldownMultiplier = 3;

    Ref<DigController> digController;
    Ref<DigControllerCooldownIntegration> cooldownIntegration;
    float startDepth = 0, currentDepth = 0;              // the depth is below 0 above the start
    float digSizeMultiplier = 1, cooldownMultiplier = 1; // what dig size and speed hold by now
    int currentDepthLevel = 0;
};

} // namespace DiggerMode::Character::Movement
