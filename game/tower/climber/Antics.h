// What a climber does on his ladder for the joy of it: he stretches a hand out to where his stick points, claps who
// stands there, and now and then he lets go and turns round once.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace RiridAzaDuvu::Character {
namespace Movement {
class ClimbController;
}

class Antics : public Component {
    COMPONENT(Antics, Component)
public:
    void Twirl(); // unless he has just done so
    void Clap(bool isLeft);
    bool ReachesOut(bool isLeft) const; // as his player wants it

private:
    void onFirstFrame() override;
    void onFrame() override;
    float Reach() const; // from -1, far to the left, to 1

    Ref<Animator> figure;
    Ref<Movement::ClimbController> ladder;
    double lastTwirl = -INFINITY;
};

} // namespace RiridAzaDuvu::Character
