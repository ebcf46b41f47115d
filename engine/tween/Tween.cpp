#include "engine/tween/Tween.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/task/Task.h"

namespace {
struct Item {
    double start = 0, length = 0;
    TweenStep step;
    std::function<void()> action; // instead of a step
    std::function<void(float)> show;

    double end() const { return start + length; }
    bool lostTarget() const { return step.target.handle().slot && !step.target; }
    void begin() {
        if (!show && step.begin && !lostTarget()) show = step.begin();
    }
    // `added` whole ways come on top, when each loop of the tween builds on the last.
    void showAt(double position, int added) {
        if (!show || lostTarget()) return;
        // Position 0 is before everything, also before steps without length.
        double way = length > 0 ? std::clamp((position - start) / length, 0.0, 1.0) * step.rounds
                     : position > 0 && position >= start ? step.rounds
                                                         : 0;
        double round = std::min(std::floor(way), double(step.rounds - 1));
        float part = float(way - round);
        if (step.loopKind == LoopKind::BackAndForth && int(round) % 2) part = 1 - part;
        float eased = part <= 0 ? 0 : part >= 1 ? 1 : step.curve ? step.curve->at(part) : ease(step.easing, part);
        show(eased + float(added + (step.loopKind == LoopKind::Incremental ? int(round) : 0)));
    }
};
} // namespace

struct TweenState : std::enable_shared_from_this<TweenState> {
    std::vector<Item> items; // in order of start
    double last = 0;         // where the item placed last begins
    double length = 0;       // of one loop
    double position = 0;     // over all loops
    double delay = 0, waited = 0;
    double speed = 1;
    int loops = 1;
    LoopKind loopKind = LoopKind::Restart;
    bool unscaled = false, keep = false, paused = false, back = false, begun = false, dead = false, complete = false;
    Ref<Object> owner;
    bool endWhenDeactivated = false;
    std::function<void()> onStart, onStep, onLoop, onComplete, onKill, onRewound;

    double total() const { return loops < 0 ? INFINITY : length * loops; }

    void place(Item item) {
        last = item.start;
        length = std::max(length, item.end());
        auto after = std::ranges::upper_bound(items, item.start, {}, &Item::start);
        items.insert(after, std::move(item));
    }

    // Shows one loop at another time. On the way forward steps begin one after the other, each finding the earlier ones
    // as they are at that very moment: a long frame gives what many short ones would.
    void showLoop(int loop, double from, double to) {
        int added = loopKind == LoopKind::Incremental ? loop : 0;
        if (to >= from) {
            for (size_t i = 0; i < items.size(); i++) {
                Item& item = items[i];
                bool reached = item.start < to || (item.start == to && to > 0);
                if (!reached || item.show || !item.step.begin) continue;
                for (size_t before = 0; before < i; before++)
                    if (items[before].end() > from) items[before].showAt(std::max(item.start, 1e-9), added);
                item.begin();
            }
            for (size_t i = 0; i < items.size() && !dead; i++) {
                Item& item = items[i];
                if (item.action) {
                    if (item.start < to ? item.start >= from : item.start == to && (from < to || length == 0))
                        run(item.action);
                } else if (item.end() >= from && item.start <= to)
                    item.showAt(to, added);
            }
        } else {
            for (size_t i = items.size(); i-- > 0;)
                if (items[i].start <= from && items[i].end() >= to) items[i].showAt(to, added);
        }
    }

    // The loop that a position falls into, and the time in it.
    std::pair<int, double> loopOf(double at) const {
        if (length <= 0) return {0, 0};
        int loop = int(std::min(std::floor(at / length), 1e9));
        if (loop > 0 && at == loop * length) loop--; // an end belongs to its own loop
        return {loop, at - loop * length};
    }
    double shown(int loop, double time) const {
        return loopKind == LoopKind::BackAndForth && loop % 2 ? length - time : time;
    }

    void moveTo(double to, bool tellLoops) {
        if (length <= 0) return jump(to > 0);
        to = std::clamp(to, 0.0, total());
        auto [loop, time] = loopOf(position);
        auto [newLoop, newTime] = loopOf(to);
        if (newLoop - loop > 1000) loop = newLoop - 1; // the clock made a jump
        while (loop < newLoop && !dead) {
            showLoop(loop, shown(loop, time), shown(loop, length));
            if (loopKind == LoopKind::Restart) showLoop(loop, length, 0);
            position = ++loop * length;
            time = 0;
            if (tellLoops) run(onLoop);
        }
        while (loop > newLoop && !dead) {
            showLoop(loop, shown(loop, time), shown(loop, 0));
            position = loop-- * length;
            time = length;
            if (loopKind == LoopKind::Restart) showLoop(loop, 0, length);
        }
        if (dead) return;
        showLoop(loop, shown(loop, time), shown(newLoop, newTime));
        position = to;
    }

    // A tween without length is at its end, or before its start.
    void jump(bool toEnd) {
        for (size_t i = 0; i < items.size() && !dead; i++) {
            Item& item = items[toEnd ? i : items.size() - 1 - i];
            if (toEnd) item.begin();
            if (item.show)
                item.showAt(toEnd ? 1 : 0, 0);
            else if (toEnd)
                run(item.action);
        }
    }

    void run(const std::function<void()>& callback) {
        if (!callback) return;
        auto keepAlive = shared_from_this();
        auto copy = callback; // it may replace itself
        try {
            copy();
        } catch (const std::exception& e) {
            logError(std::string("a tween's callback failed: ") + e.what());
        } catch (Cancelled) {
        }
    }

    bool orphan() const {
        if (owner.handle().slot && !owner) return true;
        if (endWhenDeactivated) {
            auto* part = dynamic_cast<Component*>(owner.get());
            auto* object = part ? &part->object() : dynamic_cast<SceneObject*>(owner.get());
            if (object && !object->active()) return true;
        }
        // It lives as long as one of its steps has something to move.
        bool moves = std::ranges::any_of(items, [](const Item& i) { return i.step.begin && !i.lostTarget(); });
        return !moves && std::ranges::any_of(items, &Item::lostTarget);
    }
    // Stands still, and nobody is left who could play it again.
    bool forgotten() const {
        return (paused || complete) && weak_from_this().use_count() == 1 && !owner &&
               std::ranges::none_of(items, [](const Item& i) { return bool(i.step.target); });
    }

    void update(double seconds) {
        if (dead || paused || complete) return;
        if (orphan()) {
            dead = true;
            return;
        }
        seconds *= speed;
        if (!back && waited < delay) {
            waited += seconds;
            if (waited < delay) return;
            seconds = waited - delay;
        }
        if (!std::exchange(begun, true)) run(onStart);
        double goal = position + (back ? -seconds : seconds);
        moveTo(goal, true);
        if (!dead) run(onStep);
        if (dead) return;
        if (back && position <= 0) {
            paused = true;
            back = false;
            run(onRewound);
        } else if (!back && position >= total())
            finish();
    }

    void finish() {
        complete = true;
        run(onLoop);
        run(onComplete);
        if (!keep && complete) kill();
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
static void updateAll() {
    auto& list = all();
    for (size_t i = 0, count = list.size(); i < count; i++) {
        auto state = list[i];
        try {
            state->update(state->unscaled ? gameClock.unscaledDeltaTime : gameClock.deltaTime);
        } catch (const std::exception& e) {
            logError(std::string("a tween failed and ends: ") + e.what());
            state->dead = true;
        }
    }
    std::erase_if(list, [](auto& state) { return state->dead || state->forgotten(); });
}
static const Frame::Part part(Phase::Tween, updateAll);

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

Tween& Tween::append(TweenStep step) { return insert(float(state->length), std::move(step)); }
Tween& Tween::join(TweenStep step) { return insert(float(state->last), std::move(step)); }
Tween& Tween::insert(float at, TweenStep step) {
    if (step.atOnce) step.atOnce();
    Item item;
    item.start = at + std::max(0.0f, step.wait);
    item.length = std::max(0.0f, step.duration) * double(step.rounds);
    item.step = std::move(step);
    state->place(std::move(item));
    return *this;
}
Tween& Tween::interval(float seconds) {
    state->last = state->length;
    state->length += std::max(0.0f, seconds);
    return *this;
}
Tween& Tween::call(std::function<void()> action) { return callAt(float(state->length), std::move(action)); }
Tween& Tween::callAt(float at, std::function<void()> action) {
    Item item;
    item.start = at;
    item.action = std::move(action);
    state->place(std::move(item));
    return *this;
}

Tween& Tween::delay(float seconds) { return state->delay = seconds, *this; }
Tween& Tween::loops(int count, LoopKind kind) {
    state->loops = count < 0 ? -1 : std::max(1, count);
    state->loopKind = kind;
    return *this;
}
Tween& Tween::unscaled(bool on) { return state->unscaled = on, *this; }
Tween& Tween::keep(bool on) { return state->keep = on, *this; }
Tween& Tween::speed(float factor) {
    if (state) state->speed = std::max(0.0f, factor);
    return *this;
}
Tween& Tween::endWith(Ref<Object> owner, bool whenDeactivated) {
    state->owner = owner;
    state->endWhenDeactivated = whenDeactivated;
    return *this;
}
Tween& Tween::onStart(std::function<void()> f) { return state->onStart = std::move(f), *this; }
Tween& Tween::onStep(std::function<void()> f) { return state->onStep = std::move(f), *this; }
Tween& Tween::onLoop(std::function<void()> f) { return state->onLoop = std::move(f), *this; }
Tween& Tween::onComplete(std::function<void()> f) { return state->onComplete = std::move(f), *this; }
Tween& Tween::onKill(std::function<void()> f) { return state->onKill = std::move(f), *this; }
Tween& Tween::onRewound(std::function<void()> f) { return state->onRewound = std::move(f), *this; }

void Tween::play() {
    if (active()) state->paused = false;
}
void Tween::forwards() {
    if (!active()) return;
    state->back = false;
    state->paused = false;
    state->complete = state->position >= state->total();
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
    state->moveTo(0, false);
    state->waited = 0;
    state->back = state->complete = false;
    state->paused = true;
}
void Tween::restart() {
    rewind();
    play();
}
void Tween::complete() {
    if (!active() || state->complete || state->loops < 0) return;
    auto keepAlive = state;
    keepAlive->moveTo(keepAlive->length > 0 ? keepAlive->total() : 1, false);
    if (!keepAlive->dead) keepAlive->finish();
}
void Tween::goTo(float time, bool andPlay) {
    if (!active()) return;
    state->waited = state->delay;
    state->moveTo(time, false);
    state->complete = false;
    state->paused = !andPlay;
}
void Tween::kill(bool completeFirst) {
    if (!active()) return;
    auto keepAlive = state;
    if (completeFirst) complete();
    keepAlive->kill();
}

bool Tween::active() const { return state && !state->dead; }
bool Tween::playing() const { return active() && !state->paused && !state->complete; }
float Tween::position() const { return state ? float(state->position) : 0; }
float Tween::length() const { return state ? float(state->length) : 0; }

std::vector<Tween> Tween::of(Ref<Object> target) {
    std::vector<Tween> found;
    for (auto& state : all()) {
        bool moves =
            std::ranges::any_of(state->items, [&](Item& i) { return i.step.target.handle() == target.handle(); });
        if (state->dead || (!moves && state->owner.handle() != target.handle())) continue;
        found.emplace_back();
        found.back().state = state;
    }
    return found;
}
void Tween::killAll(Ref<Object> target, bool completeFirst) {
    for (Tween& t : of(target)) t.kill(completeFirst);
}
size_t Tween::count() {
    return size_t(std::ranges::count_if(all(), [](auto& state) { return !state->dead; }));
}
