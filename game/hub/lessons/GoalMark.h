// The large arrow that hops over the goal, and over prices and names that stand there.
#pragma once
#include "engine/scene/Component.h"

class SignRoom;
struct PointingInput;
struct View;

class GoalMark : public Component {
    COMPONENT(GoalMark, Component)
public:
    void Place(const View& view, const SignRoom& room, const PointingInput& input);
    bool IsSeen() const; // with its goal, or was just now

private:
    double _seenAt = 0; // on the game's clock
    float _lift = 0;    // metres that it stands higher than its goal asks for ...
    float _aside = 0;   // ... and farther to the right
};
