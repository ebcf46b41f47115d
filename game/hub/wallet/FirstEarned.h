// On the bar of a currency that players meet later: it stays away until there is some, and comes with the first.
#pragma once
#include "game/hub/shared/CurrencyType.h"

class CanvasGroup;

class FirstEarned : public Component {
    COMPONENT(FirstEarned, Component)
    void onCreate() override;
    void onEnable() override; // also after each reward that has flown to the wallets
    void onDisable() override;
    void Look();
    bool HasSome() const;

    CurrencyType _type = CurrencyType::Gem;
    Ref<CanvasGroup> _group;
};
