// Leads the player to a place, with arrows, until he is there.
//
//   Tutorial_Arrow_Manager::PointTo({.Start = player, .End = shop, .OnReached = [] { ... }});
#pragma once
#include "engine/navigation/WayOnFoot.h"
#include "engine/scene/Component.h"

struct PointerArrowInput {
    Ref<SceneObject> Start, End;
    float OffsetStart = 2, OffsetEnd = 0; // metres from them to where the arrows begin, clear of his head, and end
    float ReachedThreshold = 1;           // metres
    std::function<void()> OnReached;
    std::function<void()> OnMissing; // one of them has gone
    bool UseLowestY = true;          // flat, at the lower of the two heights
    float Scale = 1;
    bool GivesWay = false; // to any place that has something for him
};

class Tutorial_Arrow_Manager : public Component {
    COMPONENT(Tutorial_Arrow_Manager, Component)
public:
    static void PointTo(PointerArrowInput input); // in place of the way that was shown before
    static void PointTo(const Ref<SceneObject>& start, const Ref<SceneObject>& end, float reachedThreshold,
                        std::function<void()> onReached = {}, std::function<void()> onMissing = {});
    static void Stop();
    static void StopLeadingTo(const Ref<SceneObject>& goal); // others may have pointed elsewhere since
    static void Arrive(const SceneObject& place);            // there, or at a part of it, however near he has come
    static void SetSeen(bool isSeen);                        // not while the player flies, and can't follow them
    static bool IsSeen() { return !_INS || _INS->_isSeen; }
    static void SetBusy(float seconds); // meanwhile he isn't told to turn round
    static bool HasRested();            // a breath since he was last led somewhere
    static void Rest(float seconds);    // meanwhile he isn't led to anything that can wait
    static bool IsPointing() { return _INS && _INS->object().activeSelf(); }
    static PointerArrowInput Way() { return IsPointing() ? _INS->_input : PointerArrowInput{}; } // to go on with later
    static bool GivesWay() { return IsPointing() && _INS->_input.GivesWay; }
    static Ref<SceneObject> Goal() { return IsPointing() ? _INS->_input.End : nullptr; }

private:
    static void EnsureInstance();
    void onAfterFrame() override;
    void onDisable() override;
    void End(std::function<void()> tell);

    inline static Ref<Tutorial_Arrow_Manager> _INS; // made on first use in each scene
    PointerArrowInput _input;
    WayOnFoot _way;
    bool _isSeen = true;
    double _busyUntil = 0, _restsUntil = 0; // on the game's clock
};
