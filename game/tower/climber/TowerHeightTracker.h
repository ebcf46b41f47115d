// How high a climber is above the place where he began.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class ClimbController;

// Heights are displayed metres, of which a metre of the world has several; never below 0.
class IHeightTracker {
public:
    virtual ~IHeightTracker() = default;
    virtual float CurrentHeight() const = 0;
    virtual float MaxHeight() const = 0;
    virtual float StartHeight() const = 0; // in the world
    virtual bool IsClimbing() const = 0;
    virtual bool HasClimbed() const = 0; // since he began
    virtual void ResetHeight() = 0;      // he begins here
    virtual void UpdateHeight(vec3 position) = 0;
    virtual void ResetClimbStatus() = 0; // as if he had never climbed

    Event<float> OnHeightChanged, OnMaxHeightChanged;
    Event<bool> OnClimbStatusChanged; // whether he climbs, or has climbed
};

class HeightTracker : public Component, public IHeightTracker {
    COMPONENT(HeightTracker, Component)
public:
    float CurrentHeight() const override { return std::max(0.f, currentHeight); }
    float MaxHeight() const override { return maxHeight; }
    float StartHeight() const override { return startHeight; }
    float HeightOf(const SceneObject& place) const { return (place.position().y - startHeight) * heightMultiplier; }
    bool IsClimbing() const override;
    bool HasClimbed() const override { return hasClimbed; }
    void ResetHeight() override;
    void UpdateHeight(vec3 position) override;
    void ResetClimbStatus() override;

private:
    void onCreate() override;
    void onFrame() override { UpdateHeight(object().position()); }

    float heightMultiplier = 4;     // displayed metres for one of the world
    float heightThreshold = 0.1f;   // smaller changes are kept back ...
    bool alwaysShowHeight = true;   // ... unless all are told, in every frame
    bool persistClimbStatus = true; // a landing changes nothing about it

    Ref<ClimbController> climbController;
    float startHeight = 0;
    float currentHeight = 0, maxHeight = 0;
    bool hasClimbed = false;
};

} // namespace RiridAzaDuvu::Character::Movement
