// Who does nothing for a while isn't left alone: he finds something to do himself, again and again, and others come to
// see what keeps him.
#pragma once
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
class DiggerGreeting;
namespace Animation {
class DiggerAnimationController;
}
namespace Movement {
class DigCooldownSystem;
class DiggerCharacterMotor;
} // namespace Movement

class Dawdling : public Component {
    COMPONENT(Dawdling, Component)
public:
    bool IsOn() const { return _idle > _patience; }
    Event<> OnBored;

private:
    void onCreate() override;
    void onFrame() override;
    bool IsBusy() const;

    Ref<DiggerGreeting> _greeting;
    Ref<Animation::DiggerAnimationController> _body;
    Ref<Movement::DigCooldownSystem> _rest;
    Ref<Movement::DiggerCharacterMotor> _motor;
    float _patience = 3, _pause = 5; // seconds: until he is bored, and from then on
    float _idle = 0, _next = 0;      // seconds; when he is bored again
};

} // namespace DiggerMode::Character
