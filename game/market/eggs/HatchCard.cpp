/*
 * Shows the card of a hatched pet and decides when it goes. One sequence at a time drives it: fade
 * in, wait, slide out, rest. A single hatch waits for a tap, while automatic hatching closes the
 * card after the wait and skips the slide. Either way it ends in CompleteGacha, which hides the
 * card and tells the stage through the hatchery's OnInfoClosed. Init has to come before any of
 * this.
 */
#include "game/market/eggs/HatchCard.h"

#include "engine/input/Input.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/egg/Egg.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(HatchCard) {
    NEEDED(_root, _canvasGroup, _txtTitle, _txtName, _txtFactor, _rarity, _goNew, _btnStopAuto, _hint)
    FIELDS(_restDuration)
    OPERATIONS(ButtonClose_OnClick, ButtonStopAuto_OnClick, Close, Hide, SetRootActive, CompleteGacha)
    // The rarity says it all, and a touch anywhere closes it.
    d.ignored("imgGlow", "txtRarity", "rarityDivine", "rarityDevine", "rarityUnique", "materials", "goBlockControl",
              "btnClose");
}

Ref<Rect> HatchCard::RootRectTrans() const { return _root->get<Rect>(); }

// The stop button can already be pressed while the egg cracks.
void HatchCard::OnHatching() { _btnStopAuto->setActive(_eggs->IsModeAuto()); }
void HatchCard::Show(const PetKind& pet, float duration) {
    _isClosed = _needAutoClose = _isClaimable = false;
    _txtTitle->setText(_eggs->IsInProgress.value() ? "You hatched..." : "You got...");
    _txtName->setText(pet.PetName);
    _txtFactor->setText("x" + UtilsNumber::FormatPoint(pet.CoinFactorConverted(), 2));
    _rarity->Show(pet.RarityType);
    _goNew->setActive(_eggs->IsNew);
    _btnStopAuto->setActive(_eggs->IsModeAuto() && _eggs->CanStopOnCard());
    SetRootActive(true);
    // Close has slid the card down and Hide doesn't bring it back, so each showing starts at the
    // original place.
    RootRectTrans()->setAnchoredPosition(vec2(0));
    _canvasGroup->setAlpha(0);
    _sequence.kill();
    // Taps count only once the card has faded in. With a fade of 0.5 seconds and the usual wait of
    // 1 second, it can be tapped after 0.5 seconds, and closes by itself after 1.5 if it has to.
    _sequence = sequence()
                    .append(fadeTo(_canvasGroup, 1, duration).ease(Ease::Linear))
                    .call([this] { _isClaimable = true; })
                    .interval(_eggs->Times().TimeBetweenAutoHatch())
                    .call([this] { OnTweenComplete(); });
}
void HatchCard::Hide() {
    _sequence.kill();
    // From here on Close does nothing, until Show opens the card again.
    _isClosed = true;
    _btnStopAuto->setActive(false);
    SetRootActive(false);
}
// The slide and the rest after it: 0.3 + 0.5 = 0.8 seconds with the usual values. The stage times
// its veil by this.
float HatchCard::LeavesIn() const { return _eggs->Times().GachaCloseDuration() + _restDuration; }
void HatchCard::CompleteGacha() {
    // Hidden first, because listeners may start the next hatch at once and use the card again.
    Hide();
    _eggs->OnInfoClosed();
}

// The back key ends a hatch with the machine's popup. Pets that came by themselves have none.
void HatchCard::onFrame() {
    if (Input::wentDown(Key::Escape) && !PopupManager::Count()) ButtonClose_OnClick();
}
void HatchCard::ButtonClose_OnClick() {
    // While the egg is still running, the tap goes to it and the card is left alone.
    if (_eggs->Egg && _eggs->Egg->running()) return _eggs->Egg->Knock();
    if (!_isClaimable) return;
    AudioManager::Play(FactoryAudio::uiButtonClick(), false);
    _hint->Learned();
    Close();
}
void HatchCard::ButtonStopAuto_OnClick() {
    _eggs->Stop();
    // Stopping leaves automatic mode, so OnTweenComplete needs this to know that the card still
    // closes by itself.
    _needAutoClose = true;
    _btnStopAuto->setActive(false);
}
void HatchCard::OnTweenComplete() {
    if (_needAutoClose || _eggs->IsModeAuto()) Close();
}

void HatchCard::Close() {
    // A tap and the end of the wait may both ask for it; only the first one counts.
    if (std::exchange(_isClosed, true)) return;
    _sequence.kill();
    // No slide and no rest here: Leaving and Left aren't sent, and the stage goes straight on to
    // the next egg.
    if (_eggs->IsModeAuto()) return CompleteGacha();
    Leaving();
    const Ref<Rect> card = RootRectTrans();
    const GachaTimes& times = _eggs->Times();
    _sequence = sequence()
                    .append(anchoredAxisTo(card, Axis::Y, -card->size().y, times.GachaCloseDuration())
                                .ease(times.GachaCloseCurve()))
                    .call([this] { Rest(); });
}
void HatchCard::Rest() {
    // Left comes before the new sequence: the stage answers it with Clean, which hides this card
    // and kills whatever sequence it has then. Started earlier, the rest would never reach
    // CompleteGacha.
    Left();
    _sequence = sequence().interval(_restDuration).call([this] { CompleteGacha(); });
}
