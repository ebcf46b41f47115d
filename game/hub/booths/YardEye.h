// The player's eye in the yard. It takes in the whole row of booths on every screen, breathes a little, follows a
// finger, and flies into a stage.
#pragma once
#include "engine/scene/Component.h"

class Booth;

class YardEye : public Component {
    COMPONENT(YardEye, Component)
public:
    // A share of the way to the stage: 1 is right before it.
    void FlyTo(const Ref<Booth>& booth, float share);
    void FlyBack() { Fly(0, flight); }
    // The player comes home from there: in place of arriving from afar, the eye draws back from this stage.
    void ComeFrom(const Ref<Booth>& booth);
    Ref<Booth> Enters() const { return goal < 1 ? nullptr : booth; } // maybe none
    Ref<Booth> CameFrom() const { return left; }                     // none after a start

    void Pull(float metres); // to the right, as a finger does
    void LetGo() { isPulled = false; }

    float Edge() const;             // metres before the booths, where the lawn leaves the picture
    float Side(float before) const; // metres from the middle to the picture's side, so far before the booths

private:
    void onAfterFrame() override;
    static constexpr float flight = 0.35f; // seconds
    void Fly(float share, float seconds);
    float Seen() const;    // metres of the row from bottom to top
    float Further() const; // how often the usual distance a long row needs

    vec2 _room{14.9f, 7.7f}; // metres that are seen of the row, at least
    float _distance = 13.5f, _height = 3.3f, _aim = 1.6f;
    float time = 0;
    float pulled = 0; // metres
    bool isPulled = false;
    Ref<Booth> booth, left;
    float from = 0, goal = 0, flown = 1; // shares: of the way to the stage, and of the present flight
    float pace = 1 / flight;
};
