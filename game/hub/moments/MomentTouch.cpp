/*
 * Tells real steering from fingers that were already down: their ids stay ignored until they lift,
 * and the seconds of steering grow with each feel() and fall back to 0 once it pauses.
 */
#include "game/hub/moments/MomentTouch.h"

#include "engine/input/Input.h"

void MomentTouch::ignoreFingers() {
    for (const Touch& touch : Input::touches()) ignored.push_back(touch.id);
}

void MomentTouch::forget() { *this = {}; }

void MomentTouch::feel(float dt) {
    // A lifted finger's id is dropped, as a later touch may carry the same one.
    std::erase_if(ignored, [](int id) { return !std::ranges::count(Input::touches(), id, &Touch::id); });
    steered = steers() ? steered + dt : 0;
}

bool MomentTouch::steers() const {
    auto isNew = [this](const Touch& touch) { return !touch.ended && !std::ranges::count(ignored, touch.id); };
    return std::ranges::any_of(Input::touches(), isNew) || Input::steering() != vec2(0);
}
