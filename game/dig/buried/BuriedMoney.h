// Coins and gems in the ground. Neither the world nor pets make them worth more.
#pragma once
#include "game/core/numbers/CompactNumber.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/hub/shared/CurrencyType.h"

class ModelRenderer;

class CoinItemConfig : public Asset {
    ASSET(CoinItemConfig, Asset)
public:
    double CoinRewardAmount() const { return coinReward.Number(); }
    double GetFinalRewardAmount() const; // another one each time; at least 1

private:
    CompactNumber coinReward{"100"};
    float rewardVariation = 0.1f; // 0.1: up to a tenth more or less
};

class DiamondItemConfig : public Asset {
    ASSET(DiamondItemConfig, Asset)
public:
    int GetFinalRewardAmount() const;

private:
    int gemReward = 1;
    float rewardVariation = 0;
};

// Pays once in a round.
class BuriedMoney : public UndergroundItemBase, public ICollectibleItem {
    COMPONENT(BuriedMoney, UndergroundItemBase)
public:
    void OnPlayerEnter(Ref<SceneObject> player) override { Collect(player); }
    void Collect(Ref<SceneObject> collector) override;
    double GetRewardAmount() const override { return rewardAmount; }
    void PlayCollectionEffect(vec3 position) override;
    void ResetItemState() override;

protected:
    void Initialize() override;
    virtual void CalculateRewardAmount() {}

    CurrencyType currency = CurrencyType::Coin;
    double rewardAmount = 0;

private:
    bool isCollected = false;
};

class CoinItem : public BuriedMoney {
    COMPONENT(CoinItem, BuriedMoney)
public:
    void SetCoinConfig(Ref<CoinItemConfig> config) { coinConfig = config, CalculateRewardAmount(); }
    void SetRewardAmount(double amount) { rewardAmount = std::max(1.0, amount); }
    void ResetItemState() override;

private:
    void Initialize() override;
    void SetConfig(Ref<Asset> config) override;
    void CalculateRewardAmount() override;

    Ref<CoinItemConfig> coinConfig;
    Ref<ModelRenderer> _look;
    std::vector<std::string> _looks; // models of all that coins are kept in: another one each time
};

class DiamondItem : public BuriedMoney {
    COMPONENT(DiamondItem, BuriedMoney)
public:
    DiamondItem() { currency = CurrencyType::Gem; }
    void SetDiamondConfig(Ref<DiamondItemConfig> config) { diamondConfig = config, CalculateRewardAmount(); }
    void SetRewardAmount(int amount) { rewardAmount = std::max(1, amount); }

private:
    void SetConfig(Ref<Asset> config) override;
    void CalculateRewardAmount() override;

    Ref<DiamondItemConfig> diamondConfig;
};
