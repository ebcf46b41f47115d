/*
 * Converts between points in the world, on the screen and on a canvas. Canvas and Camera are
 * shared defaults: Initialize fills them after the first scene, and orPlayers calls it again when
 * a default is needed but empty. Results on a canvas are reached through a screen point, which
 * toLocal then turns into the canvas's own coordinates.
 */
#include "game/core/extensions/UtilsGUI.h"

#include "engine/scene/Application.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "game/core/extensions/ExtensionsRect.h"

namespace UtilsGUI {
Ref<::Rect> Canvas;
Ref<::Camera> Camera;

void Initialize() {
    // Only an empty default is searched for, so one that is already set survives further calls.
    if (!Canvas) {
        // A canvas in the world is taken only while there is none yet, but each one on the screen
        // replaces the last: world, screen A, screen B ends with B.
        for (const Ref<::Canvas>& canvas : World::findAll<::Canvas>())
            if (!Canvas || !canvas->inWorld()) Canvas = canvas->get<::Rect>();
    }
    if (!Camera) Camera = ::Camera::main();
    // Any camera in the scene will do when none is the main one.
    if (!Camera) Camera = World::find<::Camera>();
}
static const Application::StartHook start(Application::Start::AfterFirstScene, Initialize);

static Ref<::Rect> orPlayers(Ref<::Rect> canvas) {
    // A canvas passed in wins and causes no search. The conversions use the result directly, so
    // one must exist by then.
    if (!canvas && !Canvas) Initialize();
    return canvas ? canvas : Canvas;
}
static Ref<::Camera> orPlayers(Ref<::Camera> camera) {
    if (!camera && !Camera) Initialize();
    return camera ? camera : Camera;
}

vec2 WorldToScreenPoint(vec3 worldPoint, Ref<::Camera> camera) { return vec2(orPlayers(camera)->toScreen(worldPoint)); }
vec2 WorldToAnchoredPoint(vec3 worldPoint, Ref<::Rect> canvas, Ref<::Camera> camera) {
    return orPlayers(canvas)->toLocal(WorldToScreenPoint(worldPoint, camera));
}
vec2 RectTransformToAnchoredPoint(Ref<::Rect> rectTransform, Ref<::Rect> canvas) {
    return orPlayers(canvas)->toLocal(ExtensionsRectTransform::ToScreen(rectTransform));
}
vec2 ScreenToAnchoredPoint(vec3 screenPoint, Ref<::Rect> canvas) {
    return orPlayers(canvas)->toLocal(vec2(screenPoint));
}
Ray RectTransformToRay(Ref<::Rect> rectTransform, Ref<::Camera> camera) {
    return orPlayers(camera)->ray(ExtensionsRectTransform::ToScreen(rectTransform));
}
} // namespace UtilsGUI
