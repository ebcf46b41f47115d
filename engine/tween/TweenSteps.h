// Ready steps for tweens: poses of scene objects, and any value through its setter.
#pragma once
#include "engine/tween/Tween.h"

// Chance for what is only looked at: effects leave gameRandom alone, so that a seed gives the same game with any of
// them.
extern class Random effectRandom;

template<class T> T tweenMix(const T& from, const T& to, float t) {
    return t == 0 ? from : t == 1 ? to : T(from + (to - from) * t); // the ends are exact
}
inline Color tweenMix(const Color& from, const Color& to, float t) { return mix(from, to, t); }

// From where it is, to `to`.
template<class T>
TweenStep valueTo(Ref<Object> target, std::function<T()> get, std::function<void(T)> set, T to, float duration) {
    TweenStep step;
    step.duration = duration;
    step.target = target;
    step.begin = [get = std::move(get), set = std::move(set), to]() -> std::function<void(float)> {
        return [from = get(), set, to](float t) { set(tweenMix(from, to, t)); };
    };
    return step;
}
// Starts at `from` at once and goes back to where it was.
template<class T>
TweenStep valueFrom(Ref<Object> target, std::function<T()> get, std::function<void(T)> set, T from, float duration) {
    T to = get();
    TweenStep step = valueTo<T>(target, [from] { return from; }, set, to, duration);
    step.atOnce = [set, from] { set(from); };
    return step;
}
// A number from `from` to `to`, through a function.
TweenStep numberTo(Ref<Object> target, float from, float to, float duration, std::function<void(float)> set);

enum class Space { Local, World };
enum class Axis { X, Y, Z };
TweenStep moveTo(Ref<SceneObject> object, vec3 to, float duration, Space space = Space::Local);
TweenStep moveAxisTo(Ref<SceneObject> object, Axis axis, float to, float duration, Space space = Space::Local);
// In an arc, or in several hops.
TweenStep jumpTo(Ref<SceneObject> object, vec3 to, float height, int hops, float duration, Space space = Space::Local);

enum class PathKind { Linear, ThroughPoints, Bezier }; // Bezier: groups of point, control in, control out
TweenStep movePath(Ref<SceneObject> object, std::vector<vec3> points, PathKind kind, float duration,
                   Space space = Space::Local, int resolution = 10);

TweenStep scaleTo(Ref<SceneObject> object, vec3 to, float duration);
inline TweenStep scaleTo(Ref<SceneObject> object, float to, float duration) {
    return scaleTo(object, vec3(to), duration);
}

enum class TurnKind { Shortest, Full, WorldAxes, OwnAxes }; // Full: 360 degrees and beyond; the axes kinds add
TweenStep rotateTo(Ref<SceneObject> object, vec3 euler, float duration, TurnKind kind = TurnKind::Shortest);

// Away and back, swinging `vibrato` times; elasticity 0 never swings past the start.
TweenStep punchScale(Ref<SceneObject> object, vec3 by, float duration, int vibrato = 10, float elasticity = 1);
TweenStep shakePosition(Ref<SceneObject> object, vec3 strength, float duration, int vibrato = 10, float randomness = 90,
                        bool fadeOut = true);
TweenStep shakeRotation(Ref<SceneObject> object, vec3 strength, float duration, int vibrato = 10, float randomness = 90,
                        bool fadeOut = true);
