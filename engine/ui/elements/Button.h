// Something to press.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/ui/Element.h"
#include "engine/ui/pointer/PointerEvent.h"

enum class ButtonState { Normal, Highlighted, Pressed, Selected, Disabled };

// Colours that a button's picture is multiplied with.
struct ButtonColors {
    RECORD(ButtonColors)
    Color normal, highlighted, pressed, selected, disabled;
    float multiplier = 1;
    float fadeTime = 0.1f;
};

class Button : public Influence,
               public PointerEnterHandler,
               public PointerExitHandler,
               public PointerDownHandler,
               public PointerUpHandler,
               public PointerClickHandler {
    COMPONENT(Button, Influence)
public:
    SceneEvent _onClick; // listeners run in the order of adding

    // A disabled button swallows its taps.
    bool interactable() const { return _interactable && enabled(); }
    void setInteractable(bool interactable);
    const std::optional<ButtonColors>& colors() const { return _colors; }
    void setColors(std::optional<ButtonColors> colors) { _colors = std::move(colors); }
    ButtonState state() const;
    void shakeHead(); // moves from side to side: what was asked for can't be

    static Event<Ref<Button>> anyClicked; // for what all buttons share, such as their sound

private:
    void onPointerEnter(const PointerEvent&) override { inside = true; }
    void onPointerExit(const PointerEvent&) override { inside = false; }
    void onPointerDown(const PointerEvent&) override { down = true; }
    void onPointerUp(const PointerEvent&) override { down = false; }
    void onPointerClick(const PointerEvent&) override;
    void onDisable() override { inside = down = false; }
    void apply(Spot& spot, std::vector<ClipShape>& clips) override;
    void fadeTo(ButtonState state); // the colour of its picture
    void press(Spot& spot, bool pressed);

    bool _interactable = true;
    bool _squeezes = true;               // gets smaller and sinks in under a finger
    std::optional<ButtonColors> _colors; // none: its looks don't change by colour
    Ref<Graphic> _target;                // what the colours go to; the first picture of its object when not given

    bool inside = false, down = false;
    bool groupsAllow = true;
    float squeeze = 0, squeezeFrom = 0; // 1 is fully pressed
    bool squeezed = false;
    double squeezeSince = -1, shakenSince = -1;
    Color tint;
};
