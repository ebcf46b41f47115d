// What the player has brought home from the furthest world of a minigame, to stand over its booth. Nobody waits for it:
// its model comes while he looks at the yard, and it pops up. It likes to be stroked.
#pragma once
#include "engine/scene/Component.h"
#include "engine/task/Task.h"

struct Ray;

class Keepsake : public Component {
    COMPONENT(Keepsake, Component)
public:
    bool IsUnder(const Ray& finger) const;
    void Stroke();

private:
    void onFirstFrame() override { Watch().forget(); }
    std::string Model() const; // empty in the first world
    Task<> Watch();
    Task<> PopUp(std::string model, vec3 foot);

    std::string _minigame;            // its name
    std::vector<std::string> _models; // one a world, from the second on; they stand where this object does
    vec2 _size{2, 1.6f};              // metres that it may be wide and high
    float _after = 0.8f;              // seconds
};
