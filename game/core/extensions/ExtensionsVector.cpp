/*
 * Small calculations on vectors, angles, ranges, colours, boxes and texts, plus a random index.
 * They keep no state of their own, but the functions that draw within a range or a box advance the
 * shared gameRandom. secureIndex takes its bits from secureBytes instead, so it leaves that
 * sequence untouched.
 */
#include "game/core/extensions/ExtensionsVector.h"

#include "engine/base/Random.h"
#include "game/core/extensions/ExtensionsList.h"

size_t ExtensionsArray::secureIndex(size_t count) {
    // The largest multiple of count that fits; draws from there on are repeated, or the low
    // remainders would come up more often. If the highest draw were 255 and count 10, fair would
    // be 250, and 250 to 255 would be drawn again. The count must not be 0, as it divides.
    uint64_t bits, fair = UINT64_MAX - UINT64_MAX % count;
    do secureBytes({reinterpret_cast<uint8_t*>(&bits), sizeof bits});
    while (bits >= fair);
    return bits % count;
}

vec2 ExtensionsVector2::MultipliedBy(vec2 a, vec2 b) { return a * b; }
vec2 ExtensionsVector2::Rotate(vec2 v, float degrees) { return RotateRadians(v, degrees * pi / 180); }
vec2 ExtensionsVector2::RotateRadians(vec2 v, float radians) {
    float c = std::cos(radians), s = std::sin(radians);
    // A quarter turn takes (1, 0) to (0, 1).
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}
float ExtensionsVector2::ToAngle(vec2 v) {
    // x goes first, which measures from the y axis towards x: (1, 0) gives 90, while (-1, 0) gives
    // -90 and becomes 270 below.
    float angle = std::atan2(v.x, v.y) * 180 / pi;
    return angle < 0 ? angle + 360 : angle;
}
float ExtensionsVector2::RandomWithin(vec2 range) { return gameRandom.range(range); }
int ExtensionsVector2::RandomIntWithin(vec2 range) {
    // A range of 1.4 to 3.6 is rounded to 1 and 4, and so yields 1, 2 or 3.
    return gameRandom.range(roundToInt(range.x), roundToInt(range.y));
}
// Dividing by the squared length lets the line have any length but zero: (3, 4) on (2, 0) gives 6
// / 4 = 1.5 times the line, which is (3, 0).
vec2 ExtensionsVector2::ProjectOnLine(vec2 v, vec2 line) { return line * (dot(v, line) / dot(line, line)); }
bool ExtensionsVector2::InInside(vec2 range, float value) { return range.x <= value && value <= range.y; }
bool ExtensionsVector2::IsOutside(vec2 range, float value) { return value <= range.x || value >= range.y; }
vec3 ExtensionsVector2::ToV3PlaneXY(vec2 v) { return {v.x, v.y, 0}; }
vec3 ExtensionsVector2::ToV3PlaneXZ(vec2 v) { return {v.x, 0, v.y}; }
vec3 ExtensionsVector2::ToV3PlaneYZ(vec2 v) { return {0, v.x, v.y}; }

int ExtensionsVector2Int::RandomWithin(ivec2 range) { return gameRandom.range(range.x, range.y); }

vec3 ExtensionsVector3::XY(vec3 v) { return {v.x, v.y, 0}; }
vec3 ExtensionsVector3::XZ(vec3 v) { return {v.x, 0, v.z}; }
vec3 ExtensionsVector3::YZ(vec3 v) { return {0, v.y, v.z}; }
vec3 ExtensionsVector3::X(vec3 v) { return {v.x, 0, 0}; }
vec3 ExtensionsVector3::Y(vec3 v) { return {0, v.y, 0}; }
vec3 ExtensionsVector3::Z(vec3 v) { return {0, 0, v.z}; }
float ExtensionsVector3::XZMagnitude(vec3 v) { return length(vec2(v.x, v.z)); }
vec3 ExtensionsVector3::MultipliedBy(vec3 a, vec3 b) { return a * b; }
ivec3 ExtensionsVector3::RoundToInt(vec3 v) { return {roundToInt(v.x), roundToInt(v.y), roundToInt(v.z)}; }
// The conversion alone cuts towards zero, so the floor comes first: -1.5 becomes -2, not -1.
ivec3 ExtensionsVector3::FloorToInt(vec3 v) { return ivec3(glm::floor(v)); }
ivec3 ExtensionsVector3::CeilToInt(vec3 v) { return ivec3(glm::ceil(v)); }
float ExtensionsVector3::InverseLerp(vec3 a, vec3 b, vec3 value) {
    // The value is projected onto the way, so distance to the side does not count: from 0 to (10,
    // 0, 0), the value (3, 5, 0) gives 30 / 100 = 0.3. The two ends must differ.
    return clamp01(dot(value - a, b - a) / dot(b - a, b - a));
}
vec3 ExtensionsVector3::ProjectOnLine(vec3 v, vec3 line) { return line * (dot(v, line) / dot(line, line)); }
quat ExtensionsVector3::QuaternionLookDirection(vec3 direction) { return lookRotation(direction); }
quat ExtensionsVector3::Quaternion(vec3 eulers) { return fromEuler(eulers); }
vec3 ExtensionsVector3::EulerAngles(vec3 direction) {
    // A zero vector looks nowhere, so it is answered with zero angles before a rotation is built
    // from it.
    return sameVector(direction, vec3(0)) ? vec3(0) : toEuler(lookRotation(direction));
}
vec3 ExtensionsVector3::Direction(vec3 eulers) { return fromEuler(eulers) * axisForward; }

float ExtensionsColor::Magnitude(Color colour) { return colour.r + colour.g + colour.b + colour.a; }

vec3 ExtensionsBounds::RandomXZ(const Bounds& bounds) {
    float x = gameRandom.range(bounds.min.x, bounds.max.x);
    return {x, 0, gameRandom.range(bounds.min.z, bounds.max.z)};
}

std::string ExtensionsString::RemoveQuotes(std::string text) {
    // A lone quote is both first and last, so the length check keeps it as it is. One pair is
    // removed at most; quotes further in stay.
    bool quoted = text.size() > 1 && text.front() == '"' && text.back() == '"';
    return quoted ? text.substr(1, text.size() - 2) : text;
}
