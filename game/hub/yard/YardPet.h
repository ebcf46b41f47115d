// A pet of the yard. It strolls before the booths, and rests with its face to the player; what else it does it is told.
#pragma once
#include "engine/scene/Component.h"

class Animator;
class YardPets;

class YardPet : public Component {
    COMPONENT(YardPet, Component)
public:
    void Wear(const std::string& model);
    const std::string& Model() const;

    // All places are x and z in the space of its parent.
    vec2 Place() const;
    vec2 Goal() const { return walks ? goal : Place(); }
    bool IsWalking() const { return walks; }
    float Rests() const; // across, where it stands or lands
    bool IsFree() const { return mood == Mood::Free; }
    bool IsRested() const { return IsFree() && !walks && left <= 0; }
    void GoTo(vec2 place, float hurry = 1);
    void MakeWay(float aside); // metres that it rests or lands too near to others
    // Another screen: at once, whatever it does. `nearer` metres closer to the eye, all of them so much closer
    // together.
    void Shift(float nearer, float together);
    void Ask(vec2 place, float seconds);                  // to be stroked, with a heart over it
    void Chase(const Ref<YardPet>& other, float seconds); // until it has it, or is tired
    void Stroke();                                        // hops, and turns about more and more often

private:
    enum class Mood { Free, Asks, Plays, Leaps };
    void onFirstFrame() override;
    void onFrame() override;
    void Walk(float dt);
    void Leap(float dt);
    vec2 Landing() const;
    void Rest();
    void Hop(int turns);

    float _speed = 1.3f; // metres a second
    vec2 _rest{2.5f, 8}; // seconds, least and most
    Ref<SceneObject> _heart;
    Ref<Animator> _figure;

    Ref<YardPets> others;
    Mood mood = Mood::Free;
    float left = 0; // seconds of resting, or of the present mood
    vec2 goal{0};
    bool walks = false;
    float hurry = 1; // times its speed
    Ref<YardPet> chased;
    int strokes = 0, turns = 0;
    float leap = 0; // seconds since it left the ground
    vec2 leapFrom{0};
    float sideways = 0; // metres to where it lands
};
