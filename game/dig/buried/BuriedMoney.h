// Coins and gems in the ground. Neither the world nor pets make them worth more.
#pragma once
#include "game/dig/buried/UndergroundItem.h"
#include "game/hub/shared/GameEnums.h"

class CoinItemConfig : public Asset {
    ASSET(CoinItemConfig, Asset)
public:
    double GetFinalRewardAmount() const; // another one each time; at least 1

private:
    std::string coinReward = "100"; // a compact number
    float rewardVariation = 0.1f;   // 0.1: up to a tenth more or less
};

class DiamondItemConfig : public Asset {
    ASSET(DiamondItemConfig, Asset)
public:
    int GetFinalRewardAmount() const;

private:
    int gemReward = 1;
    float rewardVariation = 0;
};

class CoinItem : public UndergroundItemBase {
    COMPONENT(CoinItem, UndergroundItemBase)
    void SetConfig(Ref<Asset> config) override;
    bool Collect(CVK_Character& player) override;

    Ref<CoinItemConfig> coinConfig;
};

class DiamondItem : public UndergroundItemBase {
    COMPONENT(DiamondItem, UndergroundItemBase)
    void SetConfig(Ref<Asset> config) override;
    bool Collect(CVK_Character& player) override;

    Ref<DiamondItemConfig> diamondConfig;
};
