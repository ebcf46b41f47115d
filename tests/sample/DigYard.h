// A patch of ground to try walking, digging and blasting in. tests/plays/dig_yard.play plays it.
#pragma once
#include "engine/scene/Component.h"

class Animator;
class CapsuleMover;
class Joystick;
class Template;
class TerrainRuntime;

// Walks where the stick points, and digs the ground away below its feet.
class Digger : public Component {
    COMPONENT(Digger, Component)
public:
    void dig();
    void throwBall();
    void refill(); // the yard is as new
    float depth() const { return -object().position().y; }
    bool standing() const;

private:
    void onFrame() override;
    Task<> swing();

    Ref<Joystick> _stick;
    Ref<TerrainRuntime> _ground;
    Ref<Template> _ball;
    Ref<CapsuleMover> _mover;
    Ref<Animator> _figure;
    std::vector<float> _layerEnds{3, 8, 14, 22, 32, 44}; // metres down: what is dug shows the ground of its depth
    float _speed = 5;                                    // metres a second
    float falling = 0;
    bool swinging = false;
};

// Bursts when it has lain around for a while, and leaves a hole.
class BlastBall : public Component {
    COMPONENT(BlastBall, Component)
    void onCreate() override { callAfter(1.5f, &BlastBall::burst); }
    void burst();

    float _radius = 2.5f; // metres
};
