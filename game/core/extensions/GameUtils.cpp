/*
 * Draws random directions, turns rotations into directions and directions into angles, fits an
 * interface element to a box in the world, and checks easing numbers. The angles come from
 * ExtensionsVector2::ToAngle, and the box's corners pass through the camera to the screen before
 * the element receives them.
 */
#include "game/core/extensions/GameUtils.h"

#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/core/extensions/ExtensionsRect.h"
#include "game/core/extensions/ExtensionsVector.h"

::Direction2D RandomUtils::Direction2D() { return ::Direction2D(gameRandom.range(0, 2)); }
::Direction4D RandomUtils::Direction4D() { return ::Direction4D(gameRandom.range(1, 5) - 1); }

vec3 GameUtils::RotationDirection(quat rotation) { return rotation * axisForward; }
// The height is dropped without stretching the rest, so the result gets shorter the more steeply
// the rotation looks up or down.
vec3 GameUtils::DirectionXY(quat rotation) { return RotationDirection(rotation) * vec3(1, 0, 1); }
// ToAngle counts from its second part, here z: (1, 0, 0) gives 90, and 0 in the function below,
// where the parts are swapped.
float GameUtils::DirectionToEulersYByXZ(vec3 d) { return ExtensionsVector2::ToAngle({d.x, d.z}); }
float GameUtils::DirectionToEulersYByZX(vec3 d) { return ExtensionsVector2::ToAngle({d.z, d.x}); }

void GameUtils::RectransformFitBounds(Ref<Rect> rectTransform, const Bounds& bounds, Ref<Camera> camera) {
    if (!camera) camera = World::find<Camera>();
    // With no camera given and none found, the element stays as it was.
    if (!camera) return;
    const vec3 &a = bounds.min, &b = bounds.max;
    std::vector<vec3> corners{{a.x, a.y, a.z}, {a.x, b.y, 0}, {b.x, b.y, b.z}, {b.x, a.y, 0}};
    for (vec3& corner : corners) corner = camera->toScreen(corner);
    ExtensionsRectTransform::SetWorldCornors(rectTransform, corners);
}

Ease EaseMapper::MapEase(int ease) {
    // Both ends are checked before the cast, so numbers outside the named curves never become an
    // Ease.
    return ease > int(Ease::Linear) && ease <= int(Ease::InOutBounce) ? Ease(ease) : Ease::Linear;
}
