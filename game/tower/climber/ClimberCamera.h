// Goes round a climber when he takes hold of a ladder, so that he looks down on the way done, and back when he stands
// on the ground again. Fingers may turn it all the same.
#pragma once
#include "engine/camera/OrbitRig.h"

namespace RiridAzaDuvu::Character {

class ClimberCamera : public Component {
    COMPONENT(ClimberCamera, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void GoTo(const OrbitRig::Ring& ring, float heading);

    Ref<SceneObject> _climber;
    OrbitRig::Ring _climbing;   // in place of the rig's bottom ring
    float _climbingHeading = 0; // degrees
    float _time = 0.6f;         // seconds from one to the other

    Ref<OrbitRig> _rig;
    OrbitRig::Ring walking, from, to;
    float walkingHeading = 0;
    float turn = 0; // degrees of the whole way round
    float way = 1;  // part of it that is done
};

} // namespace RiridAzaDuvu::Character
