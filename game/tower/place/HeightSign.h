// A sign beside the ladder says how high the next hundred metres end. Whoever climbs past takes it along for a moment,
// and it grows; then it stands where the hundred after that end. Who is too fast for that leaves it where it is. On
// terraces there are others.
#pragma once
#include "engine/ui/elements/Text.h"

class HeightSign : public Component {
    COMPONENT(HeightSign, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void StandAt(int number);
    void Carry(vec3 hero);

    Ref<Text> _text;

    int stands = 0; // counted from the ground, like the next one
    int passed = 0; // the last one that he has passed
    vec3 beside{0}; // the ladder
    float size = 1;
    float swells = 0;            // part of its size that it gains meanwhile
    float carries = 0, held = 0; // seconds in which he has it, and those left
};
