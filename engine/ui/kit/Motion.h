// Small movements that elements make by themselves. They come on top of the object's own place, turn and size, so that
// tweens and layouts never get in their way, and run on while the game is paused.
#pragma once
#include "engine/ui/Element.h"

ENUM(MotionKind, Appear, Slide, Swing, Pulse, Shake, Turn, Push, Hop)

class Motion : public Influence {
    COMPONENT(Motion, Influence)
public:
    void restart();

private:
    void onEnable() override { restart(); }
    void apply(Spot& spot, std::vector<ClipShape>& clips) override;

    MotionKind _kind = MotionKind::Appear;
    float _delay = 0, _each = 0; // seconds, and so many more for each sibling before it
    // Appear: grows from nothing. Slide: comes from the side. Swing: hangs still after a few swings. Pulse: to another
    // size and back, for ever. Shake: for a second, again and again. Turn: round and round. Push: up, again and again;
    // Hop: and down.
    float _time = 0.3f;    // for one way or one turn; Shake: from one to the next
    float _amount = 1.05f; // Pulse: the other size; Slide, Push, Hop: units; Swing, Shake: degrees
    double since = 0;
};
