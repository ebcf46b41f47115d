/*
 * Moves, turns, scales or fades an element's Spot from the time since restart(), leaving the
 * object's own place alone. Time is counted in lengths of _time: held at 1 for movements that
 * happen once, and its fraction for those that repeat.
 */
#include "engine/ui/kit/Motion.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"

DESCRIBE(Motion) {
    FIELDS(_kind, _delay, _each, _time, _amount)
    OPERATIONS(restart)
}

// Lies in the future for later siblings: with an _each of 0.05 the third one starts 0.1 seconds
// late. Until then apply() holds the movement at its beginning.
void Motion::restart() { since = gameClock.unscaledTime + _each * double(object().siblingIndex()); }

void Motion::apply(Spot& spot, std::vector<ClipShape>&) {
    const float time = std::max(_time, 0.01f);
    const float times = std::max(0.f, float(gameClock.unscaledTime - since) - _delay) / time; // that it has moved
    const float once = clamp01(times), again = std::fmod(times, 1.f);
    float scale = 1, degrees = 0;
    vec2 around = spot.box.center();
    switch (_kind) {
    case MotionKind::Appear:
        scale = ease(Ease::OutBack, once);
        spot.alpha *= clamp01(once * 3);
        break;
    case MotionKind::Slide: spot.pose.origin += spot.pose.x * (_amount * (1 - ease(Ease::OutBack, once))); return;
    case MotionKind::Push: spot.pose.origin += spot.pose.y * (_amount * ease(Ease::OutQuad, again)); return;
    case MotionKind::Hop: spot.pose.origin += spot.pose.y * (_amount * 4 * again * (1 - again)); return;
    case MotionKind::Swing: {
        constexpr float swings[] = {1, -0.5f, 0.25f, 0};
        const float at = once * 3;
        // Three swings share the time. The cap at 2 lets the end, at = 3, finish the last swing at
        // 0 instead of reading past the array.
        const int i = std::min(int(at), 2);
        degrees = _amount * glm::mix(swings[i], swings[i + 1], ease(Ease::InOutSine, at - float(i)));
        around.y = spot.box.max.y; // it hangs
        break;
    }
    case MotionKind::Pulse: {
        // Folded there and back: 1.5 becomes 0.5, half of the way home.
        const float at = std::fmod(times, 2.f);
        scale = glm::mix(1.0f, _amount, ease(Ease::InOutSine, std::min(at, 2 - at)));
        break;
    }
    case MotionKind::Shake: {
        // In seconds: three shakes to and fro, dying away. With a _time of 3 it then rests for
        // two.
        const float at = again * time; // it shakes for a second, and rests
        if (at < 1) degrees = _amount * std::sin(at * 6 * pi) * (1 - at);
        break;
    }
    case MotionKind::Turn: degrees = -360 * again; break;
    }
    const Affine change = Affine::turned(around, degrees, vec2(scale));
    // Brings the pivot to the origin first, so that it stays in place while the rest turns and
    // grows.
    spot.pose = spot.pose * change * Affine{{1, 0}, {0, 1}, -around};
}
