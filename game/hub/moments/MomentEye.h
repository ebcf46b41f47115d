// Where a moment is seen from: on the way from the player's own eye round the middle of things, and back. It goes by
// angle and distance, so never through him. Only the picture moves; the camera's object, ears and steering stay.
#pragma once
#include "engine/render/world/Camera.h"

class MomentEye {
public:
    struct Place {
        RECORD(Place)
        float distance = 0;      // metres from the middle; 0: the player's own eye
        float lens = 0;          // degrees of view from which he is that large; wider ones come nearer. 0: none does
        float height = 0;        // metres above it
        float aim = 0;           // metres above it, looked at
        float turn = 0;          // degrees round it, from the player's own eye, or from him where he stands beside it
        float sunny = 0;         // metres of free view that are given up for seeing him from where the sun is
        bool leavesHero = false; // for something that happens where he isn't
        float there = 400, back = 500; // milliseconds

        Place towards(const Place& next, float part) const; // of the way there
    };

    // From a side with a free view.
    void begin(const Place& place, vec3 middle, std::optional<vec3> hero); // who stands beside the middle
    void moveTo(const Place& next, float heading);                         // degrees; whatever stands there
    void show(vec3 middle, float way);                                     // 0: the player's own eye, 1: its own place
    void end();
    float heading() const { return yaw; } // degrees; from the middle to its own place

private:
    float free(vec3 middle, float heading, LayerMask walls) const;
    float freeView(vec3 middle, float heading, const Ref<SceneObject>& seen) const;

    Place place;
    float yaw = 0, reach = 0;
    Ref<Camera> camera;
    bool isAway = false; // from the player's own eye
};
