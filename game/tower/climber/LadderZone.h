// The place before a ladder: whoever comes in from below its top can climb it, and is carried onto the top from its
// end.
#pragma once
#include "engine/physics/Collider.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

// Where a climber looks and stands at a ladder, whose own axis ahead leads through its rungs.
class ILadderPositioner {
public:
    virtual ~ILadderPositioner() = default;
    // The nearest place in the band before the ladder.
    virtual vec3 CalculateOptimalPosition(vec3 character, const SceneObject& ladder, vec3 climbDirection,
                                          float ladderWidth) const = 0;
    virtual vec3 CalculateClimbDirection(vec3 character, const SceneObject& ladder, float lengthBias) const = 0;
};
class DefaultLadderPositioner : public ILadderPositioner {
public:
    vec3 CalculateOptimalPosition(vec3 character, const SceneObject& ladder, vec3 climbDirection,
                                  float ladderWidth) const override;
    // The ladder's own axis towards it: ahead, unless somebody stands too far to its side.
    vec3 CalculateClimbDirection(vec3 character, const SceneObject& ladder, float lengthBias) const override;
};

class LadderZone : public Component, public TriggerListener {
    COMPONENT(LadderZone, Component)
public:
    LadderType Type() const { return ladderType; }

    // Given, and not called by the game yet
    void SetPositioner(std::shared_ptr<ILadderPositioner> rules); // none: the usual ones

private:
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void CarryToTop(Ref<ClimbController> climber);

    Ref<SceneObject> ladderTopMarker; // where soles stand on top
    LadderType ladderType = LadderType::Normal;
    float lengthBias = 2;                 // how much more the way ahead counts than the way aside
    bool enablePositionCorrection = true; // whoever comes in glides before the ladder
    float ladderWidth = 0.3f;             // metres
    float hold = 0;                       // metres before its own place, however he came; 0: where he came in
    std::shared_ptr<ILadderPositioner> positioner = std::make_shared<DefaultLadderPositioner>();
};

} // namespace RiridAzaDuvu::Character::Movement
