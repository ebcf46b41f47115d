// What digs are worth, and who shows it.
#pragma once
#include "engine/scene/Component.h"

class Template;

namespace DiggerMode::Interfaces {

// What makes each dig of its object worth more. Of several the first is the tool, the next one the pets.
class IRewardStats {
public:
    virtual ~IRewardStats() = default;
    virtual double GetCoinMultiplier() const = 0; // added to 1
};

class IDigRewardCalculator {
public:
    virtual ~IDigRewardCalculator() = default;
    virtual double CalculateDigReward(vec3 digPosition, float digPower) const = 0; // coins
};

class IDigRewardPopupSpawner {
public:
    virtual ~IDigRewardPopupSpawner() = default;
    virtual void SpawnRewardPopup(vec3 position, double rewardAmount) = 0;
    virtual void SetPopupPrototype(Ref<Template> prototype) = 0;
};

} // namespace DiggerMode::Interfaces
