// What makes each dig of its object worth more. Of several the first is the tool, the next one the pets.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Interfaces {

class IRewardStats {
public:
    virtual ~IRewardStats() = default;
    virtual double GetCoinMultiplier() const = 0; // added to 1
};

} // namespace DiggerMode::Interfaces
