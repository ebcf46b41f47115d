// A part of the screen that fades away, with all below it, as long as something else is to be seen alone.
#pragma once
#include "engine/ui/Element.h"

class StandsAside : public Influence {
    COMPONENT(StandsAside, Influence)
protected:
    virtual bool IsAside() const = 0;

private:
    void onEnable() override { shown = IsAside() ? 0 : 1; } // what comes back into view doesn't fade in
    void onFrame() override;
    void apply(Spot& spot, std::vector<ClipShape>&) override { spot.alpha *= shown; }

    float shown = 1;
};
