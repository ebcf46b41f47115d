#include "engine/tween/Tween.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/task/Task.h"

namespace {
// What has no length still takes this long, so that its end is another place than its start.
constexpr double instant = 0x1p-30; // seconds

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
    void showAt(double position, int added) {
        if (!show || lostTarget()) return;
        // Position 0 is before everything, also before steps without length.
        double way = position > 0 && position >= end() ? rounds
                     : length > 0                      ? std::max(0.0, (position - start) / step.duration)
                                                       : 0;
        double round = std::min(std::floor(way), rounds - 1);
        float part = float(way - round);
        if (step.loopKind == LoopKind::BackAndForth && std::fmod(round, 2) == 1) part = 1 - part;
        float eased = part <= 0 ? 0 : part >= 1 ? 1 : step.curve ? step.curve->at(part) : ease(step.easing, part);
        show(eased + float(added + (step.loopKind == LoopKind::Incremental ? round : 0)));
    }
};

// The tweens that move or belong to an object, by its handle.
using Followers = std::unordered_map<uint64_t, std::vector<TweenState*>>;
Followers& followers() {
    static auto& all = *new Followers;
    return all;
}
uint64_t keyOf(const Ref<Object>& object) { return uint64_t(object.handle().generation) << 32 | object.handle().slot; }
} // namespace

struct TweenState : std::enable_shared_from_this<TweenState> {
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

    ~TweenState() {
        for (const Item& item : items) unfollow(item.step.target);
        unfollow(owner);
    }
    void follow(const Ref<Object>& object) {
        if (object.handle().slot) followers()[keyOf(object)].push_back(this);
    }
    void unfollow(const Ref<Object>& object) {
        auto found = followers().find(keyOf(object));
        if (found == followers().end()) return;
        found->second.erase(std::ranges::find(found->second, this));
        if (found->second.empty()) followers().erase(found);
    }

    void place(Item item) {
        follow(item.step.target);
        last = item.start;
        length = std::max(length, item.end());
        auto after = std::ranges::upper_bound(items, item.start, {}, &Item::start);
        items.insert(after, std::move(item));
    }

    double span() const { return std::max(length, instant); }
    bool endless() const { return loops < 0 || length == INFINITY; }
    Place end() const { return {loops - 1, span()}; }
    Place placeAt(int loop, double time) const {
        if (time > 0 && time <= span()) return {loop, time};
        double passed = std::ceil(time / span()) - 1, latest = loops < 0 ? 1e9 : loops - 1;
        if (loop + passed < 0) return {};
        if (loop + passed > latest) return {int(latest), span()};
        return {int(loop + passed), std::clamp(time - passed * span(), 0.0, span())};
    }
    bool turned() const { return loopKind == LoopKind::BackAndForth && now.loop % 2; }

    // Everything at another time of the present loop.
    void show(double from, double to) {
        const int added = loopKind == LoopKind::Incremental ? now.loop : 0;
        if (turned()) from = span() - from, to = span() - to;
        if (to >= from) {
            for (size_t i = 0; i < items.size() && !dead; i++)
                if (items[i].end() >= from && items[i].start <= to) items[i].showAt(to, added);
        } else {
            for (size_t i = items.size(); i-- > 0 && !dead;)
                if (items[i].start <= from && items[i].end() >= to) items[i].showAt(to, added);
        }
    }

    // Goes on within the present loop. On the way forward it halts wherever a step begins or a call stands: each finds
    // everything as it is at that very moment, so that a long frame gives what many short ones would. False when a call
    // has stopped the tween or sent it elsewhere.
    bool pass(double to) {
        const double from = now.time;
        bool free = true;
        for (size_t i = 0; from < to && !turned() && i < items.size() && items[i].start <= to; i++) {
            const bool isCall = bool(items[i].action);
            if (isCall ? from > 0 && items[i].start <= from : !items[i].yetToBegin()) continue;
            const Place moment{now.loop, std::max(items[i].start, instant)};
            for (size_t before = 0; before < i; before++)
                if (items[before].end() >= from)
                    items[before].showAt(moment.time, loopKind == LoopKind::Incremental ? now.loop : 0);
            if (!isCall) {
                items[i].show = items[i].step.begin();
                continue;
            }
            now = moment;
            if (run(items[i].action)) continue;
            if (dead || now != moment) return false;
            to = moment.time; // stopped right here, where more calls may stand
            free = false;
        }
        show(from, to);
        now.time = to;
        return free && !dead;
    }

    // False when a callback on the way has stopped the tween or sent it elsewhere.
    bool moveTo(Place goal, bool tellLoops) {
        const int way = goal.loop < now.loop ? -1 : 1;
        if (std::abs(goal.loop - now.loop) > 1000) now.loop = goal.loop - way; // the clock made a jump
        while (now.loop < goal.loop) {
            if (!pass(span())) return false;
            if (loopKind == LoopKind::Restart) show(span(), 0);
            now = {now.loop + 1, 0};
            if (tellLoops && !run(onLoop)) return false;
        }
        while (now.loop > goal.loop) {
            pass(0);
            now = {now.loop - 1, span()};
            if (loopKind == LoopKind::Restart) show(0, span());
        }
        return pass(goal.time);
    }

    // False when the callback has stopped the tween or sent it elsewhere.
    bool run(const std::function<void()>& callback) {
        if (!callback) return true;
        auto keepAlive = shared_from_this();
        auto copy = callback; // it may replace itself
        auto course = [this] { return std::tuple(now, waited, paused, back, complete, dead); };
        const auto before = course();
        try {
            copy();
        } catch (const std::exception& e) {
            logError(std::string("a tween's callback failed: ") + e.what());
        } catch (Cancelled) {
        }
        return course() == before;
    }

    bool ownerSleeps() const {
        if (!endWhenDeactivated) return false;
        auto* part = dynamic_cast<Component*>(owner.get());
        auto* object = part ? &part->object() : dynamic_cast<SceneObject*>(owner.get());
        return object && !object->active();
    }
    bool orphan() const {
        if (owner.handle().slot && !owner) return true;
        // It lives as long as one of its steps has something to move.
        bool moves = std::ranges::any_of(items, [](const Item& i) { return i.step.begin && !i.lostTarget(); });
        return !moves && std::ranges::any_of(items, &Item::lostTarget);
    }
    // What callbacks hold may hold this tween.
    void letGo() {
        for (Item& item : items) item.action = {}, item.show = {}, item.step.begin = {};
        onStart = onStep = onLoop = onComplete = onKill = onRewound = {};
    }
    // Stands still, and nobody is left who could play it again.
    bool forgotten() const {
        return (paused || complete) && weak_from_this().use_count() == 1 && !owner &&
               std::ranges::none_of(items, [](const Item& i) { return bool(i.step.target); });
    }

    void update(double seconds) {
        const bool stands = paused || complete;
        dead = dead || orphan() || (!stands && ownerSleeps());
        if (dead || stands) return;
        seconds *= speed;
        if (!back && waited < delay) {
            waited += seconds;
            if (waited < delay) return;
            seconds = waited - delay;
        }
        if (!std::exchange(begun, true) && !run(onStart)) return;
        if (length <= 0) seconds = span() * std::max(1, loops); // even while time stands still
        bool arrived = moveTo(placeAt(now.loop, now.time + (back ? -seconds : seconds)), true);
        if (dead || !run(onStep) || !arrived) return;
        if (back && now == Place()) {
            paused = true;
            back = false;
            run(onRewound);
        } else if (!back && !endless() && now == end())
            finish();
    }

    void finish() {
        complete = true;
        run(onLoop);
        if (complete && !dead) run(onComplete);
        if (complete && !keep) kill();
    }
    void kill() {
        if (std::exchange(dead, true)) return;
        run(onKill);
    }
};

static std::vector<std::shared_ptr<TweenState>>& all() {
    static auto& list = *new std::vector<std::shared_ptr<TweenState>>;
    return list;
}
static void updateAll(TweenUpdate kind, float seconds, float unscaledSeconds) {
    auto& list = all();
    for (size_t i = 0, count = list.size(); i < count; i++) {
        if (list[i]->kind != kind) continue;
        auto state = list[i];
        try {
            state->update(state->unscaled ? unscaledSeconds : seconds);
        } catch (const std::exception& e) {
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
    return sequence().interval(seconds).call(std::move(action)).unscaled(unscaled);
}

// What is built on a tween that has ended, or on none, goes nowhere.
TweenState& Tween::plan() {
    static TweenState nobody;
    return active() ? *state : nobody = TweenState();
}

Tween& Tween::append(TweenStep step) { return insert(float(plan().length), std::move(step)); }
Tween& Tween::join(TweenStep step) { return insert(float(plan().last), std::move(step)); }
Tween& Tween::insert(float at, TweenStep step) {
    if (!active()) return *this;
    if (step.atOnce) step.atOnce();
    Item item;
    item.start = at + std::max(0.0f, step.wait);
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
    to.last = to.length;
    to.length += std::max(0.0f, seconds);
    return *this;
}
Tween& Tween::call(std::function<void()> action) { return callAt(float(plan().length), std::move(action)); }
Tween& Tween::callAt(float at, std::function<void()> action) {
    Item item;
    item.start = at;
    item.action = std::move(action);
    plan().place(std::move(item));
    return *this;
}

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
Tween& Tween::speed(float factor) { return plan().speed = std::max(0.0f, factor), *this; }
Tween& Tween::endWith(Ref<Object> owner, bool whenDeactivated) {
    if (!active()) return *this;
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
    auto keepAlive = state;
    if (keepAlive->moveTo(keepAlive->end(), false)) keepAlive->finish();
}
void Tween::goTo(float time, bool andPlay) {
    if (!active()) return;
    auto keepAlive = state;
    keepAlive->waited = keepAlive->delay;
    keepAlive->complete = false;
    keepAlive->paused = !andPlay;
    keepAlive->moveTo(keepAlive->placeAt(0, time), false);
}
void Tween::kill(bool completeFirst) {
    if (!active()) return;
    auto keepAlive = state;
    if (completeFirst) complete();
    keepAlive->kill();
}

bool Tween::active() const { return state && !state->dead; }
bool Tween::playing() const { return active() && !state->paused && !state->complete; }
float Tween::position() const {
    if (!state) return 0;
    const TweenState::Place& now = state->now;
    return float(now.loop ? now.loop * state->span() + now.time : now.time);
}
float Tween::length() const { return state ? float(state->length) : 0; }

std::vector<Tween> Tween::of(Ref<Object> target) {
    std::vector<Tween> found;
    auto known = followers().find(keyOf(target));
    if (known == followers().end()) return found;
    for (TweenState* state : known->second) {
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
