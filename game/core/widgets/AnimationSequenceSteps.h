// The steps that animation sequences are made of.
// Given, and not called by the game yet
#pragma once
#include "engine/render/world/Billboard.h"
#include "game/core/widgets/AnimationSequence.h"

class CanvasGroup;

class AnimationSequenceStepCallback : public AnimationSequenceStep {
    DESCRIBED(AnimationSequenceStepCallback, AnimationSequenceStep)
    void AddToSequence(AnimationSequence& owner, Tween& sequence) override;
    bool _isInserted = false; // at a time of its own, otherwise after the steps so far
    // Ignored unless _isInserted is set.
    float _insertTime = 0;
    SceneEvent _callback;
};

// Puts empty time into the sequence and touches no target.
class AnimationSequenceStepInterval : public AnimationSequenceStep {
    DESCRIBED(AnimationSequenceStepInterval, AnimationSequenceStep)
    void AddToSequence(AnimationSequence& owner, Tween& sequence) override;
    float _duration = 0;
};

// Changes a value of its target.
class AnimationSequenceStepAction : public AnimationSequenceStep, public TweenPlacing {
    DESCRIBED(AnimationSequenceStepAction, AnimationSequenceStep)
    void AddToSequence(AnimationSequence& owner, Tween& sequence) override;

protected:
    // Describes the change, and may already put the target at its start value. AddToSequence calls
    // it once per build, after the earlier steps have left their targets at their ends.
    virtual TweenStep GetTween(AnimationSequence& owner) { return {}; }
    // At a speed of 2, a distance of 6 takes 3 seconds. The lower bound keeps a speed of 0 from
    // dividing by zero.
    float time(float distance) const { return _isSpeedBased ? distance / std::max(_duration, 1e-6f) : _duration; }

    bool _isSelf = true;            // the target is on the sequence's own object, otherwise it is `_owner`
    bool _isSpeedBased = false;     // the duration is a speed, in units a second
    bool _relative = true;          // the value comes on top of the present one
    bool _changeStartValue = false; // begins elsewhere
};

class AnimationSequenceStepCanvasGroup : public AnimationSequenceStepAction {
    DESCRIBED(AnimationSequenceStepCanvasGroup, AnimationSequenceStepAction)
    TweenStep GetTween(AnimationSequence& owner) override;
    Ref<CanvasGroup> _owner;
    // _alpha is an amount to add while _relative is set, and otherwise the alpha to end at.
    // _alphaStart counts only with _changeStartValue.
    float _alpha = 1, _alphaStart = 0;
};

class AnimationSequenceStepGraphicColor : public AnimationSequenceStepAction {
    DESCRIBED(AnimationSequenceStepGraphicColor, AnimationSequenceStepAction)
    TweenStep GetTween(AnimationSequence& owner) override;
    Ref<Graphic> _owner;
    // A relative _value is added to the present colour, each channel capped at 1; otherwise it is
    // the colour to end at.
    Color _value, _valueStart;
};

// A flat picture in the world.
class AnimationSequenceStepSpriteRenderer : public AnimationSequenceStepAction {
    DESCRIBED(AnimationSequenceStepSpriteRenderer, AnimationSequenceStepAction)
    TweenStep GetTween(AnimationSequence& owner) override;
    Ref<Billboard> _owner;
    // Same rules as for a Graphic: _value is added or reached, and _valueStart counts only with
    // _changeStartValue.
    Color _value, _valueStart;
};

// Three numbers of an object.
class AnimationSequenceStepTransform : public AnimationSequenceStepAction {
    DESCRIBED(AnimationSequenceStepTransform, AnimationSequenceStepAction)
    TweenStep GetTween(AnimationSequence& owner) override;

protected:
    // A subclass overrides get and set together, for the same three numbers: the tween reads its
    // start through one and writes through the other. These defaults leave the object alone.
    virtual vec3 get(const SceneObject& object) const { return vec3(0); }
    virtual void set(SceneObject& object, vec3 value) const {}
    // Worked out for each step, but it affects the duration only when _isSpeedBased is set.
    virtual float distance(vec3 now) const { return glm::distance(_value, now); }
    // Builds the movement from get and set. An override may move the object in another way, but
    // GetTween still needs get for the present value and set for the start value.
    virtual TweenStep change(Ref<SceneObject> object, vec3 to, float duration) const;

    Ref<SceneObject> _owner;
    // From 3, a _value of 2 ends at 5 when relative and at 2 otherwise.
    vec3 _value{0}, _valueStart{0};
    // Applies to the values shown along the way; GetTween sets _valueStart unrounded.
    bool _snapping = false; // whole numbers only
};

class AnimationSequenceStepTransformMove : public AnimationSequenceStepTransform {
    DESCRIBED(AnimationSequenceStepTransformMove, AnimationSequenceStepTransform)
    vec3 get(const SceneObject& object) const override { return object.localPosition(); }
    void set(SceneObject& object, vec3 value) const override { object.setLocalPosition(value); }
};

// Relative scales are added and not multiplied: from 2, a _value of 2 ends at 4.
class AnimationSequenceStepTransformScale : public AnimationSequenceStepTransform {
    DESCRIBED(AnimationSequenceStepTransformScale, AnimationSequenceStepTransform)
    vec3 get(const SceneObject& object) const override { return object.localScale(); }
    void set(SceneObject& object, vec3 value) const override { object.setLocalScale(value); }
};

class AnimationSequenceStepTransformRotate : public AnimationSequenceStepTransform {
    DESCRIBED(AnimationSequenceStepTransformRotate, AnimationSequenceStepTransform)
    vec3 get(const SceneObject& object) const override { return object.localEuler(); }
    void set(SceneObject& object, vec3 value) const override { object.setLocalEuler(value); }
    // Measures the angle between two rotations, since the plain distance between two triples of
    // angles can be large for rotations that are nearly alike.
    float distance(vec3 now) const override { return angleBetween(_value, now); }
    TweenStep change(Ref<SceneObject> object, vec3 to, float duration) const override;
    // Handed to rotateTo, and so decides the way the turn takes.
    TurnKind _rotateMode = TurnKind::Shortest;
};

// Takes x and y from the Rect's anchored position and z from the object's local position, so its
// target must have a Rect.
class AnimationSequenceStepRectTransformAnchorPos3D : public AnimationSequenceStepTransform {
    DESCRIBED(AnimationSequenceStepRectTransformAnchorPos3D, AnimationSequenceStepTransform)
    vec3 get(const SceneObject& object) const override;
    void set(SceneObject& object, vec3 value) const override;
    float distance(vec3 now) const override { return glm::distance(vec2(_value), vec2(now)); }
};

// Differs from its base only in set, which does not write z.
class AnimationSequenceStepRectTransformAnchorPos : public AnimationSequenceStepRectTransformAnchorPos3D {
    DESCRIBED(AnimationSequenceStepRectTransformAnchorPos, AnimationSequenceStepRectTransformAnchorPos3D)
    void set(SceneObject& object, vec3 value) const override;
};
