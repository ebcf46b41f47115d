// On the bar of a currency that players meet later: it comes with the first that he earns, and stays when he has spent
// it.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"
#include "game/hub/wallet/DataCurrency.h"

class FirstEarned : public ShownWhenUseful {
    COMPONENT(FirstEarned, ShownWhenUseful)
    void onFrame() override;
    bool IsUseful() const override { return _hasCome || Game::DataCurrency::Get(_type).value() > 0; }

    CurrencyType _type = CurrencyType::Gem;
    bool _hasCome = false;
};
