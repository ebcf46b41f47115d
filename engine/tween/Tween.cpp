/*
 * Keeps the list of tweens, passes time on to them, and turns what is called on a handle into
 * changes of the TweenState behind it. sequence() puts a new state on the list; the hooks of the
 * frame then update the states of their own kind, and once a frame, after the Normal ones, the
 * ended ones are taken off. The list holds a reference of its own, so a tween runs on without a
 * handle. Building goes through plan(), which gives a throwaway state when the tween has ended,
 * and control calls then simply return.
 */
#include "engine/tween/Tween.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/tween/TweenState.h"

// The list is never destroyed, so code that runs while the program exits still finds it.
static std::vector<std::shared_ptr<TweenState>>& all() {
    static auto& list = *new std::vector<std::shared_ptr<TweenState>>;
    return list;
}
static void updateAll(TweenUpdate kind, float seconds, float unscaledSeconds) {
    auto& list = all();
    // A callback may begin tweens, which makes the list grow while it is walked: hence an index,
    // and the count from before. The new ones first move with the next update of their kind.
    for (size_t i = 0, count = list.size(); i < count; i++) {
        if (list[i]->kind != kind) continue;
        // A copy, because a reference into the list would dangle once the list grows.
        auto state = list[i];
        try {
            state->update(state->unscaled ? unscaledSeconds : seconds);
        } catch (const std::exception& e) {
            // TweenState::run() catches what callbacks throw, so this is for a step's own
            // functions. Only this tween ends; the rest still move.
            logError(std::string("a tween failed and ends: ") + e.what());
            state->dead = true;
        }
    }
}
static void removeEnded() {
    std::vector<std::shared_ptr<TweenState>> ended; // what they hold may begin new ones
    std::erase_if(all(), [&](auto& state) {
        // Those of each frame notice by themselves; the others may not go on for long.
        if (state->kind != TweenUpdate::Normal && state->orphan()) state->dead = true;
        // Neither way out runs onKill: that is left to TweenState::kill().
        if (!state->dead && !state->forgotten()) return false;
        ended.push_back(std::move(state));
        return true;
    });
    for (auto& state : ended)
        if (state->dead) state->letGo();
}
static const Frame::Part eachFrame(Phase::Tween, [] {
    updateAll(TweenUpdate::Normal, gameClock.deltaTime, gameClock.unscaledDeltaTime);
    removeEnded();
});
static const Frame::Part eachEnd(Phase::FrameEnd, [] {
    updateAll(TweenUpdate::Late, gameClock.deltaTime, gameClock.unscaledDeltaTime);
});
static const Frame::Part eachStep(Phase::Step, [] {
    // Real time for one step: at a time scale of 0.5, a step of 0.02 game seconds takes 0.04
    // unscaled ones.
    updateAll(TweenUpdate::Fixed, gameClock.stepTime, gameClock.stepTime / gameClock.timeScale);
});
void Tween::advance(float seconds, float unscaledSeconds) { updateAll(TweenUpdate::Manual, seconds, unscaledSeconds); }

Tween sequence() {
    Tween t;
    t.state = std::make_shared<TweenState>();
    all().push_back(t.state);
    return t;
}
Tween tween(TweenStep step) { return sequence().append(std::move(step)); }
Tween delayedCall(float seconds, std::function<void()> action, bool unscaled) {
    // The interval makes the loop `seconds` long and the call then stands at its end. With 0
    // seconds it runs in the next update.
    return sequence().interval(seconds).call(std::move(action)).unscaled(unscaled);
}

// What is built on a tween that has ended, or on none, goes nowhere.
TweenState& Tween::plan() {
    // Made anew at each use, so nothing written earlier is read back: append() on an ended tween
    // finds length 0.
    static TweenState nobody;
    return active() ? *state : nobody = TweenState();
}

Tween& Tween::append(TweenStep step) { return insert(float(plan().length), std::move(step)); }
// After append() of 0.15 s, a join() of 0.22 s also begins at 0; the length is then 0.22, where
// the next append() begins.
Tween& Tween::join(TweenStep step) { return insert(float(plan().last), std::move(step)); }
Tween& Tween::insert(float at, TweenStep step) {
    // Must come first: `state` may be empty, and atOnce would still change the target.
    if (!active()) return *this;
    if (step.atOnce) step.atOnce();
    TweenState::Item item;
    item.start = at + std::max(0.0f, step.wait);
    // Without a duration, length stays 0 and rounds 1, whatever the step asks for. Otherwise 0.5 s
    // in 3 rounds takes 1.5 s, and endless rounds make the length infinite, so that whatever is
    // appended later is never reached.
    if (step.duration > 0) {
        item.rounds = step.rounds < 0 ? INFINITY : step.rounds;
        item.length = step.duration * item.rounds;
    }
    item.step = std::move(step);
    state->place(std::move(item));
    return *this;
}
Tween& Tween::interval(float seconds) {
    TweenState& to = plan();
    // A join() after an interval begins together with the interval, an append() after it: with 1 s
    // placed and an interval of 0.5, at 1 and at 1.5.
    to.last = to.length;
    to.length += std::max(0.0f, seconds);
    return *this;
}
Tween& Tween::call(std::function<void()> action) { return callAt(float(plan().length), std::move(action)); }
Tween& Tween::callAt(float at, std::function<void()> action) {
    TweenState::Item item;
    item.start = at;
    item.action = std::move(action);
    plan().place(std::move(item));
    return *this;
}

// Counted only while playing forwards, and at the tween's speed: a delay of 1 at speed 2 lasts
// half a second.
Tween& Tween::delay(float seconds) { return plan().delay = seconds, *this; }
Tween& Tween::loops(int count, LoopKind kind) {
    TweenState& to = plan();
    to.loops = count < 0 ? -1 : std::max(1, count);
    to.loopKind = kind;
    return *this;
}
Tween& Tween::unscaled(bool on) { return plan().unscaled = on, *this; }
Tween& Tween::update(TweenUpdate kind) { return plan().kind = kind, *this; }
Tween& Tween::keep(bool on) { return plan().keep = on, *this; }
// At 0 the tween stands still but still counts as playing.
Tween& Tween::speed(float factor) { return plan().speed = std::max(0.0f, factor), *this; }
Tween& Tween::endWith(Ref<Object> owner, bool whenDeactivated) {
    if (!active()) return *this;
    // The old owner must be left before it is replaced, or its list would keep a pointer to this
    // state: the destructor leaves only the present one.
    state->unfollow(state->owner);
    state->follow(state->owner = owner);
    state->endWhenDeactivated = whenDeactivated;
    return *this;
}
Tween& Tween::onStart(std::function<void()> f) { return plan().onStart = std::move(f), *this; }
Tween& Tween::onStep(std::function<void()> f) { return plan().onStep = std::move(f), *this; }
Tween& Tween::onLoop(std::function<void()> f) { return plan().onLoop = std::move(f), *this; }
Tween& Tween::onComplete(std::function<void()> f) { return plan().onComplete = std::move(f), *this; }
Tween& Tween::onKill(std::function<void()> f) { return plan().onKill = std::move(f), *this; }
Tween& Tween::onRewound(std::function<void()> f) { return plan().onRewound = std::move(f), *this; }

void Tween::play() {
    if (active()) state->paused = false;
}
void Tween::forwards() {
    if (!active()) return;
    state->back = false;
    state->paused = false;
    // At the very end it counts as complete already; otherwise the next update would finish it,
    // and call onComplete, once more.
    state->complete = !state->endless() && state->now == state->end();
}
void Tween::backwards() {
    if (!active()) return;
    state->back = true;
    state->paused = state->complete = false;
}
void Tween::pause() {
    if (active()) state->paused = true;
}
void Tween::rewind() {
    if (!active()) return;
    // Steps that have begun keep the start values they remembered, and onStart won't run a second
    // time.
    state->moveTo({}, false);
    state->waited = 0;
    state->back = state->complete = false;
    state->paused = true;
}
void Tween::restart() {
    rewind();
    play();
}
void Tween::complete() {
    if (!active() || state->complete || state->endless()) return;
    // A callback may drop or reassign this very handle, so the state is held here. finish() is
    // left out when a callback has stopped the tween or sent it elsewhere.
    auto keepAlive = state;
    if (keepAlive->moveTo(keepAlive->end(), false)) keepAlive->finish();
}
void Tween::goTo(float time, bool andPlay) {
    if (!active()) return;
    auto keepAlive = state;
    // The delay counts as over. The flags are set before the move, so that a callback on the way
    // can still change them.
    keepAlive->waited = keepAlive->delay;
    keepAlive->complete = false;
    keepAlive->paused = !andPlay;
    // Time counts through all loops: with a length of 2 and 3 loops, 5 is time 1 in loop 2, the
    // third.
    keepAlive->moveTo(keepAlive->placeAt(0, time), false);
}
void Tween::kill(bool completeFirst) {
    if (!active()) return;
    auto keepAlive = state;
    // This may already kill a tween that isn't kept; the second kill then does nothing, so onKill
    // runs once.
    if (completeFirst) complete();
    keepAlive->kill();
}

bool Tween::active() const { return state && !state->dead; }
bool Tween::playing() const { return active() && !state->paused && !state->complete; }
float Tween::position() const {
    if (!state) return 0;
    const TweenState::Place& now = state->now;
    // Loop 0 is left out of the product because an endless step makes span() infinite, and 0 times
    // infinity is no number.
    return float(now.loop ? now.loop * state->span() + now.time : now.time);
}
float Tween::length() const { return state ? float(state->length) : 0; }

std::vector<Tween> Tween::of(Ref<Object> target) {
    std::vector<Tween> found;
    for (TweenState* state : TweenState::of(target)) {
        // A state is listed once for each step on the target and once more as its owner, and dead
        // ones stay listed until they are destroyed.
        if (state->dead || std::ranges::count(found, state, [](const Tween& t) { return t.state.get(); })) continue;
        found.emplace_back().state = state->shared_from_this();
    }
    return found;
}
void Tween::killAll(Ref<Object> target, bool completeFirst) {
    for (Tween& t : of(target)) t.kill(completeFirst);
}
size_t Tween::count() {
    return size_t(std::ranges::count_if(all(), [](auto& state) { return !state->dead; }));
}
