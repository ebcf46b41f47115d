// What each collected item does on its way.
// Given, and not called by the game yet
#pragma once
#include "game/core/widgets/TweenPlacing.h"

class CCollectItem;

class CCollectStep {
    DESCRIBE_COMMON(CCollectStep, void)
public:
    virtual ~CCollectStep() = default;
    virtual const ClassInfo& type() const { return classInfo(); }
    virtual std::string displayName() const { return labelOf(type(), "CCollectStep"); }
    virtual void Apply(CCollectItem& item) const {}
};

class CCollectStepInterval : public CCollectStep {
    DESCRIBED(CCollectStepInterval, CCollectStep)
    void Apply(CCollectItem& item) const override;
    float _duration = 0;
};

class CCollectStepAction : public CCollectStep, public TweenPlacing {
    DESCRIBED(CCollectStepAction, CCollectStep)
public:
    std::string displayName() const override { return labelOf(type(), "CCollectStepAction"); }

private:
    void Apply(CCollectItem& item) const override;

protected:
    virtual TweenStep GetTween(CCollectItem& item) const { return {}; }
};

class CCollectStepActionScale : public CCollectStepAction {
    DESCRIBED(CCollectStepActionScale, CCollectStepAction)
    TweenStep GetTween(CCollectItem& item) const override;
    vec3 _value{1};
};

class CCollectStepActionMove : public CCollectStepAction {
    DESCRIBED(CCollectStepActionMove, CCollectStepAction)
public:
    NESTED_ENUM(Journey, Spawn, Return) // to its place in the swarm; to the destination

protected:
    TweenStep GetTween(CCollectItem& item) const override;
    vec3 startOf(CCollectItem& item) const;

    Journey _journey = Journey::Spawn;
    bool _startAtCenter = false; // of the swarm; otherwise:
    vec3 _startOffset{0};        // pixels from its place
};

// Not straight on, but past some points, given as parts of the way on each axis.
class CCollectStepActionMovePath : public CCollectStepActionMove {
    DESCRIBED(CCollectStepActionMovePath, CCollectStepActionMove)
    TweenStep GetTween(CCollectItem& item) const override;
    PathKind _pathType = PathKind::Linear;
    std::vector<vec3> _points; // for Bezier two, towards which it bends
};
