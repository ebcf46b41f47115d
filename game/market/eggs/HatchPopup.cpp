#include "game/market/eggs/HatchPopup.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/wallet/FactoryCurrency.h"

DESCRIBE(HatchRow) { FIELDS(_imgFrame, _txtProbability, _txtSummoned, _imgSummoned, _goSummoned, _goMysterious) }
DESCRIBE(HatchPopup) {
    FIELDS(_root, _list, _item, _imgCost, _txtCost, _btnHatch, _btnAuto, _toggleFast, _goFast, _goSlow, _autoPlace)
}

void HatchRow::Show(const HatchRate& rate, const Ref<PetKind>& best) {
    _imgFrame->setCandy(FactoryRarity::Get(rate.Rarity).Frame);
    _txtProbability->setText(format("{0}%", rate.Rate));
    _goSummoned->setActive(bool(best));
    _goMysterious->setActive(!best);
    if (!best) return;
    _txtSummoned->setText(best->Name);
    _imgSummoned->setSprite(best->Thumbnail);
}

void HatchPopup::onCreate() {
    MarketPopup::onCreate();
    Eggs().IsInProgress.eventValueChanged.add(this, &HatchPopup::StandBack);
    Eggs().Completed.add(this, &HatchPopup::UpdateGUI);
    _btnHatch->_onClick.add(this, &HatchPopup::ButtonHatch_OnClick);
    _btnAuto->_onClick.add(this, &HatchPopup::ButtonAuto_OnClick);
    _toggleFast->_onClick.add(this, &HatchPopup::ButtonFast_OnClick);
}

void HatchPopup::Init(Ref<EggMachine> machine) {
    Eggs().Machine = machine;
    for (size_t i = 0; i < machine->Rates.size(); i++)
        _items.push_back(World::instantiate(_item, _list)->get<HatchRow>());
    _imgCost->setSprite(FactoryCurrency::GetInfo(machine->CurrencyType).ThumbnailSmall);
    _txtCost->setText(UtilsNumber::Format(machine->CostConverted()));
    UpdateGUI();
}
void HatchPopup::UpdateGUI() {
    const EggMachine& machine = *Eggs().Machine;
    for (size_t i = 0; i < _items.size(); i++)
        _items[i]->Show(machine.Rates[i], Eggs().Best(machine, machine.Rates[i].Rarity));
    _txtCost->setStyle(machine.CanAfford() ? "price" : "price_too_dear");
    _goFast->setActive(Eggs().IsFast().value());
    _goSlow->setActive(!Eggs().IsFast().value());
}

void HatchPopup::ButtonHatch_OnClick() {
    if (!Eggs().Refusal().empty()) ButtonAnswer::Refused(_btnHatch);
    Eggs().Start(HatchMode::Hatch);
}
void HatchPopup::OnClosed() { Eggs().Leave(); }

void HatchPopup::ButtonFast_OnClick() {
    Eggs().IsFast().setValue(!Eggs().IsFast().value());
    UpdateGUI();
}
// The video is for the comfort: each egg is paid as always.
void HatchPopup::ButtonAuto_OnClick() {
    if (std::string_view refusal = Eggs().Refusal(); !refusal.empty()) return UINotificationText::Push(refusal);
    AdsHelper::ShowRewarded(
        [self = Ref<HatchPopup>(this)](bool isRewarded) {
            if (!self) return;
            UINotificationText::Push(self->Eggs().MsgWatched(isRewarded));
            if (isRewarded) self->Eggs().Start(HatchMode::Auto);
        },
        _autoPlace);
}
