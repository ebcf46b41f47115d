#include "game/dig/rewards/DigWheel.h"

#include "game/dig/worlds/DigWorldBlock.h"
#include "game/hub/ads/AdsHelper.h"

namespace Game::DigMode {

DESCRIBE(Factory_DigMode_LuckyWheel) {}
DESCRIBE(DigMode_DataLuckyWheel) {}
DESCRIBE(DigMode_LuckyWheel_Button) {}
DESCRIBE(DigMode_LuckyWheel_Checker) {}
DESCRIBE(DigMode_LuckyWheel) {}

int Factory_DigMode_LuckyWheel::BestWorld() const { return DiggerMode::DataDigMode_World::BestWorld().value(); }
void DigMode_DataLuckyWheel::Init() {
    CDataBlock::Init();
    BeginWith(0);
}

bool DigMode_LuckyWheel_Checker::IsAvailable() const { return DiggerMode::DataDigMode_World::BestWorld().value() > 0; }

void DigMode_LuckyWheel::OnOpened() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_LuckyWheel_Open);
}
void DigMode_LuckyWheel::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_LuckyWheel_Close);
}

} // namespace Game::DigMode
