// Directions, by calculation and by chance.
// Given, and not called by the game yet
#pragma once
#include "engine/base/Ease.h"
#include "engine/describe/Describe.h"

ENUM(Direction2D, Left, Right)
ENUM(Direction4D, Left, Right, Forward, Backward)

namespace RandomUtils {
::Direction2D Direction2D();
::Direction4D Direction4D();
} // namespace RandomUtils

class Camera;
class Rect;

namespace GameUtils {
vec3 RotationDirection(quat rotation);        // where it looks
vec3 DirectionXY(quat rotation);              // the same on the level
float DirectionToEulersYByXZ(vec3 direction); // 0 to 360 degrees, from z towards x
float DirectionToEulersYByZX(vec3 direction); // from x towards z
// Lays an element of the interface over a box of the world. Without a camera, the first in the scene looks.
void RectransformFitBounds(Ref<Rect> rectTransform, const Bounds& bounds, Ref<Camera> camera);
} // namespace GameUtils

namespace EaseMapper {
Ease MapEase(int ease); // linear for unknown numbers
}
