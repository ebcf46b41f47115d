/*
 * Keeps track of coroutine tasks: which exist, what they wait for and how they end. A wait calls
 * suspend() and then leaves a ticket in one of the lists here; runDue() and runEndOfFrame() empty
 * these lists and resume the tasks whose tickets still hold. Handles and tickets name a task by
 * slot and generation, so a late one finds nothing. To end a sleeping task, stop() resumes it and
 * resumed() throws Cancelled inside it; finish() then unlinks it and passes control to its
 * awaiter.
 */
#include "engine/task/Task.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
// A task that still waits after this many refusals swallows its end in a loop; it is put away for good.
constexpr int maxRefusals = 16;

struct Slot {
    TaskState* state = nullptr;
    uint32_t generation = 1;
};
// Slot 0 stays empty, so that a default handle, {0, 0}, finds nothing.
std::vector<Slot> slots(1);
std::vector<uint32_t> freeSlots;

TaskState* find(TaskHandle h) { return slots[h.slot].generation == h.generation ? slots[h.slot].state : nullptr; }

struct DueFrame {
    Ticket ticket;
    int64_t frame;
    ConditionWait* condition;
};
struct DueTime {
    double time;
    uint64_t number; // those of one moment go on in the order of waiting
    int64_t frame;
    Ticket ticket;
    // Turned around, because the heap functions put the greatest first: of the times 2 and 5, 5
    // counts as less and 2 comes out first.
    bool operator<(const DueTime& o) const { return time != o.time ? time > o.time : number > o.number; }
};
std::vector<DueFrame> byFrame;
std::vector<DueTime> byTime; // a heap
std::vector<Ticket> atEndOfFrame;
std::vector<TaskHandle> parked;
uint64_t lastNumber = 0;

void runTimes() {
    std::vector<DueTime> tooYoung; // began to wait in this very frame
    while (!byTime.empty() && byTime.front().time <= gameClock.time) {
        std::pop_heap(byTime.begin(), byTime.end());
        DueTime due = byTime.back();
        byTime.pop_back();
        // A wait of 0 seconds is due at once. Put straight back, it would return to the front and
        // this loop would never end, so it goes back into the heap afterwards.
        if (due.frame >= gameClock.frame)
            tooYoung.push_back(due);
        else if (TaskState* task = due.ticket.valid())
            task->resume();
    }
    for (auto& due : tooYoung) {
        byTime.push_back(due);
        std::push_heap(byTime.begin(), byTime.end());
    }
}
} // namespace

bool TaskHandle::running() const {
    TaskState* state = find(*this);
    return state && !state->done;
}
void TaskHandle::stop() const {
    if (TaskState* state = find(*this)) state->stop();
}

// The flag is set before any task runs, so a clean-up that cancels again returns at once. Both
// lists are taken out first, since tasks that end here may add to them.
void CancelToken::Flag::cancel() {
    if (std::exchange(cancelled, true)) return;
    for (auto& other : std::exchange(linked, {}))
        if (auto flag = other.lock()) flag->cancel();
    for (TaskHandle task : std::exchange(tasks, {})) task.stop();
}

CancelSource::CancelSource() { own.flag = std::make_shared<CancelToken::Flag>(); }
CancelSource::CancelSource(std::initializer_list<CancelToken> parents) : CancelSource() {
    for (const CancelToken& parent : parents) {
        if (parent.cancelled())
            own.flag->cancelled = true;
        else if (parent.flag) {
            auto& linked = parent.flag->linked;
            // Dead flags are swept out only when the vector is full, just before it would grow, so
            // a long-lived parent doesn't gather them and the sweep isn't paid at each addition.
            if (linked.size() == linked.capacity()) std::erase_if(linked, [](auto& flag) { return flag.expired(); });
            linked.push_back(own.flag);
        }
    }
}
void CancelSource::cancel() {
    auto keep = own.flag; // a task that ends may take this source with it
    keep->cancel();
}
void CancelSource::renew() {
    // The new flag is in place before the old one is cancelled, so that tasks started by a
    // clean-up with token() aren't cancelled as well.
    auto old = std::exchange(own.flag, std::make_shared<CancelToken::Flag>());
    old->cancel();
}

TaskState::TaskState(std::coroutine_handle<> frame) : frame(frame) {
    if (freeSlots.empty()) {
        handle.slot = uint32_t(slots.size());
        slots.emplace_back();
    } else {
        handle.slot = freeSlots.back();
        freeSlots.pop_back();
    }
    slots[handle.slot].state = this;
    handle.generation = slots[handle.slot].generation;
}

TaskState::~TaskState() {
    // The higher generation makes old handles worthless before the slot is given out again: after
    // {3, 1} the next task there is {3, 2}.
    slots[handle.slot] = {nullptr, handle.generation + 1};
    freeSlots.push_back(handle.slot);
}

void TaskState::bind(const Object& object) {
    auto& owning = const_cast<Object&>(object);
    owner = object.handle();
    bound = true;
    stopping = owning.tasksEnded;
    // New tasks go to the head, so the list runs from newest to oldest; stopInOrder() relies on
    // that.
    next = owning.tasks;
    if (next) next->previous = this;
    owning.tasks = this;
}
void TaskState::bind(const CancelToken& t) {
    token = t;
    if (!token.flag) return;
    auto& tasks = token.flag->tasks;
    if (tasks.size() == tasks.capacity()) std::erase_if(tasks, [](TaskHandle h) { return !h.running(); });
    tasks.push_back(handle);
}

bool TaskState::mustEnd() {
    return stopping = stopping || token.cancelled() || (bound && !HandleTable::readable(owner));
}
bool TaskState::suspend() {
    // False sends the task on without a wait into resumed(), which throws. Refusals 1 to 16 go
    // that way; at the 17th it falls asleep as done and is left to putAway().
    if (mustEnd() && ++refusals <= maxRefusals) return false;
    if (stopping) {
        done = true; // no wait wakes it any more
        parked.push_back(handle);
    }
    running = false;
    // Counts up here and again at waking, with the ticket made in between: from 0 the task sleeps
    // at 1, its ticket says 1, and once resumed it is at 2, so the same ticket can't wake it
    // twice.
    wait++;
    return true;
}
void TaskState::resumed() {
    awaited = nullptr;
    if (mustEnd()) throw Cancelled();
}
void TaskState::resume() {
    running = true;
    wait++;
    frame.resume();
}

void TaskState::stop() {
    if (done) return;
    stopping = true;
    if (running) return;                     // ends at its next wait
    if (awaited) awaited->awaiter = nullptr; // the inner task runs on
    resume();
}

// Must run while an exception is being handled: the bare throw brings it back to sort it by type.
// Cancelled becomes a mere flag, so that release() doesn't log it as an error.
void TaskState::fail() {
    try {
        throw;
    } catch (Cancelled) {
        cancelled = true;
    } catch (...) {
        error = std::current_exception();
    }
}
void TaskState::rethrow() {
    if (cancelled) throw Cancelled();
    // Taken out as it is thrown: the awaiter has it now, and release() would log what is left
    // here.
    if (error) std::rethrow_exception(std::exchange(error, nullptr));
}

void logException(std::string_view what) {
    std::string line = std::string(what) + " failed";
    try {
        throw;
    } catch (const std::exception& e) {
        line += std::string(": ") + e.what();
    } catch (Cancelled) {
        line += ": it waited for something that was cancelled";
    } catch (...) {
    }
    logError(line);
}
void guarded(std::string_view what, const std::function<void()>& run) {
    try {
        run();
    } catch (...) {
        logException(what);
    }
}

// Called when the Task object goes, and by finish() when that went earlier; whichever comes second
// destroys the frame. This state lives in that frame, so nothing may touch it after destroy().
void TaskState::release() {
    released = true;
    if (!done) return;
    if (error) {
        bool known = owner.slot && HandleTable::readable(owner);
        std::string who = known ? HandleTable::object(owner)->label() : "a task";
        guarded("[" + who + "] a task", [&] { std::rethrow_exception(error); });
    }
    frame.destroy();
}

// At the end of the frame's code: whoever waits goes on, a task that nobody holds cleans itself up.
std::coroutine_handle<> TaskState::finish() {
    done = true;
    running = false;
    wait++;
    if (awaited) awaited->awaiter = nullptr; // put away in the middle: the inner task runs on
    if (bound) {
        if (previous)
            previous->next = next;
        else if (HandleTable::readable(owner))
            HandleTable::object(owner)->tasks = next;
        if (next) next->previous = previous;
        previous = next = nullptr;
    }
    if (awaiter) {
        // The same steps as in resume(), but the frame is returned for the caller to go on with,
        // which keeps chains of awaiting tasks from nesting calls. This task's own frame stays, as
        // the awaiter has yet to take the result.
        awaiter->running = true;
        awaiter->wait++;
        return awaiter->frame;
    }
    if (released) release();
    return std::noop_coroutine();
}

// Stops the oldest first. It takes handles, not pointers, because one stop may end others too,
// which are then simply not found.
static void stopInOrder(const std::vector<TaskHandle>& newestFirst) {
    for (size_t i = newestFirst.size(); i-- > 0;) newestFirst[i].stop();
}
void TaskState::stopRoutines(Object& owner) {
    std::vector<TaskHandle> own;
    for (TaskState* task = owner.tasks; task; task = task->next) {
        if (task->routine) own.push_back(task->handle);
        // A count of 0 means that the task is still in its first stretch and routine() hasn't seen
        // it yet. The mark lets routine() stop it afterwards.
        task->switchedOff = task->wait == 0;
    }
    stopInOrder(own);
}
void TaskState::endAll(Object& owner) {
    owner.tasksEnded = true;
    std::vector<TaskHandle> own;
    for (TaskState* task = owner.tasks; task; task = task->next) own.push_back(task->handle);
    stopInOrder(own);
}

// The parameter releases the task when it goes: one that still waits runs on by itself, a finished
// one is destroyed, and the returned handle then finds nothing.
TaskHandle routine(Task<> task) {
    TaskHandle handle = task.handle();
    if (TaskState* state = find(handle)) {
        state->routine = true;
        if (state->switchedOff) state->stop();
    }
    return handle;
}

TaskState* Ticket::valid() const {
    TaskState* state = find(task);
    return state && !state->done && state->wait == wait ? state : nullptr;
}

bool FrameWait::begin(TaskState& state) {
    task = &state;
    if (!state.suspend()) return false;
    // The ticket comes after suspend(), which changes the count it copies. In frame 10, frames(3)
    // is due in 13 and frames(0) in 11.
    byFrame.push_back({Ticket::of(state), gameClock.frame + std::max(1, frames), nullptr});
    return true;
}
bool ConditionWait::begin(TaskState& state) {
    task = &state;
    if (!state.suspend()) return false;
    // The pointer leads into the sleeping task's frame, so it may be used only while the ticket is
    // valid.
    byFrame.push_back({Ticket::of(state), gameClock.frame + 1, this});
    return true;
}
bool TimeWait::begin(TaskState& state) {
    task = &state;
    if (!state.suspend()) return false;
    byTime.push_back({gameClock.time + std::max(0.0, length), ++lastNumber, gameClock.frame, Ticket::of(state)});
    std::push_heap(byTime.begin(), byTime.end());
    return true;
}
bool EndOfFrameWait::begin(TaskState& state) {
    task = &state;
    if (!state.suspend()) return false;
    atEndOfFrame.push_back(Ticket::of(state));
    return true;
}

void Tasks::runDue() {
    static std::vector<DueFrame> now;
    // Swapped, so that waits begun by resumed tasks land in byFrame and not in the list being
    // walked.
    now.swap(byFrame);
    for (size_t i = 0; i < now.size(); i++) {
        DueFrame due = now[i];
        TaskState* task = due.ticket.valid();
        if (!task) continue;
        bool ready = due.frame <= gameClock.frame;
        if (ready && due.condition) {
            task->running = true; // when its own condition ends it, it goes after that
            try {
                ready = due.condition->condition();
            } catch (...) {
                // The assignment to ready didn't happen, so it is still true: the task wakes, and
                // its wait throws the error there.
                due.condition->error = std::current_exception();
            }
            task->running = false;
            // A stop() from within the condition only set the flag, because running was true; it
            // takes effect now.
            ready = ready || task->stopping;
        }
        if (ready)
            task->resume();
        else
            byFrame.push_back(due);
    }
    now.clear();
    runTimes();
}

void Tasks::runEndOfFrame() {
    for (const Ticket& ticket : std::exchange(atEndOfFrame, {}))
        if (TaskState* task = ticket.valid()) task->resume();
    putAway();
}

void Tasks::putAway() {
    for (TaskHandle handle : std::exchange(parked, {})) {
        TaskState* task = find(handle);
        if (!task) continue;
        logError("a task went on waiting after it was told to end; it is put away");
        // Through rethrow() this ends the awaiter with Cancelled as well. Without an awaiter,
        // finish() returns a coroutine whose resume does nothing.
        task->cancelled = true;
        if (std::coroutine_handle<> awaiter = task->finish()) awaiter.resume();
    }
}

void Tasks::stopAll() {
    // Goes by index and reads the size anew each time, since a clean-up may start tasks and make
    // the vector grow.
    for (size_t i = 1; i < slots.size(); i++)
        if (slots[i].state) slots[i].state->stop();
    runEndOfFrame();
}

// Slot 0 doesn't count: 10 slots with 4 free make 5. Finished tasks that a Task object still holds
// are included.
size_t Tasks::count() { return slots.size() - 1 - freeSlots.size(); }
