/*
 * Works out coins from the height while the player climbs, and pays them once he has landed.
 * Jumping off the ladder, or leaving the ground after a climb, arms isJumping; a landing low
 * enough then starts a countdown, and onFrame collects when it has run out. Collect either fills
 * the wallet at once or puts the coins into bonus, which an offer pays later.
 */
#include "game/tower/climber/CoinRewardCalculator.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/offers/Currency_Receive_Bonus.h"
#include "game/hub/questions/Rating.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/PlayerMovement.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(CoinRewardCalculator) {
    FIELDS(baseCoinRewardPerMeter, minimumReward, heightThreshold, rewardCollectionDelay, collectRewardOnGround,
           requireGroundedForCollection)
    OPERATIONS(CurrentReward, ResetReward, DoubleReward, AddExtraCoinReward, SetExtraCoinReward)
}

// Displayed metres: lower climbs pay nothing, and higher landings are on the tower.
constexpr float lowestPaid = 4, highestLanding = 10;

void CoinRewardCalculator::onCreate() {
    heightTracker = get<HeightTracker>();
    characterMotor = get<CharacterMotor>();
    Ref<PlayerMovement> playerMovement = get<PlayerMovement>();
    if (!heightTracker || !characterMotor || !playerMovement)
        return logError("CoinRewardCalculator requires a HeightTracker, a CharacterMotor and a PlayerMovement on " +
                        object().name());
    heightTracker->OnHeightChanged.add(this, &Self::OnHeightChanged);
    playerMovement->OnClimbJump.add(this, [this] { isJumping = true; });
    // Stepping off a roof arms the payment too, without OnClimbJump; a jump that is already noted
    // stays noted.
    characterMotor->OnLeftGround.add(this, [this] { isJumping = isJumping || heightTracker->HasClimbed(); });
    characterMotor->OnLanded.add(this, [this](bool) { OnLanded(); });
    // A factor of 0 would leave a climb only the minimum reward, so 0 becomes 1, now and whenever
    // the value changes later.
    const auto payAlone = [] { // who has no pets
        if (MRV_Static::CoinFactor.value() == 0) MRV_Static::CoinFactor.setValue(1);
    };
    MRV_Static::CoinFactor.eventValueChanged.add(this, payAlone);
    payAlone();
}

// The minimum applies before the multiplier, so doubling doubles it as well. With the default 10 a
// metre and both factors at 1, 100 metres pay 1000, or 2000 when doubled; 4 metres pay nothing.
double CoinRewardCalculator::CalculateReward(float height) const {
    if (height <= lowestPaid) return 0;
    const double perMeter =
        baseCoinRewardPerMeter * MRV_Static::CoinFactor.value() * MRV_Static::MapCoinMultiplier.value();
    return std::max(minimumReward, perMeter * height) * rewardMultiplier;
}

// Off the ladder the reward keeps its last value, or the fall would count it down to 0. During the
// countdown a new climb must not overwrite what is about to be paid.
void CoinRewardCalculator::OnHeightChanged(float height) {
    if (heightTracker->IsClimbing() && !collecting) SetReward(height > heightThreshold ? CalculateReward(height) : 0);
}
void CoinRewardCalculator::SetReward(double coins) {
    if (std::exchange(currentReward, coins) != coins) OnRewardChanged(coins + shownExtra);
}
double CoinRewardCalculator::CurrentReward() const {
    return heightTracker && heightTracker->HasClimbed() ? currentReward + extraCoinReward : 0;
}

// The multiplier makes later height changes count double, while the line after it doubles what is
// reached already. The extra coins are not doubled.
void CoinRewardCalculator::DoubleReward() {
    if (HasDoubledReward() || currentReward <= 0) return;
    rewardMultiplier = 2;
    SetReward(currentReward * 2);
    OnRewardDoubledStatusChanged(true);
}

void CoinRewardCalculator::AddExtraCoinReward(double amount) {
    if (amount > 0) SetExtraCoinReward(extraCoinReward + amount);
}
// The new extra counts for payment at once, while shownExtra follows in 0.6 seconds for displays.
// The old count is stopped first, or two would write the same number.
void CoinRewardCalculator::SetExtraCoinReward(double amount) {
    if (amount < 0) return;
    extraCoinReward = amount;
    counting.kill();
    counting = tween(numberTo(this, float(shownExtra), float(extraCoinReward), 0.6f, [this](float coins) {
                         shownExtra = coins;
                         if (heightTracker->HasClimbed()) OnRewardChanged(currentReward + shownExtra);
                     }).ease(Ease::OutCubic));
}

// The count must stop before the zeros are set, or its next step would bring shownExtra back.
void CoinRewardCalculator::ResetReward() {
    counting.kill();
    rewardMultiplier = 1;
    currentReward = extraCoinReward = shownExtra = 0;
    collecting.reset();
    OnRewardChanged(0);
    OnRewardDoubledStatusChanged(false);
}

// Each landing uses up the jump, even one at 10 metres or higher that pays nothing. The reward
// itself stays, so leaving that place arms it again.
void CoinRewardCalculator::OnLanded() {
    if (!std::exchange(isJumping, false)) return;
    if (heightTracker->CurrentHeight() >= highestLanding || currentReward <= 0) return;
    if (collectRewardOnGround)
        collecting = rewardCollectionDelay;
    else if (CanCollect())
        Collect();
}

void CoinRewardCalculator::onFrame() {
    if (!collecting) return;
    *collecting -= gameClock.deltaTime;
    // If he is in mid-air when the time is up, the countdown runs on below 0 and he is paid in the
    // first frame in which he stands or climbs.
    if (*collecting <= 0 && CanCollect()) Collect();
}
// Who is on a ladder again is paid, too: the next climb has a reward of its own.
bool CoinRewardCalculator::CanCollect() const {
    return !requireGroundedForCollection || characterMotor->IsGrounded() || heightTracker->IsClimbing();
}

// On the ladder and on the roof, too: whoever leaves has earned his climb.
double CoinRewardCalculator::Owed() const { return bonus + currentReward + extraCoinReward; }

void CoinRewardCalculator::Collect() {
    // Read before ResetReward clears it; listeners are told before that, too.
    const double amount = CurrentReward();
    OnRewardCollected(amount);
    ResetReward();
    if (RemoteConfig::CONFIG().MorvaneConfig.isJumpOffBonus) {
        bonus += amount;
        Remember();
        return OfferBonus().forget();
    }
    Game::DataCurrency::earn(CurrencyType::Coin, amount);
    Remember();
    flyToWallet(CurrencyType::Coin, amount);
    RatingHelper::Show();
}

Task<> CoinRewardCalculator::OfferBonus() {
    co_await seconds(0.5);
    co_await Moment::over();
    co_await PopupManager::NoneOpen();
    // Takes all that has gathered: if two climbs end before an offer can open, the first task pays
    // both and the second finds 0 and stops.
    const double amount = std::exchange(bonus, 0);
    if (amount <= 0) co_return;
    Remember();
    if (Ref<Currency_Receive_Bonus> offer = FactoryCurrency::CreateBonus())
        offer->Construct(CurrencyType::Coin, amount)->onCloseEnd.add([] { RatingHelper::Show(); });
    else
        Game::DataCurrency::earn(CurrencyType::Coin, amount);
}

} // namespace RiridAzaDuvu::Character::Movement
