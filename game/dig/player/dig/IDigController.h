// Whoever opens the ground, with a pickaxe or with bombs. Gate, rewards, body and sounds know no more than this.
#pragma once
#include "engine/base/Event.h"

namespace DiggerMode::Character::Movement {

class IDigController {
public:
    virtual ~IDigController() = default;
    virtual void ExecuteDigSequence() = 0; // one stroke or throw; when it may begin is the gate's business
    virtual bool IsDigging() const = 0;
    virtual bool CanDig() const = 0;
    virtual float DigPower() const = 0;
    virtual void PerformDig(vec3 position) = 0; // opens the ground at once, whatever else happens

    Event<> OnDigAnimationStart, OnDigSoundPlay;
    Event<> OnActualDigPerformed; // not when there was nothing to do; a rest follows
    Event<> OnGroundBroken;       // what a pickaxe loosened tumbles
    Event<> OnDigSequenceComplete;
    Event<vec3> OnDigPerformed; // the ground is open; with its place
};

} // namespace DiggerMode::Character::Movement
