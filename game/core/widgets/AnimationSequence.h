// An animation that is written in content, step by step:
//
//   AnimationSequence: {
//       actionOnEnable: [Restart], actionOnDisable: [Kill]
//       steps: [
//           { AnimationSequenceStepTransformScale: { value: 1, relative: false, duration: 0.3, ease: OutBack } }
//           { AnimationSequenceStepInterval: { duration: 1 } }
//           { AnimationSequenceStepCallback: { callback: Shop.Open } }
//       ]
//   }
//
// Given, and not called by the game yet
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/ui/Element.h"
#include "game/core/components/CachedComponent.h"
#include "game/core/widgets/TweenPlacing.h"

inline const EnumInfo& enumInfo(TweenUpdate*) {
    static const EnumInfo info("TweenUpdate", "Normal, Late, Fixed, Manual");
    return info;
}

class AnimationSequence;

class AnimationSequenceStep {
    DESCRIBE_COMMON(AnimationSequenceStep, void)
public:
    virtual ~AnimationSequenceStep() = default;
    virtual const ClassInfo& type() const { return classInfo(); }
    std::string displayName() const { return labelOf(type(), "AnimationSequenceStep"); }
    virtual void AddToSequence(AnimationSequence& owner, Tween& sequence) {}
};

class AnimationSequence : public CachedComponent {
    COMPONENT(AnimationSequence, CachedComponent)
public:
    // Makes the sequence when there is none that still runs or waits. Everything then stands where it will end, until
    // its step begins: that is what the steps after it count from.
    void InitSequence();
    Tween sequence();
    Ref<Rect> rectTransform() const { return get<Rect>(); }
    Ref<Graphic> graphic() const { return get<Graphic>(); }
    // These do nothing before that.
    void Play() { _sequence.play(); }
    void PlayForward() { _sequence.forwards(); }
    void PlayBackwards() { _sequence.backwards(); }
    void Pause() { _sequence.pause(); }
    void Restart() { _sequence.restart(); }

    // Several may be given; they happen in this order.
    NESTED_ENUM(ActionOnEnable, Complete, Restart, PlayFoward, PlayBackwards)
    NESTED_ENUM(ActionOnDisable, Pause, Kill)

private:
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override { _sequence.kill(); }

    std::vector<Owned<AnimationSequenceStep>> _steps;
    bool _isAutoKill = true; // ends for good when it is complete; the next time begins with new steps
    std::set<ActionOnEnable> _actionOnEnable;
    std::set<ActionOnDisable> _actionOnDisable;
    int _loopCount = 0; // -1: for ever
    LoopKind _loopType = LoopKind::Restart;
    TweenUpdate _updateType = TweenUpdate::Normal;
    bool _isIndependentUpdate = false; // runs on while the game stands still
    float _delay = 0;
    Tween _sequence;
};
