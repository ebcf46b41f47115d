// Work that goes on over several frames, written as one function:
//
//   Task<int> Shop::ask(std::string text);      // runs at once up to its first wait
//   ask("Buy?").forget();                       // runs on by itself; errors are logged
//   int answer = co_await ask("Buy?");
//
// A task of a member function ends with its object, one with a CancelToken parameter also when that is cancelled.
// It ends by `Cancelled` being thrown at its current wait, so that its clean-up runs; whoever awaits it ends too.
// All on the main thread.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Ref.h"

struct Cancelled {}; // no std::exception, so ordinary catches let it pass

// For the places where the game's code hangs in the engine: what it throws ends this call alone, and is logged.
void guarded(std::string_view what, const std::function<void()>& run);
void logException(std::string_view what); // the one in flight

// Names a task for as long as it runs.
struct TaskHandle {
    uint32_t slot = 0, generation = 0;
    bool running() const;
    void stop() const;
};

// Tells tasks to end. A default token never does.
class CancelToken {
public:
    CancelToken() = default;
    bool cancelled() const { return flag && flag->cancelled; }
    bool operator==(const CancelToken&) const = default; // "is this still the current one?"

private:
    friend class CancelSource;
    friend struct TaskState;
    struct Flag {
        bool cancelled = false;
        std::vector<TaskHandle> tasks;
        std::vector<std::weak_ptr<Flag>> linked;
        void cancel();
    };
    std::shared_ptr<Flag> flag;
};

class CancelSource {
public:
    CancelSource();
    explicit CancelSource(std::initializer_list<CancelToken> parents); // cancelled with any of them
    void cancel();
    void renew(); // cancels, and starts afresh with a new token
    CancelToken token() const { return own; }

private:
    CancelToken own;
};

// The untyped part of a running task; lives in its frame.
struct TaskState {
    TaskState(std::coroutine_handle<> frame);
    ~TaskState();
    TaskState(const TaskState&) = delete;
    void bind(const Object& owner);
    void bind(const CancelToken& token);

    // Every wait goes through these: before it (false = don't wait, the task is to end), and after it.
    bool mustEnd();
    bool suspend();
    void resumed();
    void resume();
    void stop();
    void fail(); // keeps the exception in flight
    void rethrow();
    void release(); // its Task object goes away
    std::coroutine_handle<> finish();
    static void stopRoutines(Object& owner);
    static void endAll(Object& owner); // from now on its tasks end at their first wait

    std::coroutine_handle<> frame;
    TaskHandle handle;
    uint32_t wait = 0; // counts the waits, so that a ticket for an old one is worthless
    TaskState* awaiter = nullptr;
    TaskState* awaited = nullptr;
    TaskState *previous = nullptr, *next = nullptr; // among its owner's
    Handle owner;
    bool bound = false, routine = false;
    bool switchedOff = false; // its object was, before the first wait: too early to be a routine
    bool running = true, stopping = false, done = false, cancelled = false, released = false;
    int refusals = 0;
    std::exception_ptr error;
    CancelToken token;
};

// The right to wake one task from one wait.
struct Ticket {
    TaskHandle task;
    uint32_t wait = 0;
    static Ticket of(const TaskState& state) { return {state.handle, state.wait}; }
    TaskState* valid() const;
};

template<class T> struct TaskResult {
    std::optional<T> value;
    template<class U> void return_value(U&& v) { value.emplace(std::forward<U>(v)); }
    T take() { return std::move(*value); }
};
template<> struct TaskResult<void> {
    void return_void() {}
    void take() {}
};

struct TaskEnd {
    bool await_ready() noexcept { return false; }
    template<class P> std::coroutine_handle<> await_suspend(std::coroutine_handle<P> h) noexcept {
        return h.promise().finish();
    }
    void await_resume() noexcept {}
};

template<class T = void> class [[nodiscard("await it, or let it go with forget()")]] Task {
public:
    struct promise_type : TaskState, TaskResult<T> {
        template<class... A>
        explicit promise_type(A&... arguments) : TaskState(std::coroutine_handle<promise_type>::from_promise(*this)) {
            bindOwner(arguments...);
            (bindToken(arguments), ...);
        }
        Task get_return_object() { return Task(this); }
        std::suspend_never initial_suspend() { return {}; }
        TaskEnd final_suspend() noexcept { return {}; }
        void unhandled_exception() { fail(); }

    private:
        void bindOwner() {}
        template<class F, class... A> void bindOwner(F& first, A&...) {
            if constexpr (std::is_base_of_v<Object, F>) bind(static_cast<const Object&>(first));
        }
        template<class A> void bindToken(A& argument) {
            if constexpr (std::is_same_v<std::remove_cv_t<A>, CancelToken>)
                bind(static_cast<const CancelToken&>(argument));
        }
    };

    Task() = default;
    Task(Task&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
    Task& operator=(Task other) noexcept {
        std::swap(state, other.state);
        return *this;
    }
    ~Task() {
        if (state) state->release();
    }
    void forget() && {}
    bool done() const { return !state || state->done; }
    TaskHandle handle() const { return state ? state->handle : TaskHandle{}; }

    // Who waits takes the task over: its result goes to one only.
    struct Wait {
        Task task;
        promise_type* inner = task.state;
        TaskState* outer = nullptr;
        bool await_ready() { return !inner || inner->done; }
        template<class P> bool await_suspend(std::coroutine_handle<P> h) {
            outer = &h.promise();
            if (!outer->suspend()) return false;
            outer->awaited = inner;
            inner->awaiter = outer;
            return true;
        }
        T await_resume() {
            if (outer) outer->resumed();
            if (!inner) throw Cancelled();
            inner->rethrow();
            return inner->take();
        }
    };
    Wait operator co_await() && { return {std::move(*this)}; }

private:
    explicit Task(promise_type* state) : state(state) {}
    promise_type* state = nullptr;
};

// What may be gone after a wait is refused as a parameter: use Ref<T> for objects, values for the rest.
template<class A> constexpr bool isView = false;
template<class C, class T> constexpr bool isView<std::basic_string_view<C, T>> = true;
template<class E, size_t n> constexpr bool isView<std::span<E, n>> = true;
template<class A>
constexpr bool safeTaskParameter =
    !std::is_convertible_v<A, const volatile Object*> &&
    !std::is_convertible_v<std::remove_reference_t<A>*, const volatile Object*> && !std::is_rvalue_reference_v<A> &&
    !isView<std::remove_cvref_t<A>> && !(std::is_reference_v<A> && std::is_const_v<std::remove_reference_t<A>>);
// The first may be what the task is a member function of.
template<class A>
constexpr bool safeFirstTaskParameter =
    safeTaskParameter<A> || (std::is_lvalue_reference_v<A> && std::is_class_v<std::remove_cvref_t<A>> &&
                             !typeName<std::remove_cvref_t<A>>().starts_with("std::"));

template<class F> consteval bool isLambda() {
    std::string_view name = typeName<std::remove_cvref_t<F>>(); // "Yard::(lambda at file.cpp:3:7)"
    return name.ends_with(')') && name.find("(lambda at ") != name.npos;
}
template<class F> constexpr bool isCapturingLambda = isLambda<F>() && !std::is_empty_v<std::remove_cvref_t<F>>;
// Looks at the captures when the lambda is complete: at the end of the source.
template<class Promise, class F> struct LambdaPromise : Promise {
    using Promise::Promise;
    ~LambdaPromise() {
        static_assert(!isCapturingLambda<F>, "what a lambda captures may die before its task: pass it as parameters");
    }
};

template<class T, class First, class... Others> struct std::coroutine_traits<Task<T>, First, Others...> {
    static_assert(safeFirstTaskParameter<First> && (safeTaskParameter<Others> && ...),
                  "a task takes engine objects as Ref<T> and everything else by value");
    using Promise = typename Task<T>::promise_type;
    using promise_type = std::conditional_t<isLambda<First>(), LambdaPromise<Promise, First>, Promise>;
};

// A task that also ends when its component's object is deactivated.
TaskHandle routine(Task<> task);

// ---- waits ----

struct FrameWait { // for the n-th frame from now
    int frames;
    TaskState* task = nullptr;
    bool await_ready() { return false; }
    template<class P> bool await_suspend(std::coroutine_handle<P> h) { return begin(h.promise()); }
    void await_resume() { task->resumed(); }
    bool begin(TaskState& state);
};
inline FrameWait nextFrame() { return {1}; }
inline FrameWait frames(int count) { return {count}; }

struct TimeWait {
    double length;
    TaskState* task = nullptr;
    bool await_ready() { return false; }
    template<class P> bool await_suspend(std::coroutine_handle<P> h) { return begin(h.promise()); }
    void await_resume() { task->resumed(); }
    bool begin(TaskState& state);
};
inline TimeWait seconds(double length) { return {length}; } // game time; 0 still waits a frame

struct EndOfFrameWait {
    TaskState* task = nullptr;
    bool await_ready() { return false; }
    template<class P> bool await_suspend(std::coroutine_handle<P> h) { return begin(h.promise()); }
    void await_resume() { task->resumed(); }
    bool begin(TaskState& state);
};
inline EndOfFrameWait endOfFrame() { return {}; }

struct ConditionWait { // tested once a frame
    std::function<bool()> condition;
    TaskState* task = nullptr;
    std::exception_ptr error;
    bool await_ready() { return false; }
    template<class P> bool await_suspend(std::coroutine_handle<P> h) { return begin(h.promise()); }
    void await_resume() {
        task->resumed();
        if (error) std::rethrow_exception(error);
    }
    bool begin(TaskState& state);
};
inline ConditionWait until(std::function<bool()> condition) { return {std::move(condition)}; }

// Something that will be there later: one side waits for it, the other completes or cancels it. Copies are the same
// one.
template<class T = bool> class Completion {
    struct Shared {
        std::optional<T> value;
        bool cancelled = false;
        std::vector<Ticket> waiting;
    };
    std::shared_ptr<Shared> shared = std::make_shared<Shared>();

    void wake() const {
        auto keep = shared;
        for (const Ticket& ticket : std::exchange(keep->waiting, {}))
            if (TaskState* task = ticket.valid()) task->resume();
    }

public:
    bool done() const { return shared->value || shared->cancelled; }
    // The first answer counts; those who wait go on inside this call.
    void complete(T value = {}) const {
        if (done()) return;
        shared->value.emplace(std::move(value));
        wake();
    }
    void cancel() const {
        if (done()) return;
        shared->cancelled = true;
        wake();
    }
    struct Wait {
        std::shared_ptr<Shared> shared;
        TaskState* task = nullptr;
        bool await_ready() { return shared->value || shared->cancelled; }
        template<class P> bool await_suspend(std::coroutine_handle<P> h) {
            task = &h.promise();
            if (!task->suspend()) return false;
            shared->waiting.push_back(Ticket::of(*task));
            return true;
        }
        T await_resume() {
            if (task) task->resumed();
            if (shared->cancelled) throw Cancelled();
            return *shared->value;
        }
    };
    Wait wait() const { return {shared}; }
};

// ---- for the frame ----

namespace Tasks {
void runDue(); // frames, times and conditions
void runEndOfFrame();
void putAway(); // those that won't end
void stopAll(); // when the program ends
size_t count();
} // namespace Tasks
