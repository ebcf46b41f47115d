// How deep a digger is below the place where it began. The deeper, the smaller its digs and the longer its rests.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {

class DigController;
class DigControllerCooldownIntegration;

class IDepthTracker {
public:
    virtual ~IDepthTracker() = default;
    virtual float CurrentDepth() const = 0; // metres, like the next; never below 0
    virtual float MaxDepth() const = 0;
    virtual float StartDepth() const = 0; // height in the world
    virtual bool IsDigging() const = 0;   // from StartDigging to StopDigging
    virtual bool HasDug() const = 0;      // since the start
    virtual float CurrentDigSizeMultiplier() const = 0;
    virtual float CurrentCooldownMultiplier() const = 0;
    virtual int CurrentDepthLevel() const = 0;
    virtual void ResetDepth() = 0; // starts anew from here
    virtual void UpdateDepth(vec3 position) = 0;
    virtual void ResetDigStatus() = 0;
    virtual void SetDepthScalingEnabled(bool enabled) = 0;
    virtual void SetDepthInterval(float metres) = 0;
    virtual void SetDigSizeReductionRate(float eachLevel) = 0;
    virtual void SetCooldownIncreaseRate(float eachLevel) = 0;
    virtual void SetMinDigSizeMultiplier(float least) = 0;
    virtual void SetMaxCooldownMultiplier(float most) = 0;
    virtual void ForceUpdateBaseValues() = 0; // after the tool was changed from outside
    virtual std::string GetDepthScalingDisplayText() const = 0;

    Event<float> OnDepthChanged, OnMaxDepthChanged;
    Event<bool> OnDigStatusChanged;            // whether it has dug
    Event<float, float> OnDepthScalingChanged; // factors of dig size and rest
    Event<int> OnDepthLevelChanged;
};

class DepthTracker : public Component, public IDepthTracker {
    COMPONENT(DepthTracker, Component)
public:
    float CurrentDepth() const override { return std::max(0.f, currentDepth); }
    float MaxDepth() const override { return std::max(0.f, maxDepth); }
    float StartDepth() const override { return startDepth; }
    void UpdateDepth(vec3 position) override;
    void ResetDepth() override;
    bool IsDigging() const override { return isDigging; }
    bool HasDug() const override { return hasDug; }
    void ResetDigStatus() override { SetHasDug(false); }

    float CurrentDigSizeMultiplier() const override { return digSizeMultiplier; }
    float CurrentCooldownMultiplier() const override { return cooldownMultiplier; }
    int CurrentDepthLevel() const override { return currentDepthLevel; }
    void SetDepthScalingEnabled(bool enabled) override { enableDepthScaling = enabled, ApplyScaling(); }
    void SetDepthInterval(float metres) override { depthInterval = std::max(0.1f, metres), UpdateLevel(); }
    void SetDigSizeReductionRate(float eachLevel) override;
    void SetCooldownIncreaseRate(float eachLevel) override;
    void SetMinDigSizeMultiplier(float least) override;
    void SetMaxCooldownMultiplier(float most) override;
    void ForceUpdateBaseValues() override { ApplyScaling(); }

    void SetDepthMultiplier(float eachMetre) { depthMultiplier = std::max(0.1f, eachMetre); }
    void SetDepthThreshold(float change) { depthThreshold = std::max(0.f, change); }
    void SetAlwaysShowDepth(bool always) { alwaysShowDepth = always; }
    std::string GetDepthScalingDisplayText() const override;

    // Given, and not called by the game yet
    float GetDepthNormalized(float maxPossibleDepth) const { return clamp01(CurrentDepth() / maxPossibleDepth); }
    std::string GetDepthDisplayText(const std::string& format) const;
    std::string GetMaxDepthDisplayText(const std::string& format) const;

protected:
    void onCreate() override;

    float depthMultiplier = 1;   // depth for each metre
    float depthThreshold = 0.1f; // smaller changes are kept back ...
    bool alwaysShowDepth = true; // ... unless all are told
    bool enableDepthScaling = true;
    float startDepth = 0, currentDepth = 0, maxDepth = 0; // depths are below 0 above the start
    bool isDigging = false, hasDug = false;

private:
    void onFirstFrame() override { ResetDepth(); }
    void onFrame() override { UpdateDepth(object().position()); }
    void SetHasDug(bool dug) { OnDigStatusChanged(hasDug = dug); }
    void UpdateLevel();
    void ApplyScaling();

    float depthInterval = 5;                                         // depth of a level
    float digSizeReductionRate = 0.05f, cooldownIncreaseRate = 0.1f; // each level
    float minDigSizeMultiplier = 0.3f, maxCooldownMultiplier = 3;

    Ref<DigController> digController;
    Ref<DigControllerCooldownIntegration> cooldownIntegration;
    float digSizeMultiplier = 1, cooldownMultiplier = 1; // what dig size and speed hold by now
    int currentDepthLevel = 0;
};

} // namespace DiggerMode::Character::Movement
