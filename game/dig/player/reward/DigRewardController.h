// Pays for each dig at once, and has it shown.
#pragma once
#include "game/dig/player/reward/DigReward.h"
#include "game/hub/shared/CurrencyType.h"

namespace DiggerMode::Character {
namespace Movement {
class IDigController;
}
namespace Management {

class DigRewardController : public Component {
    COMPONENT(DigRewardController, Component)
public:
    void HandleDigPerformed(vec3 digPosition);
    void SetRewardCalculator(Ref<Interfaces::IDigRewardCalculator> calculator) { rewardCalculator = calculator; }

    // Given, and not called by the game yet
    void SetPopupSpawner(Ref<Interfaces::IDigRewardPopupSpawner> spawner) { popupSpawner = spawner; }
    void SetCurrencyType(CurrencyType type) { currencyType = type; }

private:
    void onCreate() override;
    void onFirstFrame() override;

    Ref<Movement::IDigController> digController;
    Ref<Interfaces::IDigRewardCalculator> rewardCalculator; // without one digs pay nothing
    Ref<Interfaces::IDigRewardPopupSpawner> popupSpawner;
    CurrencyType currencyType = CurrencyType::Coin;
};

} // namespace Management
} // namespace DiggerMode::Character
