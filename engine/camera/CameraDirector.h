// Carries its camera to the best of the scene's views, and glides there when that becomes another one.
#pragma once
#include "engine/base/Ease.h"
#include "engine/camera/CameraView.h"

struct CameraBlend {
    RECORD(CameraBlend)
    Ease ease = Ease::InOutSine;
    float seconds = 2; // 0 cuts
};

class CameraDirector : public Component {
    COMPONENT(CameraDirector, Component)
public:
    // Of the next change; one that is on its way keeps its own.
    CameraBlend blend() const { return _blend; }
    void setBlend(CameraBlend blend) { _blend = blend; }
    Ref<CameraView> view() const { return live; }
    bool isBlending() const { return time < running.seconds; }

private:
    void onAfterFrame() override;

    CameraBlend _blend, running{Ease::Linear, 0};
    Ref<CameraView> live;
    float time = 0;
    vec3 fromPlace{0}; // where the glide began
    quat fromRotation = noRotation;
    float fromField = 0, ownField = 0;
};
