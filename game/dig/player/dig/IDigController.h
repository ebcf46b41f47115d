// Whoever opens the ground, with a pickaxe or with bombs. Gate, rewards, body and sounds know no more than this.
#pragma once
#include "engine/base/Event.h"

enum class TerrainBrush : int;

namespace DiggerMode::Character::Movement {

class IDigController {
public:
    virtual ~IDigController() = default;
    virtual void ExecuteDigSequence() = 0;      // one stroke or throw; when it may begin is the gate's business
    virtual void TriggerDigAnimationOnly() = 0; // a stroke that opens nothing
    virtual bool IsDigging() const = 0;
    virtual bool CanDig() const = 0;
    virtual bool IsOnDiggableLayer() const = 0;
    virtual bool IsValidDigPosition(vec3 position) const = 0; // within its range
    // Opens the ground at once, whatever else happens. The hole is round, from whatever direction it comes.
    virtual void PerformDig(vec3 position, vec3 direction) = 0;

    virtual bool BelongsInField() const { return true; }           // nobody should try it elsewhere
    virtual std::optional<vec3> ComingBlast() const { return {}; } // where something thrown lies that will open it

    virtual float DigPower() const = 0;   // metres round the middle of its holes ...
    float HoleRadius() const;             // ... and so many in this world
    static constexpr float plainBomb = 3; // the power of the first bomb: what is seen of others grows with theirs
    virtual float DigRange() const = 0;   // metres
    virtual TerrainBrush CurrentBrush() const = 0;
    virtual void SetDigParameters(TerrainBrush brush, float size, float opacity) = 0;

    // Only tell the body and whoever else listens; no stroke does.
    virtual void StartDigging() { OnDigStart(); }
    virtual void StopDigging() { OnDigEnd(); }
    Event<> OnDigStart, OnDigEnd;

    Event<> OnDigAnimationStart, OnDigSoundPlay;
    Event<> OnActualDigPerformed; // not when there was nothing to do; a rest follows
    Event<> OnGroundBroken;       // what a pickaxe loosened tumbles
    Event<> OnDigSequenceComplete;
    Event<vec3> OnDigPerformed; // the ground is open; with its place
};

} // namespace DiggerMode::Character::Movement
