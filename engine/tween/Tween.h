// Values that glide: one step, or many in a row and side by side.
//
//   tween(scaleTo(panel, 1, 0.3f).ease(Ease::OutBack));
//   Tween open = sequence().append(fadeTo(dim, 0.62f, 0.15f)).join(scaleTo(body, 1, 0.22f)).keep();
//   open.onRewound([=] { World::destroy(popup); });
//   ...
//   open.backwards();
//
// A tween starts with its next update unless it is paused. Its position alone decides what it shows, so that playing
// backwards ends exactly where it began. Two steps on the same value must not overlap in time.
#pragma once
#include <functional>

#include "engine/base/Curve.h"
#include "engine/base/Ease.h"
#include "engine/scene/SceneObject.h"

struct TweenState;

enum class LoopKind { Restart, BackAndForth, Incremental };
// What moves a tween on: each frame, before or after the last hooks; each physics step; or Tween::advance alone.
enum class TweenUpdate { Normal, Late, Fixed, Manual };

// One value on its way. The functions in TweenSteps.h and ui/ make them.
struct TweenStep {
    float duration = 0;
    Ref<Object> target;
    // Called once when the step begins: remembers where the value is, and gives what shows it at a part of the way.
    std::function<std::function<void(float)>()> begin;
    std::function<void()> atOnce; // for steps that start from a given value

    Ease easing = Ease::OutQuad;
    std::shared_ptr<Curve> curve;
    float wait = 0;
    int rounds = 1; // -1: endless, and so is its tween
    LoopKind loopKind = LoopKind::Restart;

    TweenStep ease(Ease e) && { return easing = e, std::move(*this); }
    TweenStep ease(Curve c) && { return curve = std::make_shared<Curve>(std::move(c)), std::move(*this); }
    TweenStep delay(float seconds) && { return wait = seconds, std::move(*this); }
    TweenStep loops(int count, LoopKind kind = LoopKind::Restart) && {
        return rounds = count < 0 ? -1 : std::max(1, count), loopKind = kind, std::move(*this);
    }
};

// A handle: copies are the same tween. An empty one ignores everything, and so does one that has ended.
// A callback may do anything to its own tween, which goes on from there.
class Tween {
public:
    // ---- building ----
    Tween& append(TweenStep step); // after everything placed so far
    Tween& join(TweenStep step);   // begins when the one placed before it begins, its delay included
    Tween& insert(float at, TweenStep step);
    Tween& interval(float seconds);
    Tween& call(std::function<void()> action); // after everything placed so far; only when playing forwards
    Tween& callAt(float at, std::function<void()> action);

    Tween& delay(float seconds);
    Tween& loops(int count, LoopKind kind = LoopKind::Restart); // -1: endless
    Tween& unscaled(bool unscaled = true);
    Tween& update(TweenUpdate update);
    Tween& keep(bool keep = true); // stays after its end, to be played again or back
    Tween& speed(float factor);
    Tween& endWith(Ref<Object> owner, bool whenDeactivated = false);

    Tween& onStart(std::function<void()> f);
    Tween& onStep(std::function<void()> f);
    Tween& onLoop(std::function<void()> f);
    Tween& onComplete(std::function<void()> f);
    Tween& onKill(std::function<void()> f);
    Tween& onRewound(std::function<void()> f); // only when playing backwards reaches the start

    // ---- control ----
    void play();
    void forwards();
    void backwards();
    void pause();
    void restart(); // with its delay
    void rewind();  // to the start, paused
    void complete();
    void goTo(float time, bool andPlay = false);
    void kill(bool completeFirst = false);

    bool active() const;  // hasn't ended
    bool playing() const; // and isn't paused or complete
    float position() const;
    float length() const; // of one loop

    static std::vector<Tween> of(Ref<Object> target);
    static void killAll(Ref<Object> target, bool completeFirst = false);
    static void advance(float seconds, float unscaledSeconds); // all that nothing else moves
    static size_t count();

private:
    friend Tween sequence();
    TweenState& plan();
    std::shared_ptr<TweenState> state;
};

Tween sequence();
Tween tween(TweenStep step);
Tween delayedCall(float seconds, std::function<void()> action, bool unscaled = false);
