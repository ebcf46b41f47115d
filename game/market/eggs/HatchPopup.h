// The popup of an egg machine: what it may hold, one egg, or one after the other for a video.
//
//   class UI_PetGachaPopup : public HatchPopup {
//       COMPONENT(UI_PetGachaPopup, HatchPopup)
//       Hatchery& Eggs() const override { return DigMode_Gacha_Static::Instance(); }
//       void OnClosed() override { HatchPopup::OnClosed(); AdsHelper::ShowInterstitialBreak(...); }
//   };
//
// Its template extends market/hatch, and only names its own class.
#pragma once
#include "game/hub/ads/AdsPlacement.h"
#include "game/market/eggs/Hatchery.h"
#include "game/market/goods/MarketPopup.h"

class Backdrop;
class Button;
class HandHint;
class Image;
class LivingEgg;
class SavedUp;
class Shape;
class Text;

// One rarity: how likely it is, and the best pet that the player has of it.
class HatchRow : public Component {
    COMPONENT(HatchRow, Component)
public:
    void Init(Hatchery& eggs); // of its machine, the rate at its own place in the row
    void UpdateSummoned();

private:
    Ref<Shape> _imgFrame;
    Ref<Text> _txtProbability, _txtSummoned;
    Ref<Image> _imgSummoned, _imgMysterious;
    Ref<SceneObject> _goSummoned, _goMysterious;

    Hatchery* _eggs = nullptr;
    GachaRate _rarity;
};

// Whether eggs are seen before their pets.
class HatchToggle : public Component {
    COMPONENT(HatchToggle, Component)
public:
    void Init(Hatchery& eggs);

private:
    void UpdateFrame();
    Ref<SceneObject> _frameActive, _frameDisable; // one of them is seen
    Hatchery* _eggs = nullptr;
};

class HatchPopup : public MarketPopup {
    COMPONENT(HatchPopup, MarketPopup)
public:
    void Init(const Ref<EggMachine>& machine);
    void SetEgg(const std::string& model, const Sprite& picture);
    void ButtonHatch_OnClick();
    void ButtonAuto_OnClick();
    void ButtonClose_OnClick();
    void LeadOn() { _newest = nullptr; } // to what he learns next: there is no time for a portrait

protected:
    virtual Hatchery& Eggs() const = 0;
    void onCreate() override; // classes that override these call them first
    void OnOpened() override;
    void OnClosed() override; // whoever has a new pet is portrayed with all that go along
    bool HasHatched() const { return bool(_newest); }

private:
    void Refresh(); // what he can pay, and what he needs
    void StandBack(bool isHatching);
    bool IsReady(Gacha_Mode mode); // or a word why it isn't

    Ref<PetKind> _newest;
    Ref<SceneObject> _root; // all of it that is seen; gone while an egg hatches
    Ref<Backdrop> _beside;  // a tap there closes it
    Ref<SceneObject> _list;
    Ref<Template> _item; // carries a HatchRow
    Ref<Image> _imgCost, _imgEgg;
    Ref<LivingEgg> _egg;
    Ref<Text> _txtCost;
    Ref<Button> _btnHatch, _btnAuto;
    Ref<HatchToggle> _toggleFast;
    Ref<SavedUp> _saved;                  // on the button, while he can't
    Ref<HandHint> _handHatch, _handClose; // for newcomers: one while he can hatch, the other while he can't
    // What pops up when the window is open, one after the other; seconds.
    std::vector<Ref<SceneObject>> _btns;
    std::vector<Ref<SceneObject>> _comforts; // of these, what nobody needs for his first egg
    float _scaleDuration = 0.3f, _scaleDelay = 0.15f;
    Ease _scaleEase = Ease::OutBack;
    AdsPlacement _autoPlace = AdsPlacement::DigMode_UI_Popup_PetGacha_ButtonAutoRoll;
};
