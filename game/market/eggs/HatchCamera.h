// The eye that sees nothing but the stage on which eggs hatch.
#pragma once
#include "engine/render/world/Camera.h"
#include "game/core/components/SingletonComponent.h"

class HatchCamera : public SingletonComponent<HatchCamera> {
    COMPONENT(HatchCamera, SingletonComponent<HatchCamera>)
public:
    static void Enabled() { Show(true); } // from where the player looks at the world
    static void Disable() { Show(false); }
    static Ref<Camera> GetCamera() { return hasInstance() ? Instance()->_camera : nullptr; }

private:
    bool keepAcrossScenes() const override { return false; }
    static void Show(bool isOn);

    Ref<SceneObject> _root; // all that is there only meanwhile
    Ref<Camera> _camera;
};
