// Brings whoever has reached the bottom home before the player's eyes: both shoot up through his shaft, past all
// layers; then he flies out of it and lands where he already stands, and where he waits for himself: a stick that is
// still held would lead him into a stall unseen.
#pragma once
#include "engine/render/world/Camera.h"

namespace DiggerMode::Character {

class RideHome : public Component {
    COMPONENT(RideHome, Component)
public:
    // Right before he is put back to the surface. False where the earth isn't open to the eye.
    bool Begin();
    bool IsOn() const { return time >= 0; }

private:
    void onCreate() override;
    void onFrame() override;
    void onAfterFrame() override;
    vec3 PlaceInShaft(float height) const;
    void Rise();
    void Fly(float way);
    void Land();

    Ref<SceneObject> _figure;
    Ref<SceneObject> _lift; // rises through the shaft, and lights it

    vec3 body{0};            // place of the figure in the digger
    std::vector<vec3> shaft; // his way down from the lawn, a metre after the other
    float time = -1;         // seconds since he left the bottom; below 0 he isn't on his way
    Ref<Camera> camera;
    Camera::Eye eye; // as it was at the bottom, from the lift
};

} // namespace DiggerMode::Character
