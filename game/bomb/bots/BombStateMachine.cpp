/*
 * Advances the current state and swaps it for another when a condition, a request or a queued
 * entry names one. Tick lets the state act first and then looks for a target.
 */
#include "game/bomb/bots/BombStateMachine.h"

namespace BombMode::Character::NPC {

void StateMachine::Tick(float dt) {
    _timeInState += dt;
    if (_current) _current->Tick(dt);
    const StateType target = FindTarget();
    if (target && target != _currentType && CanTransition()) TransitionTo(target);
    // A request lives for one tick, whether it was followed or not; queued entries stay until
    // taken.
    _queuedNext = {};
}

StateType StateMachine::FindTarget() {
    for (const Transition& way : _anyTransitions)
        if (way.condition()) return way.to;
    for (const Transition& way : _conditions)
        if (way.from == _currentType && way.condition()) return way.to;
    // A fulfilled condition above hides both request and queue, even if Tick then finds that the
    // state can't be left.
    if (_queuedNext && CanTransition()) return _queuedNext;
    if (_transitionQueue.empty() || !CanTransition()) return {};
    const StateType next = _transitionQueue.front();
    _transitionQueue.pop_front();
    return next;
}

// What was done before something fails stays done.
void StateMachine::TransitionTo(StateType type) try {
    // If the factory throws, the old state stays current though it has heard OnExit; if it gives
    // none, the machine is left without a state.
    if (_current) _current->OnExit();
    _timeInState = 0;
    _current = _stateFactory(type);
    _currentType = _current ? type : StateType{};
    if (!_current) throw std::runtime_error("there is no such state");
    _current->OnEnter();
} catch (const std::exception& e) {
    logError("[StateMachine] Failed to transition to " + type.ClassName() + ": " + e.what());
}

void StateMachine::SetStateImmediate(StateType type, std::shared_ptr<IState> state) {
    _current = std::move(state);
    _currentType = _current ? type : StateType{};
    _timeInState = 0;
    if (_current) _current->OnEnter();
}

} // namespace BombMode::Character::NPC
