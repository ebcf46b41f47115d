// How a character pulls itself up onto a ledge that it reaches in a jump. The ledge may move on meanwhile.
#pragma once
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"

class CharacterKC;

struct CharacterKCClimbUp {
    RECORD(CharacterKCClimbUp)

    LayerMask DetectLayer;              // what counts as a ledge
    float RayOffset = 0.5f;             // metres ahead in which one is seen ...
    float RayOffsetBackExtra = 0.5f;    // ... from so far behind the character's back
    float DetectionArea = 0.6f;         // where hands can hold on, as a share of the character's height ...
    float ClimbableDstGrace = 0.3f;     // ... and how many metres off that
    float ClimbUpStandOffset = 0.2f;    // metres beyond the edge where it stands in the end
    float DelayCompleteDuration = 0.1f; // seconds from then on until it can walk

    void Init(CharacterKC& controller);
    vec3 DetectClimbPoint() const; // where its hands can hold on
    bool DetectClimbUp();
    void ClimbUp(); // onto the ledge that was just detected
    void End() { _sequence.kill(); }

private:
    Ref<CharacterKC> _controller;
    CastHit _hit;
    Tween _sequence;
};
