// How much of a currency lies in the wallet of a sign's minigame. What the player has brought home is counted in before
// his eyes.
#pragma once
#include <map>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/shared/MinigameType.h"

class CanvasGroup;

class MinigameWallet : public Component {
    COMPONENT(MinigameWallet, Component)
    void onFirstFrame() override;
    void onFrame() override;
    double Balance() const;
    void Show(double balance);

    inline static std::map<std::pair<MinigameType, CurrencyType>, double> _seen; // in the yard, since the start
    MinigameType _minigame = MinigameType::Dremlock;
    CurrencyType _currency = CurrencyType::Cup;
    Ref<CanvasGroup> _sign; // that it stands on; only seen once there is something to count
    double shown = -1;
    Tween counting;
};
