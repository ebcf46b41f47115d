// How floating texts move: a list of these stands on their template, each with its part of the text's life.
//
//   animations: [
//       { TextAnimationScale: { durationRage: [0, 0.1] } }
//       { TextAnimationFade: { durationRage: [0.7, 1], fadeStart: 1, fadeEnd: 0 } }
//   ]
#pragma once
#include "engine/base/Curve.h"
#include "game/core/widgets/TweenPlacing.h"

class UI_TextBase_Floating;

class TextAnimation {
    DESCRIBE_COMMON(TextAnimation, void)
public:
    virtual ~TextAnimation() = default;
    virtual const ClassInfo& type() const { return classInfo(); }
    std::string displayName() const { return labelOf(type(), "TextAnimation"); }

    void Apply(Ref<UI_TextBase_Floating> textBase, Tween& sequence) const;
    virtual TweenStep GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const { return {}; }

protected:
    static constexpr float shortest = 0.01f; // seconds
    vec2 _durationRage{0, 1};                // begin and end, as parts of the text's life
};

class TextAnimationFade : public TextAnimation {
    DESCRIBED(TextAnimationFade, TextAnimation)
    TweenStep GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const override;
    float _fadeStart = 0, _fadeEnd = 1;
    Curve _curve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
};

class TextAnimationLocalMove : public TextAnimation {
    DESCRIBED(TextAnimationLocalMove, TextAnimation)
public:
    NESTED_ENUM(Point, Absolutely, Random)
    struct Config {
        RECORD(Config)
        Point type = Point::Absolutely;
        vec3 absolutePoint{0};
        float randomRadius = 0; // round the parent's middle
    };

private:
    TweenStep GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const override;
    vec3 point(const Config& config) const;

    Ref<SceneObject> _target; // the text itself when not given, here and below
    Config _startConfig, _endConfig;
    bool _is3D = false; // otherwise on the level z = 0
    Ease _ease = Ease::OutSine;
};

class TextAnimationMove : public TextAnimation {
    DESCRIBED(TextAnimationMove, TextAnimation)
public:
    NESTED_ENUM(MoveType, RandomInCircle, LocalMove)
    struct MoveLocalConfig {
        RECORD(MoveLocalConfig)
        MoveType startType = MoveType::RandomInCircle;
        float startRadius = 0;
        vec3 startPosition{0};
        MoveType endType = MoveType::LocalMove;
        float endRadius = 0;
        vec3 endPosition{0};
        bool is3D = false; // circles lie flat in the world, otherwise they face the screen
    };

private:
    TweenStep GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const override;

    Ref<SceneObject> _target;
    MoveType _type = MoveType::RandomInCircle; // away from where it is, or between two local places
    float _radius = 1.25f;
    MoveLocalConfig _localConfig;
    bool _is3D = false;
    Ease _ease = Ease::OutSine;
};

class TextAnimationScale : public TextAnimation {
    DESCRIBED(TextAnimationScale, TextAnimation)
    TweenStep GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const override;

    Ref<SceneObject> _target;
    float _scaleStart = 0.3f, _scaleEnd = 1;
    bool _relative = false; // to the size it has
    bool _useCurve = false;
    Ease _ease = Ease::OutBack;
    Curve _curve;
};
