// A figure that leans ahead as it starts to run, and back as it stops. It watches how its parent gets about;
// whoever wants to turn the figure turns that, or lets it look aside for a while. On steep ground it may lean, too.
#pragma once
#include "engine/scene/Component.h"

class CapsuleMover;

class Leaning : public Component {
    COMPONENT(Leaning, Component)
public:
    float aside = 0; // degrees, from where its parent looks

private:
    void onCreate() override;
    void onEnable() override;
    void onAfterFrame() override;
    void StandOnSlope(float dt);

    float _slopes = 0; // part of their steepness that it leans by

    vec3 place{0}, velocity{0}; // of the parent, over the ground
    float lean = 0;             // degrees ahead
    Ref<CapsuleMover> feet;
    vec3 home{0}, slope = axisUp; // its place; the way that its ground faces
};
