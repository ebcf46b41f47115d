// The course of one tween: its steps and calls in order of time, and where in them it is.
#pragma once
#include "engine/tween/Tween.h"

struct TweenState : std::enable_shared_from_this<TweenState> {
    struct Item {
        double start = 0, length = 0;
        double rounds = 1;
        TweenStep step;
        std::function<void()> action; // instead of a step
        std::function<void(float)> show;

        double end() const { return start + length; }
        bool lostTarget() const { return step.target.handle().slot && !step.target; }
        bool yetToBegin() const { return !show && step.begin && !lostTarget(); }
        // `added` whole ways come on top, when each loop of the tween builds on the last.
        void showAt(double position, int added);
    };
    // Where one loop ends and the next begins is the end of the first.
    struct Place {
        int loop = 0;
        double time = 0; // in this loop
        bool operator==(const Place&) const = default;
    };

    std::vector<Item> items; // in order of start
    double last = 0;         // where the item placed last begins
    double length = 0;       // of one loop; infinite with an endless step
    Place now;
    double delay = 0, waited = 0;
    double speed = 1;
    int loops = 1;
    LoopKind loopKind = LoopKind::Restart;
    TweenUpdate kind = TweenUpdate::Normal;
    bool unscaled = false, keep = false, paused = false, back = false, begun = false, dead = false, complete = false;
    Ref<Object> owner;
    bool endWhenDeactivated = false;
    std::function<void()> onStart, onStep, onLoop, onComplete, onKill, onRewound;

    ~TweenState();
    // Those that move or belong to an object.
    static const std::vector<TweenState*>& of(const Ref<Object>& object);
    void follow(const Ref<Object>& object);
    void unfollow(const Ref<Object>& object);
    void place(Item item);

    double span() const;
    bool endless() const { return loops < 0 || length == INFINITY; }
    Place end() const { return {loops - 1, span()}; }
    Place placeAt(int loop, double time) const;

    void update(double seconds);
    // False when a callback on the way has stopped the tween or sent it elsewhere.
    bool moveTo(Place goal, bool tellLoops);
    void finish();
    void kill();
    bool orphan() const;    // nothing is left to move
    bool forgotten() const; // stands still, and nobody is left who could play it again
    void letGo();           // what callbacks hold may hold this tween

private:
    bool turned() const { return loopKind == LoopKind::BackAndForth && now.loop % 2; }
    void show(double from, double to);
    bool pass(double to);
    bool run(const std::function<void()>& callback);
    bool ownerSleeps() const;
};
