/*
 * Converts between what a camera shows at some distance and the setting that makes it show that
 * much. The orthographic half rests on orthographicSize being half the height of the picture, the
 * perspective half on the vertical field of view. In both, widths are turned into heights and back
 * through the camera's aspect.
 */
#include "game/core/extensions/ExtensionsCamera.h"

float ExtensionsCameraOrthographic::GetHeight(Ref<Camera> camera) { return 2 * camera->orthographicSize(); }
float ExtensionsCameraOrthographic::GetWidth(Ref<Camera> camera) { return GetHeight(camera) * camera->aspect(); }
void ExtensionsCameraOrthographic::SetWidth(Ref<Camera> camera, float width) {
    camera->setOrthographicSize(GetOrthoSizeFromWidth(camera, width));
}
void ExtensionsCameraOrthographic::SetHeight(Ref<Camera> camera, float height) {
    camera->setOrthographicSize(GetOrthoSizeFromHeight(camera, height));
}
// A width of 16 at an aspect of 1.6 is a height of 10, so the size is 5.
float ExtensionsCameraOrthographic::GetOrthoSizeFromWidth(Ref<Camera> camera, float width) {
    return width / camera->aspect() * 0.5f;
}
float ExtensionsCameraOrthographic::GetOrthoSizeFromHeight(Ref<Camera>, float height) { return height * 0.5f; }
// A camera at y = 3 with size 5 has its top at 8 and its bottom at -2.
float ExtensionsCameraOrthographic::Top(Ref<Camera> camera) {
    return camera->object().position().y + camera->orthographicSize();
}
float ExtensionsCameraOrthographic::Bottom(Ref<Camera> camera) {
    return camera->object().position().y - camera->orthographicSize();
}
float ExtensionsCameraOrthographic::Left(Ref<Camera> camera) {
    return camera->object().position().x - GetWidth(camera) / 2;
}
float ExtensionsCameraOrthographic::Right(Ref<Camera> camera) {
    return camera->object().position().x + GetWidth(camera) / 2;
}

// The angle under which a height is seen.
static float angleOf(float height, float distance) {
    // Half the height over the distance is the tangent of half the angle. A height of 2 at
    // distance 1 gives twice 45, so 90 degrees.
    return 2 * std::atan(height / (2 * std::abs(distance))) * 180 / pi;
}

vec2 ExtensionsCameraPerspective::SizeAtDistance(Ref<Camera> camera, float distance) {
    // Dividing by 360 halves the angle and turns degrees into radians in one go. For 90 degrees at
    // distance 5 the height is 10.
    float height = 2 * std::abs(distance) * std::tan(camera->fieldOfView() * pi / 360);
    return {height * camera->aspect(), height};
}
float ExtensionsCameraPerspective::SizeWidthAtDistance(Ref<Camera> camera, float distance) {
    return SizeAtDistance(camera, distance).x;
}
float ExtensionsCameraPerspective::SizeHeightAtDistance(Ref<Camera> camera, float distance) {
    return SizeAtDistance(camera, distance).y;
}
float ExtensionsCameraPerspective::FOVFitWidthAtDistance(Ref<Camera> camera, float width, float distance) {
    // The field of view is vertical, so the width is first turned into the height that comes with
    // it.
    return angleOf(width / camera->aspect(), distance);
}
float ExtensionsCameraPerspective::FOVFitHeightAtDistance(Ref<Camera>, float height, float distance) {
    return angleOf(height, distance);
}
float ExtensionsCameraPerspective::FOVFitRectAtDistance(Ref<Camera> camera, vec2 rectSize, float distance) {
    float forHeight = angleOf(rectSize.y, distance);
    if (rectSize.x < rectSize.y) return forHeight;
    // The larger angle has room for both sides. For 4 by 2 at distance 2 and aspect 1, the height
    // needs about 53 degrees and the width 90, so 90 is returned.
    return std::max(forHeight, FOVFitWidthAtDistance(camera, rectSize.x, distance));
}
vec3 ExtensionsCameraPerspective::GetPointInViewDirection(Ref<Camera> camera, float distance) {
    return camera->object().position() + camera->object().forward() * distance;
}
