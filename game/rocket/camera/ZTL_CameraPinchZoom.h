// Fingers on the free part of the screen: one turns the view, two bring it nearer or take it farther.
#pragma once
#include <map>

#include "game/hub/walking/CameraDrag.h"
#include "game/rocket/spaces/ZTL_Static.h"

class ZTL_CameraPinchZoom : public CameraDrag, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(ZTL_CameraPinchZoom, CameraDrag)
    void onPointerDown(const PointerEvent& event) override { _fingers[event.pointer] = event.position; }
    void onPointerUp(const PointerEvent& event) override {
        _fingers.erase(event.pointer);
        ZTL_Static::IsPinchable = false;
    }
    void onDrag(const PointerEvent& event) override;
    float Distance() const;

    float _zoomSpeed = 10.8f; // for the height of the screen

    std::map<int, vec2> _fingers; // where they are
};
