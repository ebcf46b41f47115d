// Nobody walks through the trees of the lawn on the same object, and each fades when it hides the player.
#pragma once
#include "engine/render/world/SeenThrough.h"
#include "engine/scene/Component.h"

class Lawn;
class Template;

class GroveTrunks : public Component {
    COMPONENT(GroveTrunks, Component)
    void onFirstFrame() override;

    Ref<Template> _trunk; // for each tree
};

// One of these trunks: the lawn draws its tree.
class GroveTree : public Component, public SeenThrough {
    COMPONENT(GroveTree, Component)
public:
    void StandFor(Ref<Lawn> lawn, size_t tree) { _lawn = lawn, _tree = tree; }
    float opacity() const override { return _opacity; }
    void setOpacity(float opacity) override;

private:
    Ref<Lawn> _lawn;
    size_t _tree = 0; // of the lawn's trees
    float _opacity = 1;
};
