/*
 * Keeps the state, the two pictures and the slider of a switch together. Both ways of setting it
 * go through SetState, and then bring the slider to 0 or 1, at once or by a tween.
 */
#include "game/bubblegum/settings/ToggleSwitch.h"

#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin::Setting {

DESCRIBE(ToggleSwitch) {
    FIELDS(animationDuration, slideEase, seenOn, seenOff, onValueChanged)
    OPERATIONS(Toggle, SetStateAndStartAnimation, SetStateWithoutAnimation, ToggleByGroupManager)
}

void ToggleSwitch::SetState(bool state) {
    // A slide still running would drag the knob on towards the old state.
    _slide.kill();
    if (seenOn) seenOn->setActive(state);
    if (seenOff) seenOff->setActive(!state);
    // The new state is stored before listeners hear of it, so IsOn is right for them. Setting the
    // same state again tells nobody.
    if (std::exchange(_isOn, state) != state) onValueChanged(state);
}

void ToggleSwitch::SetStateAndStartAnimation(bool state) {
    SetState(state);
    Ref<Slider> slider = get<Slider>();
    auto show = [this, slider](float value) {
        slider->setValue(value);
        TransitionEffect();
    };
    // Starts where the knob is now, so a tap in the middle of a slide turns it round without a
    // jump.
    _slide = tween(numberTo(slider, slider->value(), state ? 1 : 0, animationDuration, show).ease(slideEase));
}

void ToggleSwitch::SetStateWithoutAnimation(bool state) {
    SetState(state);
    get<Slider>()->setValue(state ? 1 : 0);
}

} // namespace Game::Pelodrin::Setting
