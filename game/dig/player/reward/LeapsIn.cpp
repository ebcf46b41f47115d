/*
 * Plays one of the listed ways at each spawn, by running a number from 1 to 0 that scales the
 * distance, size and turn still left.
 */
#include "game/dig/player/reward/LeapsIn.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/Rect.h"

namespace DiggerMode::Character::UI {

DESCRIBE(LeapWay) { FIELDS(from, size, turn, seconds, ease) }
DESCRIBE(LeapsIn) { NEEDED(_ways) }

void LeapsIn::OnSpawn() {
    static size_t next = 0; // of all that share a pool
    // Goes round the list in order: with three ways the fourth spawn takes the first again. The
    // list must not be empty, as the remainder needs a divisor.
    const LeapWay& way = _ways[next++ % _ways.size()];
    leap = tween(numberTo(this, 1, 0, way.seconds, [this, way](float left) {
                     // At 0.5 it is still half of from away. An ease that overshoots takes left
                     // below 0, and so past the place before it settles.
                     get<Rect>()->setAnchoredPosition(way.from * left);
                     object().setLocalScale(vec3(lerp(1, way.size, left)));
                     object().setLocalRotation(fromEuler(0, 0, way.turn * left));
                 }).ease(way.ease));
    leap.endWith(this);
}

} // namespace DiggerMode::Character::UI
