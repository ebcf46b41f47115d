/*
 * Gives developers currencies and rockets, wipes the saved data, and flips switches. The toggles
 * share one flow: a press sets the opposite of isOn and then colours the button, and the derived
 * ones only redirect isOn and setIsOn to values in DataMaster.
 */
#include "game/hub/debug/DebugButtons.h"

#include "engine/scene/Application.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/data/CDataBlock.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/shared/DataMaster.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

using Game::DataMaster;

DESCRIBE(DebugButton) {
    d.ignored("value", "ipfLevel"); // of those that do nothing
}
ALIASES(DebugButtonCurrency, DebugButtonGoToLevel)
DESCRIBE(DebugCurrencyCoin) {}
DESCRIBE(DebugCurrencyGem) {}
DESCRIBE(DebugCurrencyCup) {}
DESCRIBE(DebugAddRocket) { FIELDS(_val) }
DESCRIBE(DebugButtonClearData) {}
DESCRIBE(DebugToggle) {}
DESCRIBE(DebugToggleAdBannerSkip) {}
DESCRIBE(DebugToggleAdInterSkip) {}
DESCRIBE(DebugToggleAdRewardSkip) {}
DESCRIBE(DebugToggleUIHidden) {}

void DebugButton::Grant(CurrencyType type, std::string_view amount) {
    const double value = UtilsNumber::ParseCompactNumber(amount);
    // The wallet has the amount at once; the flight that follows gets the same type and value and
    // starts at this button.
    Game::DataCurrency::earn(type, value);
    flyToWallet(type, value, object().position());
}

Event<double> DebugAddRocket::eventAddRocket;
void DebugAddRocket::Button_OnClick() {
    // Zero or a negative amount raises no event.
    if (_val.Number() > 0) eventAddRocket(_val.Number());
}

void DebugButtonClearData::Button_OnClick() {
    // Last of all: whoever still owes the player something pays it as the game ends.
    static EventCore::Token end;
    // The token is static because the handler captures nothing and needs it after this method has
    // returned, to remove itself before it clears the data.
    end = Application::ended.add([] {
        Application::ended.remove(end);
        CDataBlockHelper::ClearDeviceData();
    });
    Application::quit();
}

void DebugToggle::onCreate() {
    DebugButton::onCreate();
    // The colour is set at the start too, as a switch may already be on from before.
    UpdateColor();
}
void DebugToggle::Button_OnClick() {
    setIsOn(!isOn());
    UpdateColor();
}
void DebugToggle::UpdateColor() {
    // Asks isOn again in place of trusting the press, so the colour tells what the switch really
    // holds.
    const Color color = isOn() ? Color{0, 1, 0} : Color{1, 0, 0};
    // A button without a Shape still switches, just without a colour.
    if (Ref<Shape> face = button()->get<Shape>()) face->setColors(color, color);
}

bool DebugToggleAdBannerSkip::isOn() const { return DataMaster::adsBannerSkip().value(); }
void DebugToggleAdBannerSkip::setIsOn(bool isOn) { DataMaster::adsBannerSkip().setValue(isOn); }
bool DebugToggleAdInterSkip::isOn() const { return DataMaster::adsInterSkip().value(); }
void DebugToggleAdInterSkip::setIsOn(bool isOn) { DataMaster::adsInterSkip().setValue(isOn); }
bool DebugToggleAdRewardSkip::isOn() const { return DataMaster::adsRewardSkip().value(); }
void DebugToggleAdRewardSkip::setIsOn(bool isOn) { DataMaster::adsRewardSkip().setValue(isOn); }
bool DebugToggleUIHidden::isOn() const { return DataMaster::uiHidden().value(); }
void DebugToggleUIHidden::setIsOn(bool isOn) { DataMaster::uiHidden().setValue(isOn); }
