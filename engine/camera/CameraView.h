// A place to look from, on an object of its own. Of all that are switched on, a CameraDirector shows the one with the
// highest priority, and of equals the one that was switched on last.
#pragma once
#include "engine/scene/Component.h"

class CameraView : public Component {
    COMPONENT(CameraView, Component)
public:
    int priority() const { return _priority; }
    void setPriority(int priority) { _priority = priority; }
    float fieldOfView() const { return _fieldOfView; } // degrees; 0 leaves the camera its own
    void setFieldOfView(float degrees) { _fieldOfView = degrees; }

    // Trembles for as long as it is set: metres, and swings a second.
    void setNoise(float strength, float pace = 1) { _noise = {strength, pace}; }
    vec2 noise() const { return _noise; }

    static Ref<CameraView> best();

protected:
    void onEnable() override;
    void onDisable() override;

private:
    int _priority = 10;
    float _fieldOfView = 0;
    vec2 _noise{0, 1};
};
