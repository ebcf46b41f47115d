// Shows what was won, alone before the player, while the interface stands back. The minigame's own event asks for it:
//
//   class DigMode_Pickaxe_Show : public Presentation {
//       COMPONENT(DigMode_Pickaxe_Show, Presentation)
//       void onCreate() override { StaticBus<EventShowPickaxe>::Subscribe(this, &DigMode_Pickaxe_Show::OnShow); }
//       void OnShow(EventShowPickaxe& event) { Show(event.Config->Shown()); }
//   };
//
// Its template extends market/presentation.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"
#include "game/market/goods/Showpiece.h"

class CanvasGroup;
class Text;

class Presentation : public Component {
    COMPONENT(Presentation, Component)
public:
    // In place of one that is still being shown.
    void Show(const Showpiece& thing);
    bool IsOn() const { return _model.valid(); }
    SceneEvent onShowAnimationStart;    // it appears
    SceneEvent onShowAnimationComplete; // the interface is back

    // Given, and not called by the game yet
    void ForceStopAnimation(); // the interface is back at once

protected:
    virtual void Placed(const Ref<SceneObject>& model) {} // it is there, as small as nothing, and begins to grow
    virtual TweenStep Leave(const Ref<SceneObject>& model) const;

    float _revealDelay = 2; // seconds that it stays

private:
    void Play();
    void Clear();
    void End();
    void SetInterface(float alpha);
    void FadeInterface(float alpha);

    std::vector<Ref<CanvasGroup>> _mainCanvas; // the interface
    Ref<SceneObject> _showUI;                  // all that is there only meanwhile
    Ref<SceneObject> _vfx;                     // a glow behind the model
    Ref<Text> _txtName;
    Ref<SceneObject> _displayPosition; // holds the model, and gives it its layer
    float _modelScale = 0.8f;

    AssetLoad _model;
    Tween _sequence, _fade;
    float _alpha = 1; // of the interface
};
