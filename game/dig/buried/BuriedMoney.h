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

// How a find shows itself over the head of whoever has it.
struct FindTrick {
    RECORD(FindTrick)
    std::string model;              // that does so; of coins, what they are kept in
    std::string impact = "pick_up"; // when it is taken
    vec3 turns{0, 360, 0};          // degrees
    float height = 2.3f;            // metres over his soles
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
    void Parade(Tween& end) override;
    virtual void CalculateRewardAmount() {}
    virtual const FindTrick& Trick() const {
        static const FindTrick usual;
        return usual;
    }

    CurrencyType currency = CurrencyType::Coin;
    double rewardAmount = 0;

private:
    const char* PouredImpact() const { return currency == CurrencyType::Gem ? "finds/gems" : "finds/coins"; }
    void Pour();

    bool isCollected = false;
    Ref<SceneObject> finder;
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
    void Appear() override;
    const FindTrick& Trick() const override { return _holders[holder.value_or(0)]; }

    Ref<CoinItemConfig> coinConfig;
    Ref<ModelRenderer> _look;
    std::vector<FindTrick> _holders; // all that coins are kept in, from the lawn to the bottom; nine for each way down
    std::optional<size_t> holder;    // none until somebody sees it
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
