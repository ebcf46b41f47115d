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
    virtual float MaxDepth() const = 0;
    virtual float StartDepth() const = 0; // height in the world
    virtual bool IsDigging() const = 0;
    virtual bool HasDug() const = 0;
    virtual float CurrentDigSizeMultiplier() const = 0;
    virtual float CurrentCooldownMultiplier() const = 0;
    virtual int CurrentDepthLevel() const = 0;
    virtual void ResetDepth() = 0; // counts from here on
    virtual void UpdateDepth(vec3 position) = 0;
    virtual void ResetDigStatus() = 0;
    virtual void SetDepthScalingEnabled(bool enabled) = 0;
    virtual void SetDepthInterval(float metres) = 0;
    virtual void SetDigSizeReductionRate(float rate) = 0;
    virtual void SetCooldownIncreaseRate(float rate) = 0;
    virtual void SetMinDigSizeMultiplier(float least) = 0;
    virtual void SetMaxCooldownMultiplier(float most) = 0;

    Event<float> OnDepthChanged, OnMaxDepthChanged;
    Event<bool> OnDigStatusChanged;            // whether it has dug
    Event<float, float> OnDepthScalingChanged; // factors of dig size and cooldown
    Event<int> OnDepthLevelChanged;
};

class DepthTracker : public Component, public IDepthTracker {
    COMPONENT(DepthTracker, Component)
public:
    float CurrentDepth() const override { return std::max(0.f, currentDepth); }
    float MaxDepth() const override { return std::max(0.f, maxDepth); }
    float StartDepth() const override { return startDepth; }
    bool IsDigging() const override { return isDigging; }
    bool HasDug() const override { return hasDug; }
    float CurrentDigSizeMultiplier() const override { return digSizeMultiplier; }
    float CurrentCooldownMultiplier() const override { return cooldownMultiplier; }
    int CurrentDepthLevel() const override { return currentDepthLevel; }
    void ResetDepth() override;
    void UpdateDepth(vec3 position) override;
    void ResetDigStatus() override { SetDigStatus(isDigging, false); }
    void SetDepthScalingEnabled(bool enabled) override { enableDepthScaling = enabled, ApplyScaling(); }
    void SetDepthInterval(float metres) override { depthInterval = std::max(0.1f, metres), UpdateLevel(); }
    void SetDigSizeReductionRate(float rate) override { digSizeReductionRate = std::max(0.f, rate), ApplyScaling(); }
    void SetCooldownIncreaseRate(float rate) override { cooldownIncreaseRate = std::max(0.f, rate), ApplyScaling(); }
    void SetMinDigSizeMultiplier(float least) override;
    void SetMaxCooldownMultiplier(float most) override;

    void SetDepthMultiplier(float factor) { depthMultiplier = std::max(0.1f, factor); }
    void SetDepthThreshold(float metres) { depthThreshold = std::max(0.f, metres); }
    void SetAlwaysShowDepth(bool always) { alwaysShowDepth = always; }

private:
    void onCreate() override;
    void onFirstFrame() override { ResetDepth(); }
    void onFrame() override;
    void UpdateLevel();
    void ApplyScaling();
    void SetDigStatus(bool digging, bool dug);

    float depthMultiplier = 1;   // depth for each metre
    float depthThreshold = 0.1f; // smaller changes are kept back ...
    bool alwaysShowDepth = true; // ... unless all are told
    bool enableDepthScaling = true;
    float depthInterval = 5;                                         // depth of a level
    float digSizeReductionRate = 0.05f, cooldownIncreaseRate = 0.1f; // each level
    float minDigSizeMultiplier = 0.3f, maxCooldownMultiplier = 3;

    Ref<DigController> digController;
    Ref<DigControllerCooldownIntegration> cooldownIntegration;
    float startDepth = 0, currentDepth = 0, maxDepth = 0; // the last two below 0 above the start
    bool isDigging = false, hasDug = false;
    float digSizeMultiplier = 1, cooldownMultiplier = 1; // what dig size and speed hold by now
    int currentDepthLevel = 0;
};

} // namespace DiggerMode::Character::Movement
