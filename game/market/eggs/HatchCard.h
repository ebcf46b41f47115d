// Tells what hatched, over the stage. It waits for a tap, or closes by itself while the machine hatches on and on.
#pragma once
#include "engine/tween/Tween.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/eggs/Hatchery.h"

class CanvasGroup;
class HandHint;
class Rect;
class Text;

class HatchCard : public Component {
    COMPONENT(HatchCard, Component)
public:
    void Init(Hatchery& eggs) { _eggs = &eggs; }   // before all else
    void OnHatching();                             // nothing has come out yet
    void Show(const PetKind& pet, float duration); // seconds until it is there
    void Close();                                  // once
    void Hide();
    void SetRootActive(bool isOn) { _root->setActive(isOn); }
    Ref<Rect> RootRectTrans() const;
    float LeavesIn() const; // seconds from Leaving to that:
    void CompleteGacha();   // it has gone: tells OnInfoClosed of its eggs

    void ButtonClose_OnClick();    // before the card is there, it knocks at the egg
    void ButtonStopAuto_OnClick(); // the card that is shown is the last one, and closes by itself
    Event<> Leaving, Left;         // the picture, unless the next egg is to hatch at once

private:
    void onFrame() override;
    void onDisable() override { _sequence.kill(); }
    void OnTweenComplete();
    void Rest();

    Ref<SceneObject> _root;
    Ref<CanvasGroup> _canvasGroup;
    Ref<Text> _txtTitle, _txtName, _txtFactor;
    Ref<Rarity> _rarity;
    Ref<SceneObject> _goNew, _btnStopAuto;
    Ref<HandHint> _hint;        // that a touch is all it waits for
    float _restDuration = 0.5f; // seconds

    Hatchery* _eggs = nullptr;
    bool _isClosed = true, _needAutoClose = false, _isClaimable = false;
    Tween _sequence;
};
