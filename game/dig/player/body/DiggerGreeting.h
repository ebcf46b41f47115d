// Whoever arrives looks at the player and greets him, until the first tap, step or stroke.
#pragma once
#include "engine/animation/Animator.h"

namespace DiggerMode::Character {

class DiggerGreeting : public Component {
    COMPONENT(DiggerGreeting, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Stop();

    Ref<Animator> _figure;
};

} // namespace DiggerMode::Character
