// The arrows that run over the ground to a place, and the large one that hops over it; and one beside whoever looks
// elsewhere.
#pragma once
#include "engine/scene/Component.h"

class SignRoom;
struct View;

// What a PointerArrowInput asks for, as it lies in this frame.
struct PointingInput {
    vec3 Start{0}, End{0};
    std::vector<vec3> Corners; // where his way turns, round walls and fences
    float OffsetStart = 0, OffsetEnd = 0;
    bool UseLowestY = false;
    float LocalScale = 1;
    bool IsBusy = false; // no arrow beside him
};

class Tutorial_Indicator_ArrowScroll : public Component {
    COMPONENT(Tutorial_Indicator_ArrowScroll, Component)
public:
    static void Show(const PointingInput& input); // for this frame on
    static void Hide();
    static bool EnsureInstance(); // made on first use in each scene

private:
    void Draw(const PointingInput& input);
    // Over the goal, and over prices and names that stand there; false where something hides it.
    bool PlaceMark(const View& view, const SignRoom& room, const PointingInput& input);
    size_t ShowWay(const View& view, const SignRoom& room, const PointingInput& input, float first, float length);
    void ShowAside(const View& view, const PointingInput& input);
    void Place(size_t number, vec3 place, quat rotation, float size);
    Ref<SceneObject> ArrowAt(size_t number);

    inline static Ref<Tutorial_Indicator_ArrowScroll> _INS;

    Ref<SceneObject> _arrow; // the first one; the others are copies of it
    Ref<SceneObject> _mark;  // hops over the goal
    Ref<SceneObject> _aside; // beside whoever looks elsewhere
    float _every = 2.2f;     // metres from the first to the next
    float _speed = 2;        // metres a second at which they run ahead
    std::vector<Ref<SceneObject>> _arrows;
    double _markedAt = 0; // when the player last saw his goal, on the game's clock
    float _lift = 0;      // metres that the mark stands higher than its goal asks for
};
using TutorialArrowScroll = Tutorial_Indicator_ArrowScroll;
