/*
 * Looks up a climber's parts on his own object at each call and answers simple questions from
 * them. For the player it also passes on to MRV_Static what ladder, motor, height and coins
 * report: the listeners are added in onCreate(), and he is made known as the player in the first
 * frame. Height and reward are kept when a climb ends and handed on when he lands.
 */
#include "game/tower/climber/TessarCharacter.h"

#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/GameConstants.h"
#include "game/tower/climber/AutoClimbController.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/PlayerMovement.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"

namespace Movement = RiridAzaDuvu::Character::Movement;

DESCRIBE(TessarCharacter) { FIELDS(_type) }
DESCRIBE(TessarCharacter_Component) {}
DESCRIBE(Trigger_Detector) {
    d.field<SceneEvent>("onEnter", &Self::_onEnter);
    d.field<SceneEvent>("onExit", &Self::_onExit);
}

Ref<CapsuleMover> TessarCharacter::Controller() const { return get<CapsuleMover>(); }
Ref<Movement::CharacterMotor> TessarCharacter::Motor() const { return get<Movement::CharacterMotor>(); }
Ref<Movement::AutoClimbController> TessarCharacter::AutoClimb() const { return get<Movement::AutoClimbController>(); }
Ref<Movement::HeightTracker> TessarCharacter::HeightTracker() const { return get<Movement::HeightTracker>(); }
Ref<Movement::PlayerMovement> TessarCharacter::PlayerMovement() const { return get<Movement::PlayerMovement>(); }
Ref<Movement::CoinRewardCalculator> TessarCharacter::CoinRewardCaculator() const {
    return get<Movement::CoinRewardCalculator>();
}

void TessarCharacter::onCreate() {
    if (IsPlayer()) TellClimbs();
}
void TessarCharacter::onFirstFrame() {
    if (IsPlayer()) MRV_Static::SetPlayer(this);
}

void TessarCharacter::TellClimbs() {
    // All four or nothing: if one is missing, no listener is added, as those below use the parts
    // without asking again.
    Ref<Movement::ClimbController> ladder = get<Movement::ClimbController>();
    if (!ladder || !Motor() || !HeightTracker() || !CoinRewardCaculator())
        return logError("The player's TessarCharacter requires a ClimbController, a CharacterMotor, a HeightTracker "
                        "and a CoinRewardCalculator on " +
                        object().name());
    ladder->OnClimbStart.add(this, [] { MRV_Static::OnClimbStarted(); });
    ladder->OnClimbEnd.add(this, [this] {
        // Kept at the moment he lets go, as the fall changes the height before OnLanded comes.
        _climbHeight = HeightTracker()->CurrentHeight();
        _climbCoinReward = CoinRewardCaculator()->CurrentReward();
    });
    Motor()->OnLanded.add(this, [this](bool hasJustClimbed) {
        // The banner comes after any landing, the report only when the motor says that he has just
        // climbed.
        AdsHelper::ShowBanner();
        if (hasJustClimbed) MRV_Static::JumpOffFromLadder(_climbHeight, _climbCoinReward);
    });
    HeightTracker()->OnHeightChanged.add(this, [](float metres) { MRV_Static::OnHeightChanged(metres); });
    CoinRewardCaculator()->OnRewardChanged.add(this, [](double coins) { MRV_Static::OnRewardChanged(coins); });
}

bool TessarCharacter::IsClimbing() const {
    Ref<Movement::ClimbController> ladder = get<Movement::ClimbController>();
    return (ladder && ladder->MoveInput().y != 0) || IsAutoClimbing();
}
bool TessarCharacter::IsAutoClimbing() const { return AutoClimb() && AutoClimb()->IsAutoClimbing(); }
bool TessarCharacter::IsStableOnGround() const { return !Motor() || Motor()->IsGrounded(); }

float TessarCharacter::CaculateClimbHeightNormalize(float multiple) const {
    // With a multiple of 0.5, a quarter of ClimbHeightMax gives 0.5, and half of it or more gives
    // 1. Without a HeightTracker, or when the product isn't above 0, the answer is 0, which also
    // keeps the division away from zero.
    const float most = GameConstants::ClimbHeightMax * multiple;
    return HeightTracker() && most > 0 ? clamp01(HeightTracker()->CurrentHeight() / most) : 0;
}

// ---- of the player ----

void MRV_Static::SetPlayer(Ref<TessarCharacter> player) {
    TessarPlayer = player;
    if (Ref<CapsuleMover> controller = player->Controller()) PlayerController = controller;
}
bool MRV_Static::IsStableOnGround() { return !PlayerController || PlayerController->grounded(); }
void MRV_Static::SetLockPlayer(bool locked) {
    // Sets only the switch in PlayerMovement; the timed lock after a jump off runs on, so
    // unlocking doesn't cut it short.
    if (TessarPlayer && TessarPlayer->PlayerMovement()) TessarPlayer->PlayerMovement()->SetCanMove(!locked);
}
