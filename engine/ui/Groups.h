// Elements that hold for everything below them.
#pragma once
#include "engine/ui/Element.h"

class CanvasGroup : public Influence {
    COMPONENT(CanvasGroup, Influence)
public:
    float alpha() const { return _alpha; }
    void setAlpha(float alpha) { _alpha = clamp01(alpha); }
    bool interactable() const { return _interactable; }
    void setInteractable(bool interactable) { _interactable = interactable; }
    bool blocksTouches() const { return _blocksTouches; }
    void setBlocksTouches(bool blocks) { _blocksTouches = blocks; }

private:
    void apply(Spot& spot, std::vector<ClipShape>& clips) override;

    float _alpha = 1;
    bool _interactable = true;  // whether its buttons can be pressed
    bool _blocksTouches = true; // false lets touches through to what lies behind
};

// Shows and feels only what lies in its own rounded box.
class ClipArea : public Influence {
    COMPONENT(ClipArea, Influence)
    void apply(Spot& spot, std::vector<ClipShape>& clips) override;
    vec4 _corners{0};
};
