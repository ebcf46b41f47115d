// Who walks over the lawn: the player's figure, and those who stroll about by themselves.
#pragma once
#include "engine/scene/Component.h"

class Animator;
class CapsuleMover;
class Joystick;

// Somebody for whom strollers make way.
class Afoot : public Component {
    COMPONENT(Afoot, Component)
    void onEnable() override;
    void onDisable() override;
};

// Goes where the stick or the keys point, as the camera sees it. It takes its feet a moment to start and to stop.
class Walker : public Afoot {
    COMPONENT(Walker, Afoot)
    void onFrame() override;
    void Fall(float dt);

    Ref<Joystick> _stick;
    Ref<CapsuleMover> _mover;
    Ref<Animator> _figure;
    float _speed = 4.5f; // metres a second
    vec3 _velocity{0};   // over the ground
    float _falling = 0;
};

// Wanders from place to place on flat ground, rests in between, and makes way for all others.
class Stroller : public Afoot {
    COMPONENT(Stroller, Afoot)
protected:
    void onFirstFrame() override { _goal = Place(); }
    virtual vec2 NextPlace(); // any of its places
    virtual float NextRest(); // seconds before it goes there
    vec2 Place() const;       // where it is

    std::vector<vec2> _places; // x and z in the space of its parent
    float _speed = 1;          // metres a second
    float _turning = 240;      // degrees a second
    bool _eases = false;       // begins and ends each way gently

private:
    void onFrame() override;
    vec3 Aside() const; // out of those who stand too near

    vec2 _rest{2, 7};   // seconds, least and most
    float _pace = 0.5f; // "Speed" of its Animator on the way
    float _room = 1;    // metres to the middle of others
    Ref<Animator> _figure;
    vec2 _goal{0};
    float _resting = 0;
    float _haste = 0; // part of its speed
};
