// They fly about up there. Every hundred metres or so, and while he rests, one comes beside who climbs, greets him and
// flies on: each time somebody else, whom he hasn't seen yet.
#pragma once
#include "engine/scene/Component.h"

class SkyVisitors : public Component {
    COMPONENT(SkyVisitors, Component)
public:
    bool HasCome() const { return time >= 0; } // one of them

private:
    void onFirstFrame() override;
    void onFrame() override;
    static bool HasRoom(vec3 hero);
    void Come();
    void Fly();
    void Leave();
    vec3 Place() const; // metres from the player
    static float Slope();
    Ref<SceneObject> Visitor() const { return visitors[size_t(next) % visitors.size()]; }

    Ref<SceneObject> _top;               // of the tower
    std::vector<std::string> _greetings; // an impact for each, in turn
    float _first = 22, _every = 100;     // metres up the ladder
    // Metres from the player, clear of balconies: right, up and to the tower. If the eye is on his left, it is
    // mirrored.
    vec3 _beside{-3.4f, 1.5f, -0.6f};

    std::vector<Ref<SceneObject>> visitors; // all that stand below its object
    int next = 0;                           // of them; each start begins with another one
    float due = 0;                          // metres up the ladder, for the next one
    float side = 1, room = 1;               // a narrow picture has less of it beside him
    float time = -1;                        // seconds since he has come; below 0: nobody is there
    double left = -INFINITY;                // when the last one was gone
    bool hasGreeted = false;
};
