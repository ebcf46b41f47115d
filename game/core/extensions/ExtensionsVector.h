// Vectors, colours, boxes and texts: what the games ask of them beyond engine/base/Maths.h.
// Given, and not called by the game yet
#pragma once
#include <string>

#include "engine/base/Maths.h"

// A range is a vector too: from x to y.
namespace ExtensionsVector2 {
vec2 MultipliedBy(vec2 a, vec2 b);
vec2 Rotate(vec2 v, float degrees); // counter-clockwise
vec2 RotateRadians(vec2 v, float radians);
float ToAngle(vec2 v); // 0 along y, 90 along x; below 360
float RandomWithin(vec2 range);
int RandomIntWithin(vec2 range); // between the nearest whole numbers, the upper one excluded
vec2 ProjectOnLine(vec2 v, vec2 line);
bool InInside(vec2 range, float value);
bool IsOutside(vec2 range, float value); // the ends count as both
vec3 ToV3PlaneXY(vec2 v);
vec3 ToV3PlaneXZ(vec2 v);
vec3 ToV3PlaneYZ(vec2 v);
} // namespace ExtensionsVector2

namespace ExtensionsVector2Int {
int RandomWithin(ivec2 range); // the upper end excluded
}

namespace ExtensionsVector3 {
vec3 XY(vec3 v); // the others become 0
vec3 XZ(vec3 v);
vec3 YZ(vec3 v);
vec3 X(vec3 v);
vec3 Y(vec3 v);
vec3 Z(vec3 v);
float XZMagnitude(vec3 v);
vec3 MultipliedBy(vec3 a, vec3 b);
ivec3 RoundToInt(vec3 v); // halves to the even one
ivec3 FloorToInt(vec3 v);
ivec3 CeilToInt(vec3 v);
float InverseLerp(vec3 a, vec3 b, vec3 value); // how far along the way from a to b, 0 to 1
vec3 ProjectOnLine(vec3 v, vec3 line);
quat QuaternionLookDirection(vec3 direction);
quat Quaternion(vec3 eulers);
vec3 EulerAngles(vec3 direction); // of who looks that way
vec3 Direction(vec3 eulers);
} // namespace ExtensionsVector3

namespace ExtensionsColor {
float Magnitude(Color colour); // the sum of all four parts
}
namespace ExtensionsBounds {
vec3 RandomXZ(const Bounds& bounds); // at height 0
}
namespace ExtensionsString {
std::string RemoveQuotes(std::string text); // those round the whole text
}
