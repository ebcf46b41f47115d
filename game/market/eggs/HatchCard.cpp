#include "game/market/eggs/HatchCard.h"

#include "engine/input/Input.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(HatchCard) {
    FIELDS(_root, _canvasGroup, _txtTitle, _txtName, _txtFactor, _rarity, _goNew, _btnStopAuto, _fadeDuration,
           _holdDuration, _leaveDuration, _restDuration)
    OPERATIONS(ButtonClose_OnClick, ButtonStopAuto_OnClick)
}

void HatchCard::OnHatching(Hatchery& eggs) {
    _eggs = &eggs;
    _btnStopAuto->setActive(eggs.Mode.value() == HatchMode::Auto);
}
void HatchCard::Show(Hatchery& eggs, const PetKind& pet) {
    _eggs = &eggs;
    _isClosed = _needAutoClose = _isClaimable = false;
    _txtTitle->setText(eggs.IsInProgress.value() ? "You hatched..." : "You got...");
    _txtName->setText(pet.Name);
    _txtFactor->setText("x" + UtilsNumber::FormatPoint(pet.CoinFactorConverted(), 2));
    _rarity->Show(pet.RarityType);
    _goNew->setActive(eggs.IsNew);
    _btnStopAuto->setActive(eggs.Mode.value() == HatchMode::Auto && eggs.CanStopOnCard());
    _root->setActive(true);
    _root->get<Rect>()->setAnchoredPosition(vec2(0));
    _canvasGroup->setAlpha(0);
    _sequence.kill();
    _sequence = sequence()
                    .append(fadeTo(_canvasGroup, 1, _fadeDuration).ease(Ease::Linear))
                    .call([this] { _isClaimable = true; })
                    .interval(_holdDuration)
                    .call([this] { OnHeld(); });
}
void HatchCard::Hide() {
    _sequence.kill();
    _isClosed = true;
    _btnStopAuto->setActive(false);
    _root->setActive(false);
}

// The back key ends a hatch with the machine's popup. Pets that came by themselves have none.
void HatchCard::onFrame() {
    if (Input::wentDown(Key::Escape) && !PopupManager::Count()) ButtonClose_OnClick();
}
void HatchCard::ButtonClose_OnClick() {
    if (!_isClaimable) return;
    AudioManager::Play(FactoryAudio::uiButtonClick(), false);
    Close();
}
void HatchCard::ButtonStopAuto_OnClick() {
    _eggs->Mode.setValue(HatchMode::Stop);
    _needAutoClose = true;
    _btnStopAuto->setActive(false);
}
void HatchCard::OnHeld() {
    if (_needAutoClose || _eggs->Mode.value() == HatchMode::Auto) Close();
}

void HatchCard::Close() {
    if (std::exchange(_isClosed, true)) return;
    _sequence.kill();
    if (_eggs->Mode.value() == HatchMode::Auto) {
        Hide();
        return Closed();
    }
    Leaving(_leaveDuration);
    _sequence = sequence()
                    .append(anchoredAxisTo(_root->get<Rect>(), Axis::Y, -_root->get<Rect>()->size().y, _leaveDuration)
                                .ease(Ease::InQuad))
                    .interval(_restDuration)
                    .call([this] {
                        Hide();
                        Closed();
                    });
}
