/*
 * Sets the camera's pose and field of view from the best view in each frame. When another view
 * becomes the best, the glide starts from wherever the camera is then, even in the middle of an
 * earlier one.
 */
#include "engine/camera/CameraDirector.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"

DESCRIBE(CameraBlend) { FIELDS(ease, seconds) }
DESCRIBE(CameraDirector) {
    FIELDS(_blend)
    d.order(-40); // after the rigs
}

void CameraDirector::onAfterFrame() {
    Ref<CameraView> best = CameraView::best();
    if (!best) return;
    Ref<Camera> camera = get<Camera>();
    // Zero marks the first view found: it is shown without a glide.
    if (ownField == 0) {
        ownField = camera->fieldOfView();
    } else if (best != live) {
        running = _blend;
        time = 0;
        fromPlace = object().position();
        fromRotation = object().rotation();
        fromField = camera->fieldOfView();
    }
    live = best;
    time += gameClock.deltaTime;
    // With 0 seconds isBlending() is false, so nothing is divided by zero.
    const float part = isBlending() ? ease(running.ease, time / running.seconds) : 1;
    const SceneObject& to = live->object();
    object().setPose(lerp(fromPlace, to.position(), part), slerp(fromRotation, to.rotation(), part));
    camera->setFieldOfView(lerp(fromField, live->fieldOfView() > 0 ? live->fieldOfView() : ownField, part));
}
