// The arrows that run over the ground to a place. A large one hops over it, and leads alone from near by; whoever looks
// elsewhere has one beside him.
#pragma once
#include "engine/scene/Component.h"
#include "game/hub/lessons/PointingInput.h"

class AsideArrow;
class GoalMark;
class SignRoom;
struct View;

class Tutorial_Indicator_ArrowScroll : public Component {
    COMPONENT(Tutorial_Indicator_ArrowScroll, Component)
public:
    static void Show(const PointingInput& input); // for this frame on
    static void Hide();
    static bool EnsureInstance(); // made on first use in each scene

private:
    void Draw(const PointingInput& input);
    size_t ShowWay(const View& view, const SignRoom& room, const PointingInput& input, float first, float length);
    void Place(size_t number, vec3 place, quat rotation, float size);
    Ref<SceneObject> ArrowAt(size_t number);

    inline static Ref<Tutorial_Indicator_ArrowScroll> _INS;

    Ref<SceneObject> _arrow; // the first one; the others are copies of it
    Ref<GoalMark> _mark;
    Ref<AsideArrow> _aside;
    float _every = 2.2f; // metres from the first to the next
    float _speed = 2;    // metres a second at which they run ahead
    float _lost = 0;     // seconds in which he hasn't seen his goal
    std::vector<Ref<SceneObject>> _arrows;
};
using TutorialArrowScroll = Tutorial_Indicator_ArrowScroll;
