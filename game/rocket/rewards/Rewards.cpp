#include "game/rocket/rewards/Rewards.h"

#include "engine/base/Format.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/ui/UINotificationText.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"

DESCRIBE(Factory_ZTL_DailyGift) {}
DESCRIBE(Factory_ZTL_DailyLogin) {}
DESCRIBE(Factory_ZTL_LuckyWheel) {}
DESCRIBE(ZTL_DailyGift_Manager) {}
DESCRIBE(ZTL_DailyGift_Button) {}
DESCRIBE(ZTL_DailyGift_Popup) {}
DESCRIBE(ZTL_DailyLogin_Button) {}
DESCRIBE(ZTL_DailyLogin_Popup) {}
DESCRIBE(ZTL_LuckyWheel_Button) {}
DESCRIBE(ZTL_LuckyWheel_Checker) {
    NEEDED(_goLocked, _goName, _txtHatched)
    FIELDS(_candy, _lockedCandy)
}
DESCRIBE(ZTL_LuckyWheel) {}

void ZTL_DailyGift_Manager::onCreate() {
    Game::Data_ZTL::BestSpace().eventValueChanged.add(this, &ZTL_DailyGift_Manager::SwitchGiftTierAndReset);
}
void ZTL_DailyGift_Popup::OnOpened() {
    if (Clock().IsNeedReset()) UINotificationText::Push("Daily Gift will be reset the next time you log in.");
}
int Factory_ZTL_LuckyWheel::BestWorld() const { return Game::Data_ZTL::BestSpace().value(); }
bool ZTL_LuckyWheel_Checker::IsAvailable() {
    return Game::Data_ZTL::BestSpace().value() > 1 || Game::Data_ZTL_Pet::instance().HasEarnedWheel();
}
void ZTL_LuckyWheel_Checker::CheckAvaiable() {
    button()->get<Shape>()->setCandy((IsAvailable() ? _candy : _lockedCandy).name);
    _goLocked->setActive(!IsAvailable());
    _goName->setActive(IsAvailable());
    const int hatched = Game::Data_ZTL_Pet::instance().HatchedEggCount(1, EggType::Type1).value();
    _txtHatched->setText(format("{}/{}", hatched, EggRecord::FirstEggsForWheel));
}
void ZTL_LuckyWheel_Checker::Button_OnClick() {
    if (IsAvailable()) return UIButtonOpenPopup::Button_OnClick();
    UINotificationText::Push("You need to hatch 15 egg type 1 first");
}

namespace Game {

DESCRIBE(Data_ZTL_DailyGift) {}
DESCRIBE(Data_ZTL_DailyLogin) {
    d.field<std::map<int, bool>>("claimedDict", &Self::_claimedDict);
    d.field<DateTime>("dailyLoginTime", &Self::_dailyRewardTime);
    d.field<Saved<CValue<int>>>("dailyLoginIndex", &Self::_dailyRewardIndex);
    d.field("dailyRewardTime", &Self::_earlierTime);
    d.field("dailyRewardIndex", &Self::_earlierIndex);
}
DESCRIBE(Data_ZTL_LuckyWheel) {}

const std::vector<Ref<Gift>>& Data_ZTL_DailyGift::Find() const {
    return Asset::only<Factory_ZTL_DailyGift>().Get(Data_ZTL::BestSpace().value());
}
void Data_ZTL_DailyLogin::Init() {
    _dailyRewardIndex.init(std::exchange(_earlierIndex, {}).value_or(0));
    _dailyRewardTime = std::exchange(_earlierTime, {}).value_or(_dailyRewardTime);
    WeekBlock::Init();
}
void Data_ZTL_LuckyWheel::Init() {
    CDataBlock::Init();
    BeginWith(0);
    GiveDailySpin(); // the first day brings the first one
}

} // namespace Game
