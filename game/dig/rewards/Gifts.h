// Gifts for the time that was played in the worlds for digging and bombing. A better world brings better ones, and the
// time begins anew.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/RewardBadge.h"

namespace Game::DigMode {

class DigMode_Factory_DailyGift : public GiftTable {
    ASSET(DigMode_Factory_DailyGift, GiftTable)
};

class DigMode_DataDailyGift : public CDataBlock<DigMode_DataDailyGift>, public GiftClock {
    RECORD_OF(DigMode_DataDailyGift, GiftClock)
    const std::vector<Ref<Gift>>& Gifts() const override;

protected:
    void Init() override;
};

class DigMode_DailyGift_Manager : public GiftCounter {
    COMPONENT(DigMode_DailyGift_Manager, GiftCounter)
    GiftClock& Clock() const override { return DigMode_DataDailyGift::instance(); }
};
class DigMode_DailyGift_Button : public RewardBadge {
    COMPONENT(DigMode_DailyGift_Button, RewardBadge)
    bool IsReady() const override { return DigMode_DataDailyGift::instance().IsContainClaim(); }
    std::string State() const override { return DigMode_DataDailyGift::instance().NextText(); }
};
class DigMode_DailyGift_Popup : public GiftPopup {
    COMPONENT(DigMode_DailyGift_Popup, GiftPopup)
    GiftClock& Clock() const override { return DigMode_DataDailyGift::instance(); }
    void OnClaimed(const Gift& gift) override;
    void ShowPet(PetKind& pet) override; // only tells its name
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace Game::DigMode
