/*
 * Changes the spot for everything below: groups multiply alpha and can switch touches off but not
 * on again, clip areas add a shape and make it the current one.
 */
#include "engine/ui/Groups.h"

DESCRIBE(CanvasGroup) {
    FIELDS(_alpha, _interactable, _blocksTouches)
    OPERATIONS(alpha, interactable, blocksTouches)
}
DESCRIBE(ClipArea) { FIELDS(_corners) }

void CanvasGroup::apply(Spot& spot, std::vector<ClipShape>&) {
    spot.alpha *= _alpha;
    spot.interactable = spot.interactable && _interactable;
    spot.blocksTouches = spot.blocksTouches && _blocksTouches;
}

void ClipArea::apply(Spot& spot, std::vector<ClipShape>& clips) {
    Box box = spot.box;
    vec4 corners = _corners;
    if (spot.clip) {
        // Inside another one only what they share; the corners that are cut off lose their rounding.
        const ClipShape& outer = clips[size_t(spot.clip - 1)];
        Box other = boundsOf(spot.pose.inverse() * outer.pose, outer.box);
        // If nothing is shared, max is raised to min, which leaves an empty box instead of a
        // reversed one.
        box = {glm::max(box.min, other.min), glm::max(glm::min(box.max, other.max), glm::max(box.min, other.min))};
        if (box.max.y < spot.box.max.y) corners.x = corners.y = 0;
        if (box.min.y > spot.box.min.y) corners.z = corners.w = 0;
    }
    clips.push_back({spot.pose, box, corners, boundsOf(spot.pose, box)});
    // The index plus one, as 0 means no clip.
    spot.clip = int(clips.size());
}
