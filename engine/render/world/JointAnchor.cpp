#include "engine/render/world/JointAnchor.h"

#include "engine/render/world/ModelRenderer.h"

DESCRIBE(JointAnchor) {
    FIELDS(_joint)
    d.order(-100); // cameras and others that look at it come later
}

void JointAnchor::follow() {
    if (!figure && object().parent()) figure = object().parent()->getAbove<ModelRenderer>();
    ModelPose* pose = figure ? figure->pose() : nullptr;
    int joint = pose ? pose->joint(_joint) : -1;
    if (joint < 0) return;
    mat4 place = figure->object().matrix() * pose->frame(joint);
    // Arms stretch; what they hold doesn't.
    glm::mat3 turn;
    for (int axis = 0; axis < 3; axis++) turn[axis] = normalized(vec3(place[axis]));
    object().setPose(vec3(place[3]), glm::normalize(glm::quat_cast(turn)));
}
