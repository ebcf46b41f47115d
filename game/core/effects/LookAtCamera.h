// Things in the world that turn towards the player's eye, so that their front can be read.
#pragma once
#include "game/core/components/CachedComponent.h"

struct View;

class LookAtCamera : public CachedComponent {
    COMPONENT(LookAtCamera, CachedComponent)
public:
    // Freely; only about the vertical; ignoring what is ahead; ignoring the side; flat like the picture, never askew.
    NESTED_ENUM(Direction, XYZ, Y, XY, YZ, Picture)
    void LookAt(Ref<SceneObject> cam);

private:
    void onEnable() override;
    void onDisable() override;
    float Readable(const View& view) const; // the part of its size that it shows
    void StayInPicture(const View& view);
    Direction _direction = Direction::XYZ;
    // Metres, of a sign to be read. Nearer by it shrinks and never fills the picture; at its sides, where it would be
    // cut and lie under buttons, it goes away.
    float _wholeFrom = 0;
    float _largest = 1;           // the times of its size that it grows to farther away, to be read from there
    bool _staysInPicture = false; // clear of its edge, wherever the eye goes
    vec3 _scale{1}, _place{0};
};

// Turns them all, once everything else has moved.
class LookAtCameraManager : public Component {
    COMPONENT(LookAtCameraManager, Component)
public:
    static void Init(); // the start of the game calls it
    static void Register(Ref<LookAtCamera> target);
    static void Unregister(Ref<LookAtCamera> target);

private:
    void onAfterFrame() override;

    static Ref<LookAtCameraManager> _instance;
    static std::vector<Ref<LookAtCamera>> _targets;
    static Ref<SceneObject> _cam;
};
