// Vectors, rotations and colours. The world is left-handed: x right, y up, z forward; angles are degrees.
#pragma once
#define GLM_FORCE_XYZW_ONLY
#include <glm/common.hpp>
#include <glm/ext/matrix_float4x4.hpp>
#include <glm/ext/quaternion_common.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/quaternion_geometric.hpp>
#include <glm/ext/quaternion_trigonometric.hpp>
#include <glm/ext/vector_float2.hpp>
#include <glm/ext/vector_float3.hpp>
#include <glm/ext/vector_float4.hpp>
#include <glm/ext/vector_int2.hpp>
#include <glm/ext/vector_int3.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

// The C library's <math.h> would bring std::lerp into the global namespace, against ours below; <cmath> has the rest.
#include <cmath>
#define _GLIBCXX_MATH_H 1

using glm::ivec2;
using glm::ivec3;
using glm::mat4;
using glm::quat;
using glm::vec2;
using glm::vec3;
using glm::vec4;

constexpr float pi = 3.14159265358979f;
constexpr vec3 axisRight{1, 0, 0}, axisUp{0, 1, 0}, axisForward{0, 0, 1};
const quat noRotation{1, 0, 0, 0};

// An sRGB colour with straight alpha, each part 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    // 0xRRGGBB.
    static constexpr Color hex(uint32_t rgb, float a = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, a};
    }
    // "#RRGGBB" or "#RRGGBBAA"; false and untouched when the text is neither.
    static bool parse(std::string_view text, Color& out);
    std::string text() const;

    Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    vec4 vector() const { return {r, g, b, a}; }
    bool operator==(const Color&) const = default;
};
Color mix(const Color& from, const Color& to, float t);

// An axis-aligned box; an empty one has min above max and grows by add().
struct Bounds {
    vec3 min{INFINITY}, max{-INFINITY};

    bool empty() const { return min.x > max.x; }
    vec3 center() const { return (min + max) * 0.5f; }
    vec3 size() const { return empty() ? vec3(0) : max - min; }
    void add(vec3 point) { min = glm::min(min, point), max = glm::max(max, point); }
    void add(const Bounds& other) { min = glm::min(min, other.min), max = glm::max(max, other.max); }
    bool contains(vec3 point) const;
    bool overlaps(const Bounds& other) const;
    // The box round this one once `matrix` has moved it.
    Bounds transformed(const mat4& matrix) const;
};

// Euler angles turn about z, then x, then y; they read back as 0..360.
quat fromEuler(vec3 degrees);
quat fromEuler(float x, float y, float z);
vec3 toEuler(quat rotation);
quat angleAxis(float degrees, vec3 axis);
quat lookRotation(vec3 forward, vec3 up = axisUp);
quat fromTo(vec3 from, vec3 to);
// Degrees; 0 for rotations that are practically equal.
float angleBetween(quat a, quat b);
float angleBetween(vec3 a, vec3 b);
// Compass direction of a vector: 0 along +z, growing towards +x.
float yawOf(vec3 direction);

// Zero for vectors too short to have a direction.
vec3 normalized(vec3 v);
vec2 normalized(vec2 v);
bool sameVector(vec3 a, vec3 b);
bool sameNumber(float a, float b);

float clamp01(float t);
float lerp(float from, float to, float t); // t is clamped to 0..1
vec3 lerp(vec3 from, vec3 to, float t);
quat slerp(quat from, quat to, float t);
vec3 slerp(vec3 from, vec3 to, float t); // turns the direction and blends the length
float inverseLerp(float from, float to, float value);
float wrap(float value, float length);     // into 0..length
float shortestAngle(float from, float to); // -180..180 degrees
float lerpAngle(float from, float to, float t);
vec3 projectOnPlane(vec3 v, vec3 normal);

// At most the given step, landing exactly.
float moveTowards(float current, float target, float step);
vec3 moveTowards(vec3 current, vec3 target, float step);
quat rotateTowards(quat current, quat target, float degrees);
vec3 rotateTowards(vec3 current, vec3 target, float radians, float lengthStep);

// A critically damped spring: reaches the target in about `time` seconds and never runs past it.
float damp(float current, float target, float& velocity, float time, float dt);
float dampAngle(float current, float target, float& velocity, float time, float dt);
vec2 damp(vec2 current, vec2 target, vec2& velocity, float time, float dt);
vec3 damp(vec3 current, vec3 target, vec3& velocity, float time, float dt);
struct Glide { // a number on such a spring
    float now = 0;
    float speed = 0; // a second
    float to(float wish, float time, float dt) { return now = damp(now, wish, speed, time, dt); }
    Glide& operator=(float place) { return *this = Glide{place}; } // at rest there
    operator float() const { return now; }
};

// To the nearest whole number, halves to the even one.
int roundToInt(double value);
double roundEven(double value);
