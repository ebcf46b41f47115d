// What a bot is about, and when it turns to something else.
#pragma once
#include <functional>
#include <vector>

namespace BombMode::Character::NPC {

class IState {
public:
    virtual ~IState() = default;
    virtual void OnEnter() = 0;
    virtual void Tick() = 0;
    virtual bool CanExit() const { return true; } // whatever calls elsewhere
};

// The states belong to somebody else, who keeps them as long.
class StateMachine {
public:
    StateMachine(IState& initial, float minStateTime) : _minStateTime(minStateTime) { Enter(initial); }

    // The first one added whose condition holds is taken.
    void AddTransition(const IState& from, IState& to, std::function<bool()> condition) {
        _transitions.push_back({&from, &to, std::move(condition)});
    }
    void Tick(float dt) {
        _timeInState += dt;
        _current->Tick();
        if (_timeInState < _minStateTime) return;
        for (const Transition& way : _transitions)
            if (way.from == _current && way.condition() && _current->CanExit()) return Enter(*way.to);
    }
    bool IsIn(const IState& state) const { return _current == &state; }

private:
    struct Transition {
        const IState* from;
        IState* to;
        std::function<bool()> condition;
    };
    void Enter(IState& state) {
        _current = &state;
        _timeInState = 0;
        state.OnEnter();
    }

    std::vector<Transition> _transitions;
    IState* _current = nullptr;
    float _minStateTime, _timeInState = 0; // seconds
};

} // namespace BombMode::Character::NPC
