// What developers press: money, rockets, a fresh start, and switches for ads.
#pragma once
#include "game/core/numbers/CompactNumber.h"
#include "game/core/ui/UIButtons.h"
#include "game/hub/shared/CurrencyType.h"

class DebugButton : public UIButtonBase {
    COMPONENT(DebugButton, UIButtonBase)
protected:
    // Into the wallet of the present minigame, with a fly-in from this button.
    void Grant(CurrencyType type, std::string_view amount);
};

class DebugCurrencyCoin : public DebugButton {
    COMPONENT(DebugCurrencyCoin, DebugButton)
    void Button_OnClick() override { Grant(CurrencyType::Coin, "1aa"); }
};
class DebugCurrencyGem : public DebugButton {
    COMPONENT(DebugCurrencyGem, DebugButton)
    void Button_OnClick() override { Grant(CurrencyType::Gem, "999"); }
};
class DebugCurrencyCup : public DebugButton {
    COMPONENT(DebugCurrencyCup, DebugButton)
    void Button_OnClick() override { Grant(CurrencyType::Cup, "999"); }
};

class DebugAddRocket : public DebugButton {
    COMPONENT(DebugAddRocket, DebugButton)
public:
    static Event<double> eventAddRocket; // the rocket minigame adds them

private:
    void Button_OnClick() override;
    CompactNumber _val{"100K"};
};

// These do nothing.
using DebugButtonCurrency = DebugButton;
using DebugButtonGoToLevel = DebugButton;

// The player begins anew, and the game ends.
class DebugButtonClearData : public DebugButton {
    COMPONENT(DebugButtonClearData, DebugButton)
    void Button_OnClick() override;
};

// Green while it is on, else red.
class DebugToggle : public DebugButton {
    COMPONENT(DebugToggle, DebugButton)
protected:
    void onCreate() override;
    void Button_OnClick() override;
    virtual bool isOn() const { return _isOn; }
    virtual void setIsOn(bool isOn) { _isOn = isOn; }

private:
    void UpdateColor();
    bool _isOn = false;
};
class DebugToggleAdBannerSkip : public DebugToggle {
    COMPONENT(DebugToggleAdBannerSkip, DebugToggle)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
class DebugToggleAdInterSkip : public DebugToggle {
    COMPONENT(DebugToggleAdInterSkip, DebugToggle)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
class DebugToggleAdRewardSkip : public DebugToggle {
    COMPONENT(DebugToggleAdRewardSkip, DebugToggle)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
class DebugToggleUIHidden : public DebugToggle {
    COMPONENT(DebugToggleUIHidden, DebugToggle)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
