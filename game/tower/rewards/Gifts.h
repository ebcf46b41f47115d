// Gifts for the time that was played in the towers. A better tower brings better ones, and the time begins anew.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/RewardBadge.h"

class Factory_MRV_DailyGift : public GiftTable {
    ASSET(Factory_MRV_DailyGift, GiftTable)
};

namespace Game {
class DataDailyGift : public CDataBlock<DataDailyGift>, public GiftClock {
    RECORD_OF(DataDailyGift, GiftClock)
    const std::vector<Ref<Gift>>& Gifts() const override;

protected:
    void Init() override;
};
} // namespace Game

class DailyGift_Manager : public GiftCounter {
    COMPONENT(DailyGift_Manager, GiftCounter)
    GiftClock& Clock() const override { return Game::DataDailyGift::instance(); }
};
class DailyGift_Button : public RewardBadge {
    COMPONENT(DailyGift_Button, RewardBadge)
    bool IsReady() const override { return Game::DataDailyGift::instance().IsContainClaim(); }
    std::string State() const override { return Game::DataDailyGift::instance().NextText(); }
};
class DailyGift_Popup : public GiftPopup {
    COMPONENT(DailyGift_Popup, GiftPopup)
    GiftClock& Clock() const override { return Game::DataDailyGift::instance(); }
};
