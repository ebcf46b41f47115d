/*
 * Makes the steps that move, turn, scale and shake scene objects. Calling one of these functions
 * moves nothing yet: it returns a TweenStep, and those made by stepOf() read their start value in
 * `begin`, when the tween reaches them, so a step can start from wherever the one before it ended.
 * `begin` returns the function that shows the value at t, the eased part of the way. Each value is
 * worked out from the remembered start and t, not from the value shown last, which lets a tween
 * play backwards or jump. The shakes share one random generator.
 */
#include "engine/tween/TweenSteps.h"

#include "engine/base/Random.h"

// Each shake draws from it when it begins, so its offsets depend on all draws made before.
Random effectRandom(1);

namespace {
// The object isn't checked here: TweenState asks lostTarget() before it calls `begin` or what
// shows the value.
vec3 placeOf(const Ref<SceneObject>& o, Space space) {
    return space == Space::World ? o->position() : o->localPosition();
}
void placeAt(const Ref<SceneObject>& o, Space space, vec3 p) {
    space == Space::World ? o->setPosition(p) : o->setLocalPosition(p);
}

// The target must be the object that the step changes: by it the tween notices that the object is
// gone, and Tween::of() finds the tween.
TweenStep stepOf(Ref<Object> target, float duration, std::function<std::function<void(float)>()> begin) {
    TweenStep step;
    step.duration = duration;
    step.target = target;
    step.begin = std::move(begin);
    return step;
}

// Offsets to visit one after the other, each shown by `set`; the last one is zero.
std::function<void(float)> visit(std::vector<vec3> offsets, std::function<void(vec3)> set) {
    // Needs at least two offsets. With 5 of them, t = 0.3 gives at = 1.2: from offset 1 towards
    // offset 2, at the eased value of 0.2.
    return [offsets = std::move(offsets), set = std::move(set)](float t) {
        float at = std::min(t, 1.0f) * float(offsets.size() - 1);
        // Held at the last pair, since rounding may bring `at` up to the last offset, which has
        // none after it.
        size_t i = std::min(size_t(at), offsets.size() - 2);
        set(t >= 1 ? offsets.back() : glm::mix(offsets[i], offsets[i + 1], ease(Ease::OutQuad, at - float(i))));
    };
}

std::vector<vec3> shakes(vec3 strength, float duration, int vibrato, float randomness, bool fadeOut) {
    // `vibrato` is swings per second: 10 over 0.5 s gives count 5, so 4 swings between the two
    // zeros. At least 2, so that there is one swing.
    int count = std::max(2, int(float(vibrato) * duration));
    std::vector<vec3> offsets{vec3(0)};
    float angle = effectRandom.range(0, 360);
    for (int i = 1; i < count; i++) {
        angle += 180 + effectRandom.range(-randomness, randomness); // to the other side each time
        // With count 5 the swings fade as 0.8, 0.6, 0.4, 0.2.
        float part = fadeOut ? 1 - float(i) / float(count) : 1;
        vec3 way = angleAxis(effectRandom.range(-randomness, randomness), axisUp) *
                   vec3(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)), 0);
        // The strength is applied after the turn, axis by axis, so an axis with strength 0 stays
        // still.
        offsets.push_back(way * strength * part);
    }
    offsets.emplace_back(0);
    return offsets;
}

vec3 onCurve(const std::vector<vec3>& p, PathKind kind, size_t piece, float t) {
    if (kind == PathKind::Linear) return glm::mix(p[piece], p[piece + 1], t);
    if (kind == PathKind::Bezier) {
        // Neighbouring pieces share a point: piece 0 uses points 0 to 3, piece 1 points 3 to 6.
        vec3 a = p[piece * 3], b = p[piece * 3 + 1], c = p[piece * 3 + 2], d = p[piece * 3 + 3];
        float u = 1 - t;
        return u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d;
    }
    // A Catmull-Rom curve: it runs from b to c and passes through both, while a and d only bend
    // it.
    vec3 b = p[piece], c = p[piece + 1];
    // At either end of the path the missing neighbour is mirrored: with b = 0 and c = 1, a becomes
    // -1, so the curve sets out straight towards c.
    vec3 a = piece > 0 ? p[piece - 1] : 2.0f * b - c, d = piece + 2 < p.size() ? p[piece + 2] : 2.0f * c - b;
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * b - a - 3.0f * c + d) * t * t * t);
}
} // namespace

TweenStep numberTo(Ref<Object> target, float from, float to, float duration, std::function<void(float)> set) {
    // The start is the given number and not one read from the target, which only ties the step to
    // an object.
    return valueTo<float>(target, [from] { return from; }, std::move(set), to, duration);
}

TweenStep moveTo(Ref<SceneObject> o, vec3 to, float duration, Space space) {
    return valueTo<vec3>(o, [=] { return placeOf(o, space); }, [=](vec3 p) { placeAt(o, space, p); }, to, duration);
}

TweenStep moveAxisTo(Ref<SceneObject> o, Axis axis, float to, float duration, Space space) {
    int i = int(axis);
    auto set = [=](float v) {
        // Reads the whole place each time and changes one coordinate, so steps on the other axes
        // can run alongside.
        vec3 p = placeOf(o, space);
        p[i] = v;
        placeAt(o, space, p);
    };
    return valueTo<float>(o, [=] { return placeOf(o, space)[i]; }, set, to, duration);
}

TweenStep jumpTo(Ref<SceneObject> o, vec3 to, float height, int hops, float duration, Space space) {
    hops = std::max(1, hops);
    return stepOf(o, duration,
                  [=]() -> std::function<void(float)> {
                      return [=, from = placeOf(o, space)](float t) {
                          // The part of the present hop. With 2 hops, t = 0.25 gives 0.5, the top,
                          // and t = 0.5 gives 0, back on the line.
                          float hop = t * float(hops) - std::floor(t * float(hops));
                          // 4 * hop * (1 - hop) is 0 at both ends of a hop and 1 in its middle, so
                          // `height` is the highest point above the line.
                          placeAt(o, space, tweenMix(from, to, t) + axisUp * (4 * height * hop * (1 - hop)));
                      };
                  })
        .ease(Ease::Linear);
}

TweenStep movePath(Ref<SceneObject> o, std::vector<vec3> points, PathKind kind, float duration, Space space,
                   int resolution) {
    return stepOf(o, duration, [=]() -> std::function<void(float)> {
        // The path starts at the object's present place, so `points` holds only what lies ahead.
        std::vector<vec3> path{placeOf(o, space)};
        path.insert(path.end(), points.begin(), points.end());
        // Bezier points come in threes, two that bend and one to reach; one or two left over are
        // not visited. With no piece at all the object stays where it is.
        size_t pieces = kind == PathKind::Bezier ? (path.size() - 1) / 3 : path.size() - 1;
        // Short straight lines with their length so far, so that the speed is even.
        std::vector<std::pair<float, vec3>> line{{0.0f, path[0]}};
        // A resolution of 10 gives 20 lines for each curved piece.
        int parts = std::clamp(resolution, 1, 100) * (kind == PathKind::Linear ? 1 : 2);
        for (size_t piece = 0; piece < pieces; piece++)
            for (int i = 1; i <= parts; i++) {
                vec3 p = onCurve(path, kind, piece, float(i) / float(parts));
                line.emplace_back(line.back().first + glm::distance(line.back().second, p), p);
            }
        return [=](float t) {
            // Overshooting easings stop at the ends of the path.
            float way = clamp01(t) * line.back().first;
            // The first point at or beyond `way`. With lengths 0, 3 and 4, t = 0.5 gives way 2:
            // two thirds along the first line.
            auto next = std::ranges::lower_bound(line, way, {}, &std::pair<float, vec3>::first);
            // The first point is found at the start of the way or when the whole path has no
            // length; it has no point before it.
            if (next == line.begin() || next == line.end())
                return placeAt(o, space, t <= 0 ? line.front().second : line.back().second);
            // Its length is less than `way` and the next one's isn't, so the division below is
            // never by zero, even where points coincide.
            auto before = next - 1;
            placeAt(o, space,
                    glm::mix(before->second, next->second, (way - before->first) / (next->first - before->first)));
        };
    });
}

TweenStep scaleTo(Ref<SceneObject> o, vec3 to, float duration) {
    return valueTo<vec3>(o, [=] { return o->localScale(); }, [=](vec3 s) { o->setLocalScale(s); }, to, duration);
}

TweenStep rotateTo(Ref<SceneObject> o, vec3 euler, float duration, TurnKind kind) {
    return stepOf(o, duration, [=]() -> std::function<void(float)> {
        quat from = o->localRotation(), fromWorld = o->rotation();
        vec3 angles = o->localEuler();
        return [=](float t) {
            // Gives back the very rotation it began with, free of rounding from Euler angles or
            // world space.
            if (t == 0) return o->setLocalRotation(from);
            switch (kind) {
            // Here and in Full, `euler` is the goal; for the other two it is a turn added to the
            // start, half of each angle at t = 0.5.
            case TurnKind::Shortest: return o->setLocalRotation(glm::slerp(from, fromEuler(euler), t));
            // Mixes the angles one by one, so a whole turn is really made, where the shortest way
            // wouldn't move.
            case TurnKind::Full: return o->setLocalEuler(tweenMix(angles, euler, t));
            // Multiplied from the left the turn goes about the world's axes, from the right, as
            // below, about the object's own.
            case TurnKind::WorldAxes: return o->setRotation(fromEuler(euler * t) * fromWorld);
            case TurnKind::OwnAxes: return o->setLocalRotation(from * fromEuler(euler * t));
            }
        };
    });
}

TweenStep punchScale(Ref<SceneObject> o, vec3 by, float duration, int vibrato, float elasticity) {
    return stepOf(o, duration,
                  [=]() -> std::function<void(float)> {
                      int count = std::max(2, int(float(vibrato) * duration));
                      std::vector<vec3> offsets{vec3(0)};
                      for (int i = 1; i < count; i++) {
                          // The first swing has full strength, unlike in shakes().
                          float part = 1 - float(i - 1) / float(count);
                          // Odd swings go towards `by`, even ones beyond the start by the
                          // elasticity. With by 0.2, elasticity 0.5 and count 5: 0.2, -0.08, 0.12,
                          // -0.04.
                          offsets.push_back(by * part * (i % 2 ? 1 : -clamp01(elasticity)));
                      }
                      offsets.emplace_back(0);
                      return visit(offsets,
                                   [o, from = o->localScale()](vec3 offset) { o->setLocalScale(from + offset); });
                  })
        .ease(Ease::Linear);
}
TweenStep shakePosition(Ref<SceneObject> o, vec3 strength, float duration, int vibrato, float randomness,
                        bool fadeOut) {
    return stepOf(o, duration,
                  [=]() -> std::function<void(float)> {
                      // Drawn when the step begins, which happens once: loops of the same tween
                      // repeat the same shake.
                      return visit(shakes(strength, duration, vibrato, randomness, fadeOut),
                                   [o, from = o->localPosition()](vec3 offset) { o->setLocalPosition(from + offset); });
                  })
        .ease(Ease::Linear);
}
TweenStep shakeRotation(Ref<SceneObject> o, vec3 strength, float duration, int vibrato, float randomness,
                        bool fadeOut) {
    return stepOf(o, duration,
                  [=]() -> std::function<void(float)> {
                      return visit(shakes(strength, duration, vibrato, randomness, fadeOut),
                                   [o, from = o->localRotation()](vec3 offset) {
                                       // The offsets serve as Euler angles about the object's own
                                       // axes. A zero offset skips the product, so that the shake
                                       // ends on exactly the rotation it began with.
                                       o->setLocalRotation(offset == vec3(0) ? from : from * fromEuler(offset));
                                   });
                  })
        .ease(Ease::Linear);
}
