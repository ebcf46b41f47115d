// Fingers on the free part of the screen: one turns the view, two bring it nearer or take it farther.
#pragma once
#include <map>

#include "engine/tween/Tween.h"
#include "game/hub/walking/CameraDrag.h"

class ZTL_CameraPinchZoom : public CameraDrag, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(ZTL_CameraPinchZoom, CameraDrag)
public:
    float ZoomFactor() const { return _zoomFactor; } // by which all ways of the eye become longer
    void ApplyZoom(float factor) { _zoomFactor = factor; }
    void ZoomToImmediately(float factor) { _zoomTween.kill(), ApplyZoom(factor); }
    void ZoomTo(float target, float seconds, Ease ease);
    bool IsFingerZoomLastTime() const { return _isFingerZoomLastTime; } // the player has chosen it

private:
    void onCreate() override;
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onDrag(const PointerEvent& event) override;
    void AskForPinch();
    float Distance() const;

    float _zoomSpeed = 0.01f; // for a pixel of a screen that is 1080 high
    float _minZoomFactor = 0.75f, _maxZoomFactor = 3;

    std::map<int, vec2> _fingers; // where they are
    float _zoomFactor = 1;
    bool _isFingerZoomLastTime = false;
    Tween _zoomTween;
};
