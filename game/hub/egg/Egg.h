// The egg of all egg machines: it drops before the camera, bounces, rocks, breaks, jumps up and bursts. Then the pet
// shows.
//
//   egg->PlaceAtScreenCenter(camera, 5);
//   egg->Hatch(1, [self = Ref<Gacha>(this)] { if (self) self->ShowPet(); });
#pragma once
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"

class Camera;

class Egg : public CachedComponent {
    COMPONENT(Egg, CachedComponent)
public:
    vec3 PlaceAtDst(float dst) const; // in the middle of the player's eye, this far ahead at scale 1
    void PlaceAtScreenCenter(Ref<Camera> cam, float screenZ); // facing the camera
    // Ends with the object switched off, to be used again.
    void Hatch(float offsetJump, std::function<void()> OnComplete);
    void Knock() { Rock(1); } // from outside: it answers, and takes its time
    void Load();              // measures the whole egg

    // Its way down to a stand, next in a show: the shell gives way each time it touches the ground.
    static void Land(Tween& show, const Ref<SceneObject>& shell, TweenStep fall);
    static void ShowCracks(const Ref<SceneObject>& cracks, size_t count); // the first of those below it
    static void ShowFace(SceneObject& pet, quat eye);                     // however it whirls about; in each frame

    // Given, and not called by the game yet
    float WorldScale() const { return _worldScale; }
    void SetWorldScale(float scale) { _worldScale = std::max(0.001f, scale); }

private:
    void onDestroy() override { _sequenceHatch.kill(); }
    void AddShake(int number, float at, quat upright); // seconds after the start
    void Rock(float strength);

    Ref<SceneObject> _goDefault, _goBroken;
    Ref<SceneObject> _cracks;    // holds one for each shake, as long as there are any
    Ref<Template> _vfxPrototype; // appears at each shake
    Color _shell;                // of the pieces that fly off
    float _shakeAngle = 45;      // degrees
    int _shakeCount = 5;
    float _shakeDuration = 0.2f, _shakeDelay = 0.3f; // seconds of a tilt, and of the rest after each shake
    float _worldScale = 1;
    Bounds _bounds;
    Tween _sequenceHatch;
};
