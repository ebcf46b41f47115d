// States known by a label, each with what happens when it begins, goes on and ends. The owner passes on its frames and
// steps.
//
//   StateMachine<State> states;
//   states.AddState(State::Walk, [this] { startWalking(); }, [this] { walk(); });
//   states.SetCurrentState(State::Walk);
#pragma once
#include <functional>
#include <memory>
#include <stdexcept>

#include "engine/base/Dictionary.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/describe/Describe.h"

// An object that serves as a state.
class IStateMachine {
public:
    virtual ~IStateMachine() = default;
    virtual void Init() = 0;
    virtual void OnStart() = 0;
    virtual void OnUpdate() = 0;
    virtual void OnFixedUpdate() = 0;
    virtual void OnStop() = 0;
    virtual void OnDestroy() = 0;
};

template<class TLabel> class StateMachine {
public:
    using Action = std::function<void()>; // may be none

    struct State {
        TLabel lable;
        Action onStart, onUpdate, onFixedUpdate, onStop, onDestroy;
    };

    StateMachine() = default;
    StateMachine(const StateMachine&) = delete;
    StateMachine& operator=(const StateMachine&) = delete;
    ~StateMachine() {
        try {
            Dispose();
        } catch (const std::exception& e) {
            logError(std::string("the end of a state failed: ") + e.what());
        }
    }

    // A label that is known already gets the new actions, from its next start on.
    void AddState(TLabel label, Action onStart = {}, Action onUpdate = {}, Action onFixedUpdate = {},
                  Action onStop = {}, Action onDestroy = {}) {
        stateDictionary[label] =
            std::make_shared<State>(State{label, std::move(onStart), std::move(onUpdate), std::move(onFixedUpdate),
                                          std::move(onStop), std::move(onDestroy)});
    }
    void AddState(TLabel label, std::shared_ptr<IStateMachine> state) {
        state->Init();
        AddState(
            label, [state] { state->OnStart(); }, [state] { state->OnUpdate(); }, [state] { state->OnFixedUpdate(); },
            [state] { state->OnStop(); }, [state] { state->OnDestroy(); });
    }
    // A machine within the machine; it begins anew each time. It must live as long as this one.
    template<class TSubStateLabel>
    void AddState(TLabel label, StateMachine<TSubStateLabel>& machine, TSubStateLabel start) {
        AddState(
            label, [&machine, start] { machine.SetCurrentState(start); }, [&machine] { machine.Update(); },
            [&machine] { machine.FixedUpdate(); });
    }

    // The first label of all before the first change.
    TLabel CurrentState() const { return currentState ? currentState->lable : TLabel{}; }
    TLabel PreviousState() const { return previousState ? previousState->lable : CurrentState(); }
    // The present state ends, even when the new one is the same. Throws for a label that was never added.
    void SetCurrentState(TLabel label) { ChangeState(label); }
    void ChangeState(TLabel newLabel) {
        TLabel oldLabel = CurrentState();
        if (std::shared_ptr<State> old = currentState; old && old->onStop) old->onStop();
        std::shared_ptr<State>* next = stateDictionary.find(newLabel);
        if (!next) throw std::out_of_range("a state machine has no state number " + std::to_string(int64_t(newLabel)));
        previousState = currentState;
        currentState = *next;
        if (std::shared_ptr<State> now = currentState; now->onStart) now->onStart();
        OnStateChanged(oldLabel, newLabel);
    }
    Event<TLabel, TLabel> OnStateChanged; // previous, new

    void Update() {
        if (std::shared_ptr<State> now = currentState; now && now->onUpdate) now->onUpdate();
    }
    void FixedUpdate() {
        if (std::shared_ptr<State> now = currentState; now && now->onFixedUpdate) now->onFixedUpdate();
    }

    // Each state says goodbye, once. Happens by itself at the end of the machine.
    void Dispose() {
        if (disposed) return;
        for (auto& [label, state] : stateDictionary)
            if (state->onDestroy) state->onDestroy();
        stateDictionary.clear();
        disposed = true;
    }

    // Given, and not called by the game yet
    std::string ToString() const { return nameOf(CurrentState()); }

private:
    Dictionary<TLabel, std::shared_ptr<State>> stateDictionary;
    std::shared_ptr<State> currentState, previousState;
    bool disposed = false;
};
