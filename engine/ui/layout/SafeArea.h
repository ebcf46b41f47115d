// Keeps its content away from the parts of the screen that a camera or round corners take; windows don't need it.
#pragma once
#include "engine/ui/Element.h"

class SafeArea : public Influence {
    COMPONENT(SafeArea, Influence)
    void onCreate() override { arrange(); }
    void arrange() override;
};
