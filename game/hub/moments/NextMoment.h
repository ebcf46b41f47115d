// A moment that still waits for the player: until he has come to rest, or has run on for so long that he won't.
#pragma once
#include "game/hub/moments/Moment.h"
#include "game/hub/moments/MomentKit.h"

class MomentFigure;
class Popup;

struct NextMoment {
    Ref<MomentKit> kit;
    MomentOptions options;
    Ref<Popup> window;        // that he was reading
    float stood = 0, ran = 0; // seconds

    bool IsDue(MomentFigure& figure, float dt); // to be asked in each frame
    bool RunsOn() const { return ran > kit->stands; }
    bool BeginsThere() const { return kit->eye.there <= 0; }
    bool GoesOn() const { return BeginsThere() || kit->eye.distance <= 0; } // from the one before it
};
