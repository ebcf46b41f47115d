/*
 * Ties the gifts, the daily rewards and the wheel to what the player has reached. A change of his
 * best space switches the gifts to another tier, and that space or his hatched eggs open the
 * wheel. The button of the wheel redraws itself each frame, and a press on it either opens the
 * window or sends him towards the eggs he still needs.
 */
#include "game/rocket/rewards/Rewards.h"

#include "engine/base/Format.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/rewards/RewardCard.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(Factory_ZTL_DailyGift) { d.also("_gifts", "_tiers"); }
DESCRIBE(Factory_ZTL_DailyLogin) {}
DESCRIBE(Factory_ZTL_LuckyWheel) {}
ALIASES(ZTL_DailyGift_Config, ZTL_DailyGift_Item, ZTL_DailyLogin_Config, ZTL_DailyLogin_Item, ZTL_LuckyWheel_Config,
        ZTL_LuckyWheel_Item)
DESCRIBE(ZTL_DailyGift_Manager) {}
DESCRIBE(ZTL_DailyGift_Button) {}
DESCRIBE(ZTL_DailyGift_Popup) {}
DESCRIBE(ZTL_DailyLogin_Button) {}
DESCRIBE(ZTL_DailyLogin_Popup) {}
DESCRIBE(ZTL_LuckyWheel_Button) {
    d.ignored("popup", "checker"); // the checker opens the wheel
}
DESCRIBE(ZTL_LuckyWheel_Checker) {
    NEEDED(_goLocked, _goName, _txtHatched)
    FIELDS(_candy, _lockedCandy)
    OPERATIONS(CheckAvaiable)
    d.ignored("imgIcon"); // its candy changes
}
DESCRIBE(ZTL_LuckyWheel) {}

void ZTL_DailyGift_Manager::onCreate() {
    // ZTL_Space_Selection_Item raises this value just before it warps, so the gifts change on the
    // way to the new space.
    Game::Data_ZTL::BestSpace().eventValueChanged.add(this, &ZTL_DailyGift_Manager::SwitchGiftTierAndReset);
}
void ZTL_DailyGift_Popup::OnOpened() {
    if (Clock().IsNeedReset()) UINotificationText::Push("Daily Gift will be reset the next time you log in.");
}
// Either one is enough: who has travelled to space 2 may turn the wheel without having hatched
// anything.
bool ZTL_LuckyWheel_Checker::IsAvailable() {
    return Game::Data_ZTL::BestSpace().value() > 1 || Game::Data_ZTL_Pet::instance().HasEarnedWheel();
}
// Called after every frame, so no event is needed when an egg hatches or a space is reached.
void ZTL_LuckyWheel_Checker::CheckAvaiable() {
    button()->get<Shape>()->setCandy((IsAvailable() ? _candy : _lockedCandy).name);
    _goLocked->setActive(!IsAvailable());
    _goName->setActive(IsAvailable());
    const int hatched = Game::Data_ZTL_Pet::instance().HatchedEggCount(1, EggType::Type1).value();
    _txtHatched->setText(format("{}/{}", hatched, EggRecord::FirstEggsForWheel));
}
void ZTL_LuckyWheel_Checker::Button_OnClick() {
    if (IsAvailable()) return UIButtonOpenPopup::Button_OnClick();
    ButtonAnswer::Refused(button());
    // The number is written out here, while the counter on the button takes its goal from
    // FirstEggsForWheel; both have to name the same one.
    UINotificationText::Push("You need to hatch 15 egg type 1 first");
    LeadToEggs();
}
// To the runway who has to earn the coins for one.
void ZTL_LuckyWheel_Checker::LeadToEggs() {
    const Ref<EggStall> eggs = ZTL_Gacha_Static::Instance().LowestEgg();
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    if (!eggs || !space || !ZTL_Static::Player) return;
    // The arrow leads to the lowest egg if he can pay for it, and otherwise to the airport of the
    // first space. For an egg at 100 coins, 145 lead to the egg and 60 to the airport.
    const bool canPay = eggs->Machine()->CanAfford();
    Tutorial_Arrow_Manager::PointTo({.Start = &ZTL_Static::Player->object(),
                                     .End = canPay ? eggs->object().find("Pointer") : space->Airport()->Pointer(),
                                     .ReachedThreshold = 0});
}

namespace Game {

DESCRIBE(Data_ZTL_DailyGift) {}
DESCRIBE(Data_ZTL_DailyLogin) {
    // The strings are the names used in saves and differ from the members behind them, so a member
    // can be renamed freely but a string cannot.
    d.field<std::map<int, bool>>("_claimedDict", &Self::_claimedDict);
    d.field<DateTime>("_dailyLoginTime", &Self::_dailyRewardTime);
    d.field<Saved<CValue<int>>>("_dailyLoginIndex", &Self::_dailyRewardIndex);
    d.also("dailyRewardTime", "_dailyLoginTime"); // earlier saves called them as the towers do
    d.also("dailyRewardIndex", "_dailyLoginIndex");
}
DESCRIBE(Data_ZTL_LuckyWheel) {}

void Data_ZTL_LuckyWheel::Init() {
    SpinBlock::Init();
    // Comes after the base has set up the purse that the spin goes into.
    GiveDailySpin(); // the first day brings the first one
}

} // namespace Game
