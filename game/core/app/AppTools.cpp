/*
 * Answers small questions about the app and converts points between world, screen and canvas. The
 * conversions build on each other: world to screen, screen to a share of the screen, and that
 * share to canvas units.
 */
#include "game/core/app/AppTools.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Application.h"
#include "engine/services/Services.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "game/core/extensions/ExtensionsSceneObject.h"

void UtilsApp::RemoveAllChild(Ref<SceneObject> sceneObject) { ExtensionsTransform::DestroyChildren(sceneObject); }
int UtilsApp::GetAppVersion() {
    auto parts = split(Application::version, '.');
    int64_t number = 0;
    // A version without a dot has no second part and gives 0.
    if (parts.size() > 1) parseNumber(parts[1], number);
    return int(number);
}
bool UtilsApp::InternetAvaiable() { return services().connectivity.reachable(); }

vec3 UtilsApp::WorldToUISpace(Ref<Canvas> canvas, vec3 worldPos) {
    Ref<Camera> camera = Camera::main();
    if (!camera) return worldPos;
    vec2 screen(camera->toScreen(worldPos));
    // A depth of 0 is enough here, as the screen position is already the answer.
    if (!canvas->inWorld()) return {screen, 0}; // its world is the screen
    Ray ray = camera->ray(screen);
    vec3 facing = canvas->object().forward();
    float along = glm::dot(ray.direction, facing);
    // The line of sight runs almost along the canvas and never properly meets it; dividing by so
    // small a number would throw the point far away.
    if (std::abs(along) < 1e-6f) return worldPos;
    // Where the ray meets the canvas's plane: from the origin straight along z, with the canvas
    // facing z at a distance of 5, the factor is 5 / 1 and the point lies at z = 5.
    return ray.origin + ray.direction * (glm::dot(canvas->object().position() - ray.origin, facing) / along);
}
vec3 UtilsApp::WorldToCanvasPosition(Ref<Canvas> canvas, vec3 worldPosition) {
    Ref<Camera> camera = Camera::main();
    return camera ? ScreenToCanvasPosition(canvas, camera->toScreen(worldPosition)) : vec3(0);
}
vec3 UtilsApp::ViewportToCanvasPosition(Ref<Canvas> canvas, vec3 viewportPosition) {
    Ref<Rect> rect = canvas->get<Rect>();
    // Subtracting a half moves the zero point to the middle: (0.75, 0.5) on a canvas of 800 by 600
    // becomes (200, 0).
    return rect ? vec3((vec2(viewportPosition) - 0.5f) * rect->size(), 0) : vec3(0);
}
vec3 UtilsApp::ScreenToCanvasPosition(Ref<Canvas> canvas, vec3 screenPosition) {
    // Turns dots into a share of the screen, so 960 of 1920 is 0.5.
    return ViewportToCanvasPosition(canvas, vec3(vec2(screenPosition) / Interface::screenSize(), 0));
}
