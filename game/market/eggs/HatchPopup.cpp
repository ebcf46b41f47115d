/*
 * Fills and runs the popup of an egg machine. Creating it through the catalogue hands it the
 * machine, from which it makes one row for each rarity and shows the price. A press on a button
 * sets the hatching mode, checks whether a hatch is possible and then asks the hatchery for it;
 * the stage does the rest. Meanwhile the popup hides itself, and when a hatch completes, it and
 * its rows refresh from the same hatchery. Closing it stops the hatching and may play a portrait
 * with the newest pet.
 */
#include "game/market/eggs/HatchPopup.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/extensions/ExtensionsArray.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/core/widgets/Backdrop.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/market/eggs/LivingEgg.h"
#include "game/market/goods/SavedUp.h"
#include "game/market/pets/PetCatalogue.h"

DESCRIBE(HatchRow) {
    NEEDED(_imgFrame, _txtProbability, _txtSummoned, _imgSummoned, _goSummoned, _goMysterious, _imgMysterious)
    OPERATIONS(UpdateSummoned)
}
DESCRIBE(HatchToggle) {
    NEEDED(_frameActive, _frameDisable)
    d.ignored("frame"); // there is one for each state
}
DESCRIBE(HatchPopup) {
    NEEDED(_root, _beside, _list, _item, _imgCost, _imgEgg, _egg, _txtCost, _btnHatch, _btnAuto, _toggleFast, _saved,
           _handHatch, _handClose)
    FIELDS(_btns, _comforts, _scaleDuration, _scaleDelay, _scaleEase, _autoPlace)
    OPERATIONS(ButtonHatch_OnClick, ButtonAuto_OnClick, ButtonClose_OnClick)
    d.also("_btnToggleFast", "_toggleFast");
    d.ignored("items", "btnClose"); // rows are made from one, and buttons say what they do
}

void HatchRow::Init(Hatchery& eggs) {
    _eggs = &eggs;
    // The place among its siblings picks the rate, so rows must be made in the order of Rates.
    // GetClamp keeps an index past the end within the list.
    _rarity = ExtensionsArray::GetClamp(eggs.MachineConfig->Rates, object().siblingIndex());
    _imgFrame->setCandy(FactoryRarity::Get(_rarity.Rarity).Frame);
    // The pet that stands for this rarity while the player has none of it. Without one the picture
    // stays empty.
    const Ref<PetKind> promised = eggs.Promised(*eggs.MachineConfig, _rarity.Rarity);
    _imgMysterious->setSprite(promised ? promised->Thumbnail : Sprite());
    _txtProbability->setText(format("{0}%", _rarity.Rate));
    eggs.Completed.add(this, &HatchRow::UpdateSummoned);
    UpdateSummoned();
}
void HatchRow::UpdateSummoned() {
    const Ref<PetKind> best = _eggs->Best(*_eggs->MachineConfig, _rarity.Rarity);
    _goSummoned->setActive(bool(best));
    _goMysterious->setActive(!best);
    // The name and picture of an earlier pet may stay, as their object is switched off.
    if (!best) return;
    _txtSummoned->setText(best->PetName);
    _imgSummoned->setSprite(best->Thumbnail);
}

void HatchToggle::Init(Hatchery& eggs) {
    _eggs = &eggs;
    get<Button>()->_onClick.add(this, [this] {
        // The mode belongs to the hatchery, not to this button, so it outlasts the popup. The
        // stage reads it at the start of each hatch.
        _eggs->IsFastMode().setValue(!_eggs->IsFastMode().value());
        UpdateFrame();
    });
    UpdateFrame();
}
void HatchToggle::UpdateFrame() {
    _frameActive->setActive(_eggs->IsFastMode().value());
    _frameDisable->setActive(!_eggs->IsFastMode().value());
}

Ref<HatchPopup> PetCatalogue::CreateGacha(const Ref<EggMachine>& machine) const {
    const Ref<HatchPopup> gacha = PopupManager::Create<HatchPopup>(_popupGacha);
    // The popup may fail to open; callers get null then, and have to check it as EggStall does.
    if (gacha) gacha->Init(machine);
    return gacha;
}

void HatchPopup::onCreate() {
    MarketPopup::onCreate();
    // IsInProgress hides and shows the window, and Completed refreshes what the player can pay.
    Eggs().IsInProgress.eventValueChanged.add(this, &HatchPopup::StandBack);
    Eggs().Completed.add(this, &HatchPopup::Refresh);
    _beside->onClick.add(this, &HatchPopup::ButtonClose_OnClick);
    _btnHatch->_onClick.add(this, &HatchPopup::ButtonHatch_OnClick);
    _btnAuto->_onClick.add(this, &HatchPopup::ButtonAuto_OnClick);
    _toggleFast->Init(Eggs());
    // Invisible until OnOpened lets them grow, one after the other.
    for (const Ref<SceneObject>& button : _btns) button->setLocalScale(vec3(0));
}
void HatchPopup::SetEgg(const std::string& model, const Sprite& picture) {
    _egg->Show(model);
    _imgEgg->setSprite(picture);
}
void HatchPopup::OnOpened() {
    // With the default delay of 0.15 and duration of 0.3 seconds, the third button starts at 0.3
    // and is there at 0.6.
    for (size_t i = 0; i < _btns.size(); i++)
        tween(scaleTo(_btns[i], 1, _scaleDuration).ease(_scaleEase).delay(float(i) * _scaleDelay))
            .unscaled()
            .endWith(this);
}
void HatchPopup::StandBack(bool isHatching) {
    _root->setActive(!isHatching);
    // The stage draws the pet before it sets IsInProgress, so Summoned is already the new one
    // here. It is kept because the stage clears Summoned when it cleans up.
    if (isHatching) _newest = Eggs().Summoned;
}
void HatchPopup::OnClosed() {
    Eggs().Stop();
    // The stage answers this by cleaning up and giving the view back, which has to happen before
    // the portrait plays.
    Eggs().TellExit();
    if (!_newest) return;
    // A pet that already walks with the player is in the family picture anyway, so it isn't named
    // as the thing to lift.
    const bool goesAlong = std::ranges::count(Eggs().Company(), _newest->AssetReference) > 0;
    Moment::play("family", {.thing = goesAlong ? AssetRef() : _newest->AssetReference}); // or else he lifts it
}

void HatchPopup::Init(const Ref<EggMachine>& machine) {
    // Set before the rows are made, since they read their rate from it.
    Eggs().MachineConfig = machine;
    for (size_t i = 0; i < machine->Rates.size(); i++) World::instantiate(_item, _list)->get<HatchRow>()->Init(Eggs());
    _imgCost->setSprite(FactoryCurrency::GetInfo(machine->CurrencyType).ThumbnailSmall);
    _txtCost->setText(UtilsNumber::Format(machine->CostConverted()));
    _saved->Show(machine->CurrencyType, machine->CostConverted());
    Refresh();
}
void HatchPopup::Refresh() {
    // These two differ: a player with enough money but no room for a pet sees the normal price on
    // stone buttons, no savings, and the hand at the way out.
    const bool canAfford = Eggs().MachineConfig->CanAfford(), canHatch = Eggs().CanHatch();
    _txtCost->setStyle(canAfford ? "button" : "button_too_dear");
    _btnHatch->get<Shape>()->setCandy(canHatch ? "leaf" : "stone"); // a press still tells why
    _btnAuto->get<Shape>()->setCandy(canHatch ? "grape" : "stone");
    _saved->object().setActive(!canAfford);
    for (const Ref<SceneObject>& comfort : _comforts) comfort->setActive(Eggs().HasPets());
    _handHatch->ShowWhile(canHatch);
    _handClose->ShowWhile(!canHatch);
}

bool HatchPopup::IsReady(Gacha_Mode mode) {
    // The mode is set before the check, so that CanHatch judges the hatch that is asked for. A
    // refusal takes it back with Stop.
    Eggs().Mode.setValue(mode);
    std::string_view message;
    if (Eggs().CanHatch(&message)) return true;
    UINotificationText::Push(message);
    Eggs().Stop();
    return false;
}
void HatchPopup::ButtonHatch_OnClick() {
    // IsReady has already told the reason; the button only shows that it was refused.
    if (!IsReady(Gacha_Mode::Hatch)) return ButtonAnswer::Refused(_btnHatch);
    Eggs().Hatch();
}
void HatchPopup::ButtonClose_OnClick() { Popup()->Close(); }
// The video is for the comfort: each egg is paid as always.
void HatchPopup::ButtonAuto_OnClick() {
    // Checked before the video, so that nobody watches one for a hatch that can't start.
    if (!IsReady(Gacha_Mode::Auto)) return;
    AdsHelper::ShowRewarded(
        [self = Ref<HatchPopup>(this)](bool isRewarded) {
            // The popup may have been closed while the video ran.
            if (!self) return;
            UINotificationText::Push(self->Eggs().MsgWatched(isRewarded));
            // Without the reward the mode falls back to Stop, because IsReady had already set it
            // to Auto.
            self->Eggs().Mode.setValue(isRewarded ? Gacha_Mode::Auto : Gacha_Mode::Stop);
            if (isRewarded) self->Eggs().Hatch(); // one that is under way is the first
        },
        _autoPlace);
}
