// The eye that sees nothing but the stage on which eggs hatch.
#pragma once
#include "engine/render/world/Camera.h"
#include "engine/render/world/Look.h"
#include "engine/tween/Tween.h"
#include "game/core/components/SingletonComponent.h"

struct RarityConfig;

class HatchCamera : public SingletonComponent<HatchCamera> {
    COMPONENT(HatchCamera, SingletonComponent<HatchCamera>)
public:
    static void Enabled() { Show(true); } // from where the player looks at the world
    static void Disable() { Show(false); }
    // On an egg while it cracks: more and more light in the colours of what is in it comes out.
    static void CloseIn(const RarityConfig& rarity);
    static void StepBack(); // there is more to be seen
    static Ref<Camera> GetCamera() { return hasInstance() ? Instance()->_camera : nullptr; }

private:
    bool keepAcrossScenes() const override { return false; }
    static void Show(bool isOn);

    Ref<SceneObject> _root; // all that is there only meanwhile
    Ref<Camera> _camera;
    Tween _closingIn;
    std::optional<Look> _light; // of the stage, before it tells anything
};
