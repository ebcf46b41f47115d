// What a bot is about, and when it turns to something else. States are known by their class.
//
//   StateMachine mind(idle, 0.1f, factory);                                    // it is idle at once
//   mind.AddTransition<IdleState, WanderState>([&] { return idle.IsBored(); });
//   mind.Tick(dt);                                                             // each frame; it turns once at most
#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"

namespace BombMode::Character::NPC {

class IState {
public:
    virtual ~IState() = default;
    virtual void OnEnter() = 0;
    virtual void OnExit() {}
    virtual void Tick(float dt) = 0;
    virtual void FixedTick(float fdt) {}
    virtual bool CanExit() { return true; } // asked whenever it matters: up to three times a tick
};

// A class of states, or none.
struct StateType {
    std::string_view name;
    std::shared_ptr<IState> (*create)() = nullptr;

    template<class T> static StateType of() {
        return {typeName<T>(), []() -> std::shared_ptr<IState> {
                    if constexpr (std::is_default_constructible_v<T>) return std::make_shared<T>();
                    throw std::runtime_error("it can't be made without its owner");
                }};
    }
    bool operator==(const StateType& other) const { return name == other.name; }
    explicit operator bool() const { return !name.empty(); }
    std::string ClassName() const { return std::string(name.substr(name.rfind(':') + 1)); }
};

class StateMachine {
public:
    using Condition = std::function<bool()>;
    using Factory = std::function<std::shared_ptr<IState>(StateType)>; // makes a new one when there is none

    template<class T>
    StateMachine(std::shared_ptr<T> initial, float minStateTime, Factory stateFactory = {})
        : _minStateTime(std::max(0.f, minStateTime)), _stateFactory(std::move(stateFactory)) {
        if (!_stateFactory) _stateFactory = [](StateType type) { return type.create(); };
        SetStateImmediate(StateType::of<T>(), initial);
    }

    // The first one added whose condition holds is taken. A pair that is there already gets the new condition.
    template<class TFrom, class TTo> void AddTransition(Condition condition) {
        const StateType from = StateType::of<TFrom>(), to = StateType::of<TTo>();
        for (Transition& way : _conditions)
            if (way.from == from && way.to == to) return void(way.condition = std::move(condition));
        _conditions.push_back({from, to, std::move(condition)});
    }

    void Tick(float dt);
    void FixedTick(float fdt) {
        if (_current) _current->FixedTick(fdt);
    }

    bool CanTransition() const { return _timeInState >= _minStateTime && (!_current || _current->CanExit()); }
    const std::shared_ptr<IState>& Current() const { return _current; }
    StateType CurrentStateType() const { return _currentType; }
    float TimeInState() const { return _timeInState; }

    // Given, and not called by the game yet
    template<class TTo> void AddAnyTransition(Condition condition) { // from any state; these come first
        _anyTransitions.push_back({{}, StateType::of<TTo>(), std::move(condition)});
    }
    template<class T> void RequestTransition() { _queuedNext = StateType::of<T>(); } // in the next tick or never
    template<class T> void QueueTransition() { _transitionQueue.push_back(StateType::of<T>()); }
    template<class T> void ForceTransition() { // at once, whatever the state is about; it hears no OnExit
        SetStateImmediate(StateType::of<T>(), _stateFactory(StateType::of<T>()));
    }
    void ClearQueue() { _transitionQueue.clear(), _queuedNext = {}; }

private:
    struct Transition {
        StateType from, to;
        Condition condition;
    };
    StateType FindTarget();
    void TransitionTo(StateType type);
    void SetStateImmediate(StateType type, std::shared_ptr<IState> state);

    std::shared_ptr<IState> _current;
    StateType _currentType;
    std::vector<Transition> _conditions, _anyTransitions;
    float _minStateTime, _timeInState = 0; // seconds
    Factory _stateFactory;
    StateType _queuedNext;
    std::deque<StateType> _transitionQueue;
};

} // namespace BombMode::Character::NPC
