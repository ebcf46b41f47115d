/*
 * Works out what a camera must show and sets it, at once or as a glide. The orthographic fit
 * changes size and position so that bounds in the world fill a rectangle on a canvas; its timed
 * form runs the instant one to learn where to go. The perspective fit changes only the field of
 * view, on one chosen event or on request.
 */
#include "game/core/world/CameraFits.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/Rect.h"
#include "game/core/extensions/ExtensionsCamera.h"

DESCRIBE(CameraOrthographicFitRectTransform) {}
DESCRIBE(CameraPerspectiveFitView) { FIELDS(_callMethod, _viewSize, _distance) }

void CameraOrthographicFitRectTransform::Fit(Ref<Camera> camera, Ref<Rect> canvasRect, Ref<Rect> targetRect,
                                             const Bounds& bounds, vec2 fitPivot) {
    using namespace ExtensionsCameraOrthographic;
    auto canvas = canvasRect->worldCorners(), target = targetRect->worldCorners();
    vec2 canvasSize(canvas[2] - canvas[0]), targetSize(target[2] - target[0]);
    vec2 size(bounds.size()), center(bounds.center());

    // The camera sees the whole canvas, the bounds only get the target's share: bounds 6 wide,
    // with a target of half the canvas, need a view 12 wide.
    SetWidth(camera, size.x * canvasSize.x / targetSize.x);
    float height = size.y * canvasSize.y / targetSize.y;
    // The height may only grow, so bounds that fit in width are not cut off above or below. Both
    // sizes are read again afterwards, as the view may have changed.
    if (height > GetHeight(camera)) SetHeight(camera, height);
    vec2 seen(GetWidth(camera), GetHeight(camera));

    // From the canvas's centre to the target's, as a part of the canvas: 300 to the right on a
    // width of 1200 is 0.25.
    vec2 offset = vec2(target[0] + target[2] - canvas[0] - canvas[2]) * 0.5f / canvasSize;
    vec2 pivot = fitPivot - 0.5f;
    // The offset brings the centres together, and the pivot shares out the spare height. With
    // bounds 4 high, room for 10 and pivot 0, the camera goes up by 3, so the bounds rest on the
    // target's lower edge. At 0.5 the pivot changes nothing.
    vec2 place = center - offset * seen + pivot * size - pivot * (targetSize.y / canvasSize.y) * seen;
    camera->object().setPosition({place, camera->object().position().z});
}

void CameraOrthographicFitRectTransform::Fit(Ref<Camera> camera, Ref<Rect> canvasRect, Ref<Rect> targetRect,
                                             const Bounds& bounds, vec2 fitPivot, float duration, Ease ease) {
    Ref<SceneObject> object = &camera->object();
    vec3 place = object->position();
    float size = camera->orthographicSize();
    // Measures the goal on the camera itself, which is then put back, so that the glide starts
    // from the old view.
    Fit(camera, canvasRect, targetRect, bounds, fitPivot);
    vec3 newPlace = object->position();
    float newSize = camera->orthographicSize();
    object->setPosition(place);
    camera->setOrthographicSize(size);

    // An older glide would pull the camera towards its own goal.
    _sequence.kill();
    _sequence = sequence();
    _sequence.append(moveTo(object, newPlace, duration, Space::World).ease(ease));
    _sequence.join(
        numberTo(camera, size, newSize, duration, [=](float s) { camera->setOrthographicSize(s); }).ease(ease));
}

Ref<Camera> CameraPerspectiveFitView::camera() {
    if (!_camera) _camera = object().getBelow<Camera>();
    if (!_camera) _camera = Camera::main();
    return _camera;
}
void CameraPerspectiveFitView::fitWhen(CallMethod now) {
    // Each event passes its own value, so None never fits by itself. The call to camera() also
    // fills the field used next.
    if (_callMethod != now || !camera()) return;
    _camera->setFieldOfView(ExtensionsCameraPerspective::FOVFitRectAtDistance(_camera, _viewSize, _distance));
}
Tween CameraPerspectiveFitView::FitView(vec2 viewSize, float distance, float duration, Ease ease,
                                        std::function<void()> onStart, std::function<void()> onComplete) {
    Ref<Camera> eye = camera();
    if (!eye) return {};
    float wanted = ExtensionsCameraPerspective::FOVFitRectAtDistance(eye, viewSize, distance);
    Tween glide =
        tween(numberTo(eye, eye->fieldOfView(), wanted, duration, [=](float f) { eye->setFieldOfView(f); }).ease(ease));
    if (onStart) glide.onStart(std::move(onStart));
    if (onComplete) glide.onComplete(std::move(onComplete));
    return glide;
}
