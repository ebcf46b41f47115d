// In a fall the stick still answers: the figure swings out to that side and leans into it. Its climber stays on his way
// down, between the hoops.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

class Swerve : public Component {
    COMPONENT(Swerve, Component)
    void onFirstFrame() override;
    void onAfterFrame() override;

    Ref<SceneObject> _figure;

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> ladder; // knows the stick
    Glide part;                            // of the way, from -1, far to the left, to 1
};

} // namespace RiridAzaDuvu::Character
