// Brings whoever has reached the bottom home before the player's eyes: he lifts his cup, both shoot up through his
// shaft, past all layers; then he flies out of it and lands where he already stands, and where he waits for himself: a
// stick that is still held would lead him into a stall unseen.
#pragma once
#include "engine/render/world/Camera.h"

namespace DiggerMode::Character {

class RideHome : public Component {
    COMPONENT(RideHome, Component)
public:
    // Right before he is put back to the surface, from the floor on which his friends and treasures stand round this
    // place, even if he has just dug it away. False where the earth isn't open to the eye.
    bool Begin(vec3 party);
    bool IsOn() const { return time >= 0; }

private:
    struct Throw {
        float way, height; // part of its time in the air; metres over his hands
    };
    void onCreate() override;
    void onFrame() override;
    void onAfterFrame() override;
    vec3 PlaceInShaft(float height) const;
    void Rise();
    static quat Twirls(float way);
    Throw CupInAir() const;
    void LiftCup();
    void Fly(float way);
    void Land();

    Ref<SceneObject> _figure;
    Ref<SceneObject> _lift; // rises through the shaft, and lights it
    Ref<SceneObject> _cup;  // over his head, on the lift

    vec3 body{0};            // place of the figure in the digger
    float from = 0, to = 0;  // heights: where he was as he reached the bottom, and where he stands there
    std::vector<vec3> shaft; // his way down from the lawn, a metre after the other
    float time = -1;         // seconds since he left the bottom; below 0 he isn't on his way
    Ref<Camera> camera;
    Camera::Eye eye;          // as it was at the bottom, from the lift
    vec3 toParty{0};          // how far beside him it looks there
    quat toBoth = noRotation; // from there to the middle of him and his cup
};

} // namespace DiggerMode::Character
