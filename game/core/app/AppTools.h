// What the app knows about itself, and where points of the world show on a canvas.
// Given, and not called by the game yet
#pragma once
#include "engine/scene/Component.h"

class Canvas;

namespace UtilsApp {
void RemoveAllChild(Ref<SceneObject> sceneObject);
int GetAppVersion();     // the second number of "1.7.2"
bool InternetAvaiable(); // what the system believes; nobody is asked

// The point of the canvas, in the world, behind which `worldPos` shows.
vec3 WorldToUISpace(Ref<Canvas> canvas, vec3 worldPos);
// In the canvas's units, from its middle.
vec3 WorldToCanvasPosition(Ref<Canvas> canvas, vec3 worldPosition);
vec3 ViewportToCanvasPosition(Ref<Canvas> canvas, vec3 viewportPosition); // 0 to 1 across the screen
vec3 ScreenToCanvasPosition(Ref<Canvas> canvas, vec3 screenPosition);
} // namespace UtilsApp
