// Cameras that show just as much as is asked for.
// Given, and not called by the game yet
#pragma once
#include "engine/render/world/Camera.h"
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"

class CameraOrthographicFitRectTransform : public CachedComponent {
    COMPONENT(CameraOrthographicFitRectTransform, CachedComponent)
public:
    // The bounds appear where the target lies in the canvas. The pivot, 0 to 1, says which part of them stays in place
    // when the heights don't match.
    void Fit(Ref<Camera> camera, Ref<Rect> canvasRect, Ref<Rect> targetRect, const Bounds& bounds, vec2 fitPivot);
    void Fit(Ref<Camera> camera, Ref<Rect> canvasRect, Ref<Rect> targetRect, const Bounds& bounds, vec2 fitPivot,
             float duration, Ease ease);

private:
    void onDestroy() override { _sequence.kill(); }
    Tween _sequence;
};

class CameraPerspectiveFitView : public Component {
    COMPONENT(CameraPerspectiveFitView, Component)
public:
    // Glides to another view; an ended tween when there is no camera.
    Tween FitView(vec2 viewSize, float distance, float duration, Ease ease, std::function<void()> onStart = {},
                  std::function<void()> onComplete = {});

    NESTED_ENUM(CallMethod, WhenCreated, BeforeFirstFrame, WhenEnabled, None)

private:
    void onCreate() override { fitWhen(CallMethod::WhenCreated); }
    void onEnable() override { fitWhen(CallMethod::WhenEnabled); }
    void onFirstFrame() override { fitWhen(CallMethod::BeforeFirstFrame); }
    void fitWhen(CallMethod now);
    Ref<Camera> camera(); // on its object or below, or else the player's eye

    CallMethod _callMethod = CallMethod::WhenCreated;
    vec2 _viewSize{1};    // metres
    float _distance = 10; // metres
    Ref<Camera> _camera;
};
