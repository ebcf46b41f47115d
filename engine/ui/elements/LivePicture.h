// Somebody alive in the interface: what stands on its stage, far from the world, is drawn anew for each picture.
#pragma once
#include "engine/render/gpu/Framebuffer.h"
#include "engine/ui/Element.h"

class LivePicture : public Graphic {
    COMPONENT(LivePicture, Graphic)
public:
    // Its middle is seen at the foot of the picture, by an eye that looks along its z axis. Who stands there has to be
    // on its layer.
    const Ref<SceneObject>& stage() const { return _stage; }

    void draw(Painter& painter, const Spot& spot) override;
    void film();             // before the interface is drawn
    static bool isAwaited(); // one was asked for, and comes with the next frame

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

    float _height = 1.8f; // metres that are seen, from bottom to top
    float _ground = 0.2f; // and of these below the stage

    Ref<SceneObject> _stage;
    vec2 wanted{0}; // pixels; 0 while nobody sees it
    int session = 0;
    Framebuffer smooth, finished;
    std::unique_ptr<Texture> texture;
};
