// What content says about one tween of a row: where it stands, how it moves, how often.
#pragma once
#include "engine/describe/Describe.h"
#include "engine/tween/TweenSteps.h"

inline const EnumInfo& enumInfo(LoopKind*) {
    static const EnumInfo info("LoopKind", "Restart, BackAndForth, Incremental");
    return info;
}
ENUM(AddType, Append, Join, Insert)

// What people call one class of a family: "Local Move" for TextAnimationLocalMove.
std::string labelOf(const ClassInfo& type, std::string_view family);

class TweenPlacing {
protected:
    void Place(Tween& sequence, TweenStep step) const;
    template<class T> static void describeTween(ClassBuilder<T>& d) {
        d.template field<AddType>("addType", &T::_addType);
        d.template field<float>("insertTime", &T::_insertTime);
        d.template field<float>("duration", &T::_duration);
        d.template field<Ease>("ease", &T::_ease);
        d.template field<int>("loopTime", &T::_loopTime);
        d.template field<LoopKind>("loopType", &T::_loopType);
    }

    AddType _addType = AddType::Append;
    float _insertTime = 0; // seconds
    float _duration = 1;   // seconds
    Ease _ease = Ease::Linear;
    int _loopTime = 0;
    LoopKind _loopType = LoopKind::Restart;
};
