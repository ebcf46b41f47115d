#include "engine/tween/TweenState.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/task/Task.h"

namespace {
// What has no length still takes this long, so that its end is another place than its start.
constexpr double instant = 0x1p-30; // seconds

// By the object's handle.
using Followers = std::unordered_map<uint64_t, std::vector<TweenState*>>;
Followers& followers() {
    static auto& all = *new Followers;
    return all;
}
uint64_t keyOf(const Ref<Object>& object) { return uint64_t(object.handle().generation) << 32 | object.handle().slot; }
} // namespace

void TweenState::Item::showAt(double position, int added) {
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

TweenState::~TweenState() {
    for (const Item& item : items) unfollow(item.step.target);
    unfollow(owner);
}
const std::vector<TweenState*>& TweenState::of(const Ref<Object>& object) {
    static const std::vector<TweenState*> nobody;
    auto found = followers().find(keyOf(object));
    return found == followers().end() ? nobody : found->second;
}
void TweenState::follow(const Ref<Object>& object) {
    if (object.handle().slot) followers()[keyOf(object)].push_back(this);
}
void TweenState::unfollow(const Ref<Object>& object) {
    auto found = followers().find(keyOf(object));
    if (found == followers().end()) return;
    found->second.erase(std::ranges::find(found->second, this));
    if (found->second.empty()) followers().erase(found);
}

void TweenState::place(Item item) {
    follow(item.step.target);
    last = item.start;
    length = std::max(length, item.end());
    auto after = std::ranges::upper_bound(items, item.start, {}, &Item::start);
    items.insert(after, std::move(item));
}

double TweenState::span() const { return std::max(length, instant); }
TweenState::Place TweenState::placeAt(int loop, double time) const {
    if (time > 0 && time <= span()) return {loop, time};
    double passed = std::ceil(time / span()) - 1, latest = loops < 0 ? 1e9 : loops - 1;
    if (loop + passed < 0) return {};
    if (loop + passed > latest) return {int(latest), span()};
    return {int(loop + passed), std::clamp(time - passed * span(), 0.0, span())};
}

// Everything at another time of the present loop.
void TweenState::show(double from, double to) {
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
bool TweenState::pass(double to) {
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

bool TweenState::moveTo(Place goal, bool tellLoops) {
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
bool TweenState::run(const std::function<void()>& callback) {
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

bool TweenState::ownerSleeps() const {
    if (!endWhenDeactivated) return false;
    auto* part = dynamic_cast<Component*>(owner.get());
    auto* object = part ? &part->object() : dynamic_cast<SceneObject*>(owner.get());
    return object && !object->active();
}
bool TweenState::orphan() const {
    if (owner.handle().slot && !owner) return true;
    // It lives as long as one of its steps has something to move.
    bool moves = std::ranges::any_of(items, [](const Item& i) { return i.step.begin && !i.lostTarget(); });
    return !moves && std::ranges::any_of(items, &Item::lostTarget);
}
void TweenState::letGo() {
    for (Item& item : items) item.action = {}, item.show = {}, item.step.begin = {};
    onStart = onStep = onLoop = onComplete = onKill = onRewound = {};
}
bool TweenState::forgotten() const {
    return (paused || complete) && weak_from_this().use_count() == 1 && !owner &&
           std::ranges::none_of(items, [](const Item& i) { return bool(i.step.target); });
}

void TweenState::update(double seconds) {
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

void TweenState::finish() {
    complete = true;
    run(onLoop);
    if (complete && !dead) run(onComplete);
    if (complete && !keep) kill();
}
void TweenState::kill() {
    if (std::exchange(dead, true)) return;
    run(onKill);
}
