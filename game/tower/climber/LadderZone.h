// The place before a ladder: whoever comes in from below its top can climb it, and is carried onto the top from its
// end.
#pragma once
#include "engine/physics/Collider.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

class LadderZone : public Component, public TriggerListener {
    COMPONENT(LadderZone, Component)
public:
    // The zone's own axis towards the ladder: ahead, unless somebody stands too far to its side.
    vec3 CalculateClimbDirection(vec3 character) const;
    // The nearest place in the band before the ladder.
    vec3 CalculateOptimalPosition(vec3 character, vec3 climbDirection) const;

private:
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void CarryToTop(Ref<ClimbController> climber);

    Ref<SceneObject> ladderTopMarker; // where soles stand on top
    LadderType ladderType = LadderType::Normal;
    float lengthBias = 2;     // how much more the way ahead counts than the way aside
    float ladderWidth = 0.3f; // metres
};

} // namespace RiridAzaDuvu::Character::Movement
