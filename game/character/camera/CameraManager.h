// Moves the scene's camera for the game: fingers turn it round its hero, and it goes behind or before him on demand.
#pragma once
#include "engine/camera/CameraDirector.h"
#include "engine/camera/OrbitRig.h"
#include "game/core/components/SingletonComponent.h"

class CameraTutorial;
class CharacterBase;

class CameraManager : public SingletonComponent<CameraManager> {
    COMPONENT(CameraManager, SingletonComponent<CameraManager>)
public:
    // Whoever wants the view to stand still answers false; of several the last one counts.
    static inline Event<bool&> IsControllable;

    Ref<SceneObject> cameraTransform() const { return &_freeLook->object(); }
    // How far a finger went in this frame, to the side and up. It turns the view for this frame only.
    void UpdateInput(vec2 input);
    void Turn(vec2 input); // the same, whatever IsControllable says
    void UpdateYAxis(float yAxis) { _freeLook->setVertical(yAxis); }

    void ResetCamera(Ref<SceneObject> player); // behind him
    void ResetCamera() { ResetCamera(_freeLook->target()); }
    void CameraWin(Ref<SceneObject> player);                   // before him, face to face
    void SetPositionAndRotation(vec3 position, quat rotation); // from the next frame on

    // ---- other views; they are seen where the camera has a CameraDirector ----
    static void Deactive() { SetActive(false); } // it stands still
    static void Active() { SetActive(true); }
    void SwapBlendType(float duration, Ease style); // of changes between views, in seconds
    void FallBackBlend();
    Ref<OrbitRig> Collider() const { return _freeLook; } // keeps the eye out of walls by itself

    // Given, and not called by the game yet
    float YAxis() const { return _freeLook->vertical(); } // from the lowest ring, 0, to the highest, 1
    void DisableCamera() { _freeLook->setPriority(0); }   // any other one goes before it
    void EnableCamera() { _freeLook->setPriority(10); }
    // Cuts to another view for so many seconds, and glides back. The rig needs an object of its own for that.
    static void JumpScareCamera(Ref<CameraView> vCam, float duration, float blendDuration, Ease style);
    // Glides from another view to the place behind the player.
    static void FallbackFreeLook(Ref<CameraView> current, float blendDuration, Ease style);
    Ref<::CameraTutorial> CameraTutorial() const { return _cameraTutorial; }

protected:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;
    void onDestroy() override;

private:
    static void SetActive(bool isActive);
    void Place(vec3 position);
    void SetCollides(Ref<CharacterBase> character, bool collides);
    Task<> LookAt(Ref<CharacterBase> character);
    Task<> CutTo(Ref<CameraView> view, float duration, CameraBlend back);
    Task<> GlideBack(Ref<CameraView> from, CameraBlend blend, CameraBlend usual);

    Ref<OrbitRig> _freeLook;    // on the scene's camera
    Ref<CameraDirector> _brain; // as well; none where there is only one view
    Ref<::CameraTutorial> _cameraTutorial;
    CameraBlend _defaultBlend; // as the scene has it
    vec3 _offset{0, 7, -10};   // metres, from the player as he looks
};
