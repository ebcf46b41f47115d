// What cameras see, in metres.
// Given, and not called by the game yet
#pragma once
#include "engine/render/world/Camera.h"

namespace ExtensionsCameraOrthographic {
float GetWidth(Ref<Camera> camera);
float GetHeight(Ref<Camera> camera);
void SetWidth(Ref<Camera> camera, float width);
void SetHeight(Ref<Camera> camera, float height);
float GetOrthoSizeFromWidth(Ref<Camera> camera, float width);
float GetOrthoSizeFromHeight(Ref<Camera> camera, float height);
// The edges of the picture, for a camera that looks along z.
float Top(Ref<Camera> camera);
float Bottom(Ref<Camera> camera);
float Left(Ref<Camera> camera);
float Right(Ref<Camera> camera);
} // namespace ExtensionsCameraOrthographic

// Distances count both ways; fields of view are degrees from bottom to top.
namespace ExtensionsCameraPerspective {
vec2 SizeAtDistance(Ref<Camera> camera, float distance);
float SizeWidthAtDistance(Ref<Camera> camera, float distance);
float SizeHeightAtDistance(Ref<Camera> camera, float distance);
float FOVFitWidthAtDistance(Ref<Camera> camera, float width, float distance);
float FOVFitHeightAtDistance(Ref<Camera> camera, float height, float distance);
float FOVFitRectAtDistance(Ref<Camera> camera, vec2 rectSize, float distance);
vec3 GetPointInViewDirection(Ref<Camera> camera, float distance); // behind it for distances below 0
} // namespace ExtensionsCameraPerspective
