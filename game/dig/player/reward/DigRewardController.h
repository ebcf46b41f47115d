// Pays for each dig at once, and has it shown.
#pragma once
#include "engine/scene/Component.h"
#include "game/hub/shared/GameEnums.h"

namespace DiggerMode::Character {
namespace Movement {
class IDigController;
}
namespace UI {
class DigRewardPopupSpawner;
}
namespace Management {

class DigRewardCalculator;

class DigRewardController : public Component {
    COMPONENT(DigRewardController, Component)
    void onCreate() override;
    void onFirstFrame() override;
    void HandleDigPerformed(vec3 digPosition);

    Ref<Movement::IDigController> digController;
    Ref<DigRewardCalculator> rewardCalculator; // without one digs pay nothing
    Ref<UI::DigRewardPopupSpawner> popupSpawner;
    CurrencyType currencyType = CurrencyType::Coin;
};

} // namespace Management
} // namespace DiggerMode::Character
