// Moves the scene's camera for the game: fingers turn it round its hero, and it goes behind or before him on demand.
#pragma once
#include "engine/camera/OrbitRig.h"
#include "game/core/components/SingletonComponent.h"

class CharacterBase;

class CameraManager : public SingletonComponent<CameraManager> {
    COMPONENT(CameraManager, SingletonComponent<CameraManager>)
public:
    // Whoever wants the view to stand still answers false; of several the last one counts.
    static inline Event<bool&> IsControllable;

    Ref<SceneObject> cameraTransform() const { return &_freeLook->object(); }
    // How far a finger went in this frame, to the side and up. It turns the view for this frame only.
    void UpdateInput(vec2 input);
    float YAxis() const { return _freeLook->vertical(); } // from the lowest ring, 0, to the highest, 1
    void UpdateYAxis(float yAxis) { _freeLook->setVertical(yAxis); }

    void ResetCamera(Ref<SceneObject> player); // behind him
    void CameraWin(Ref<SceneObject> player);   // before him, face to face

protected:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;

private:
    void Place(vec3 position);
    void SetCollides(Ref<CharacterBase> character, bool collides);
    Task<> LookAt(Ref<CharacterBase> character);

    Ref<OrbitRig> _freeLook; // on the scene's camera
    vec3 _offset{0, 7, -10}; // metres, from the player as he looks
};
