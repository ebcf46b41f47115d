// A switch whose knob slides over. It stands on the slider that shows it.
#pragma once
#include "engine/base/Curve.h"
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Game::Pelodrin::Setting {

class ToggleSwitch : public Component, public PointerClickHandler {
    COMPONENT(ToggleSwitch, Component)
public:
    bool IsOn() const { return _isOn; }
    void Toggle() { _toggleGroup ? _toggleGroup() : SetStateAndStartAnimation(!_isOn); }
    void SetStateAndStartAnimation(bool state);
    void SetStateWithoutAnimation(bool state);
    SceneEventWith<bool> onValueChanged;
    Event<> TransitionEffect; // at every step of its way over

    // In a group, its manager decides what a tap does.
    template<class Manager> void SetupForManager(Ref<Manager> manager) {
        _toggleGroup = [this, manager] { manager->ToggleGroup(this); };
    }
    void ToggleByGroupManager(bool valueToSetTo) { SetStateAndStartAnimation(valueToSetTo); }

    // Given, and not called by the game yet
    void SetIsOn(bool on) { _isOn = on; } // only that: nothing is shown or told

private:
    void onDestroy() override { _slide.kill(); }
    void onPointerClick(const PointerEvent&) override { Toggle(); }
    void SetState(bool state);

    float animationDuration = 0.5f; // seconds
    Curve slideEase{{{0, 0}, {1, 1}}};
    Ref<SceneObject> seenOn, seenOff; // only then
    bool _isOn = false;
    std::function<void()> _toggleGroup; // none without a group
    Tween _slide;
};

} // namespace Game::Pelodrin::Setting
