#include "engine/ui/kit/Motion.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"

DESCRIBE(Motion) {
    FIELDS(_kind, _delay, _each, _time, _amount)
    OPERATIONS(restart)
}

void Motion::restart() { since = gameClock.unscaledTime + _each * double(object().siblingIndex()); }

void Motion::apply(Spot& spot, std::vector<ClipShape>&) {
    float passed = float(gameClock.unscaledTime - since) - _delay, time = std::max(_time, 0.01f);
    float scale = 1, degrees = 0;
    vec2 around = spot.box.center();
    switch (_kind) {
    case MotionKind::Appear: {
        scale = passed <= 0 ? 0 : ease(Ease::OutBack, clamp01(passed / time));
        spot.alpha *= clamp01(passed / time * 3);
        break;
    }
    case MotionKind::Slide:
        spot.pose.origin += spot.pose.x * (_amount * (1 - ease(Ease::OutBack, clamp01(passed / time))));
        return;
    case MotionKind::Push:
        spot.pose.origin +=
            spot.pose.y * (_amount * ease(Ease::OutQuad, std::fmod(std::max(0.0f, passed) / time, 1.0f)));
        return;
    case MotionKind::Hop: {
        const float part = std::fmod(std::max(0.0f, passed) / time, 1.0f);
        spot.pose.origin += spot.pose.y * (_amount * 4 * part * (1 - part));
        return;
    }
    case MotionKind::Swing: {
        constexpr float swings[] = {1, -0.5f, 0.25f, 0};
        float at = clamp01(passed / time) * 3;
        int i = std::min(int(at), 2);
        degrees = _amount * glm::mix(swings[i], swings[i + 1], ease(Ease::InOutSine, at - float(i)));
        around.y = spot.box.max.y; // it hangs
        break;
    }
    case MotionKind::Pulse: {
        float at = std::fmod(std::max(0.0f, passed), 2 * time) / time;
        scale = glm::mix(1.0f, _amount, ease(Ease::InOutSine, at < 1 ? at : 2 - at));
        break;
    }
    case MotionKind::Shake: {
        float at = std::fmod(std::max(0.0f, passed), time);
        if (at < 1) degrees = _amount * std::sin(at * 6 * pi) * (1 - at);
        break;
    }
    case MotionKind::Turn: degrees = -360 * std::fmod(passed / time, 1.0f); break;
    }
    Affine change = Affine::turned(around, degrees, vec2(scale));
    spot.pose = spot.pose * change * Affine{{1, 0}, {0, 1}, -around};
}
