#include "game/tower/climber/TessarCharacter.h"

#include "engine/base/Log.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/GameConstants.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/HeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(TessarCharacter) { FIELDS(_type) }
DESCRIBE(Trigger_Detector) {
    d.field<SceneEvent>("onEnter", &Self::_onEnter);
    d.field<SceneEvent>("onExit", &Self::_onExit);
}

void TessarCharacter::onCreate() {
    if (IsPlayer()) TellClimbs();
}
void TessarCharacter::onFirstFrame() {
    if (IsPlayer()) MRV_Static::TessarPlayer = this;
}

void TessarCharacter::TellClimbs() {
    Ref<ClimbController> ladder = get<ClimbController>();
    Ref<CharacterMotor> motor = get<CharacterMotor>();
    Ref<HeightTracker> height = get<HeightTracker>();
    Ref<CoinRewardCalculator> reward = get<CoinRewardCalculator>();
    if (!ladder || !motor || !height || !reward)
        return logError("The player's TessarCharacter requires a ClimbController, a CharacterMotor, a HeightTracker "
                        "and a CoinRewardCalculator on " +
                        object().name());
    ladder->OnClimbStart.add(this, [] { MRV_Static::OnClimbStarted(); });
    ladder->OnClimbEnd.add(this, [this, height, reward] {
        _climbHeight = height->CurrentHeight();
        _climbCoinReward = reward->CurrentReward();
    });
    motor->OnLanded.add(this, [this](bool hasJustClimbed) {
        AdsHelper::ShowBanner();
        if (hasJustClimbed) MRV_Static::JumpOffFromLadder(_climbHeight, _climbCoinReward);
    });
    height->OnHeightChanged.add(this, [](float metres) { MRV_Static::OnHeightChanged(metres); });
}

bool TessarCharacter::IsClimbing() const {
    Ref<ClimbController> ladder = get<ClimbController>();
    return ladder && ladder->IsActivelyClimbing();
}

bool TessarCharacter::IsStableOnGround() const {
    Ref<CharacterMotor> motor = get<CharacterMotor>();
    return !motor || motor->IsGrounded();
}

float TessarCharacter::CaculateClimbHeightNormalize(float multiple) const {
    Ref<HeightTracker> height = get<HeightTracker>();
    return height && multiple > 0 ? clamp01(height->CurrentHeight() / (GameConstants::ClimbHeightMax * multiple)) : 0;
}
