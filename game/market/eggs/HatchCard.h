// Tells what hatched, over the stage. It waits for a tap, or closes by itself while the machine hatches on and on.
#pragma once
#include "engine/tween/Tween.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/eggs/Hatchery.h"

class CanvasGroup;
class Text;

class HatchCard : public Component {
    COMPONENT(HatchCard, Component)
public:
    void OnHatching(Hatchery& eggs); // nothing has come out yet
    void Show(Hatchery& eggs, const PetKind& pet);
    void Hide();
    void ButtonClose_OnClick();    // ignored until the card is there
    void ButtonStopAuto_OnClick(); // the card that is shown is the last one, and closes by itself
    Event<float> Leaving;          // for so many seconds
    Event<> Closed;

private:
    void onFrame() override;
    void onDisable() override { _sequence.kill(); }
    void OnHeld();
    void Close();

    Ref<SceneObject> _root;
    Ref<CanvasGroup> _canvasGroup;
    Ref<Text> _txtTitle, _txtName, _txtFactor;
    Ref<Rarity> _rarity;
    Ref<SceneObject> _goNew, _btnStopAuto;
    float _fadeDuration = 0.5f, _holdDuration = 2, _leaveDuration = 0.5f, _restDuration = 0.5f; // seconds

    Hatchery* _eggs = nullptr;
    bool _isClosed = true, _needAutoClose = false, _isClaimable = false;
    Tween _sequence;
};
