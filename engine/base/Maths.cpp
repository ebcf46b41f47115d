/*
 * Does the arithmetic for colours, boxes, rotations, blends and springs on top of glm. Many
 * functions rest on normalized(), which turns a vector too short for a direction into zero;
 * lookRotation(), fromTo() and the slerp() and rotateTowards() for vectors test for that zero and
 * take another way. The damping functions share dampStep(), and the caller must hand the same
 * velocity back on the next call. Nothing here keeps state of its own.
 */
#include "engine/base/Maths.h"

namespace {
int hexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

// The damping step without its guard against running past the target.
float dampStep(float offset, float& velocity, float time, float dt) {
    // Keeps w finite when time is 0 or negative.
    time = std::max(0.0001f, time);
    float w = 2 / time, x = w * dt;
    // Approximates exp(-x) without calling it: for x = 1 it gives 1 / 2.715 = 0.3683, against
    // 0.3679.
    float e = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float pull = (velocity + w * offset) * dt;
    velocity = (velocity - w * pull) * e;
    return (offset + pull) * e;
}

// Steps each component by itself but judges overshoot for the whole vector: a positive dot product
// means that next lies beyond the target as seen from current, so it lands there at rest.
template<class V> V dampVector(V current, V target, V& velocity, float time, float dt) {
    V offset = current - target, next;
    for (int i = 0; i < V::length(); i++) next[i] = target[i] + dampStep(offset[i], velocity[i], time, dt);
    if (glm::dot(target - current, next - target) > 0) {
        next = target;
        velocity = V(0);
    }
    return next;
}
} // namespace

bool Color::parse(std::string_view text, Color& out) {
    if (text.empty() || text[0] != '#' || (text.size() != 7 && text.size() != 9)) return false;
    float parts[4] = {0, 0, 0, 1};
    // Each pair of digits fills one part. Seven characters give three rounds, so alpha keeps its
    // 1.
    for (size_t i = 0; i * 2 + 1 < text.size(); i++) {
        int high = hexDigit(text[i * 2 + 1]), low = hexDigit(text[i * 2 + 2]);
        if (high < 0 || low < 0) return false;
        parts[i] = float(high * 16 + low) / 255;
    }
    out = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

std::string Color::text() const {
    static const char digits[] = "0123456789ABCDEF";
    std::string result = "#";
    for (float part : {r, g, b, a}) {
        // Adding 0.5 rounds to the nearest byte: a part of 0.5 becomes 128, written "80".
        int byte = int(clamp01(part) * 255 + 0.5f);
        result += {digits[byte >> 4], digits[byte & 15]};
    }
    if (a >= 1) result.resize(7);
    return result;
}

Color mix(const Color& from, const Color& to, float t) {
    vec4 v = glm::mix(from.vector(), to.vector(), t);
    return {v.x, v.y, v.z, v.w};
}

bool Bounds::contains(vec3 p) const {
    return p.x >= min.x && p.y >= min.y && p.z >= min.z && p.x <= max.x && p.y <= max.y && p.z <= max.z;
}

bool Bounds::overlaps(const Bounds& o) const {
    return min.x <= o.max.x && max.x >= o.min.x && min.y <= o.max.y && max.y >= o.min.y && min.z <= o.max.z &&
           max.z >= o.min.z;
}

Bounds Bounds::transformed(const mat4& matrix) const {
    // An empty box holds opposite infinities, whose centre would be NaN.
    if (empty()) return {};
    vec3 middle = vec3(matrix * vec4(center(), 1)), half = size() * 0.5f, reach(0);
    // Each matrix column, made positive and scaled by half the size, adds the farthest that axis
    // can reach, which spares moving all eight corners.
    for (int axis = 0; axis < 3; axis++) reach += glm::abs(vec3(matrix[axis])) * half[axis];
    return {middle - reach, middle + reach};
}

quat fromEuler(vec3 degrees) {
    // The turns about z, x and y, one after the other, without the parts of them that are 0.
    const vec3 half = glm::radians(degrees) * 0.5f, c = glm::cos(half), s = glm::sin(half);
    // This is the turn about y times the one about x. The next line multiplies the turn about z on
    // the right, so z acts first.
    const float w = c.y * c.x, x = c.y * s.x, y = s.y * c.x, z = -s.y * s.x;
    return quat(w * c.z - z * s.z, x * c.z + y * s.z, y * c.z - x * s.z, w * s.z + z * c.z);
}
quat fromEuler(float x, float y, float z) { return fromEuler(vec3(x, y, z)); }

vec3 toEuler(quat q) {
    glm::mat3 m = glm::mat3_cast(q);
    // Rounding can push the sine slightly past 1, where asin() would give NaN.
    float sinX = glm::clamp(-m[2][1], -1.0f, 1.0f);
    vec3 angles;
    if (std::abs(sinX) < 0.99999f) {
        angles = {std::asin(sinX), std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])};
    } else { // looking straight up or down: the turn about z is free, so it is none
        angles = {std::copysign(pi / 2, sinX), std::atan2(-m[0][2], m[0][0]), 0};
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; i++) {
        // Without this, a tiny negative angle left by rounding would read back as about 360
        // instead of 0.
        if (std::abs(angles[i]) < 1e-4f) angles[i] = 0;
        if (angles[i] < 0) angles[i] += 360;
    }
    return angles;
}

quat angleAxis(float degrees, vec3 axis) { return glm::angleAxis(glm::radians(degrees), normalized(axis)); }

quat lookRotation(vec3 forward, vec3 up) {
    vec3 z = normalized(forward);
    if (z == vec3(0)) return noRotation;
    vec3 x = normalized(glm::cross(up, z));
    // Here up runs along forward or has no length, so it can't settle the roll; the shortest turn
    // from +z serves instead.
    if (x == vec3(0)) return fromTo(axisForward, z);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

quat fromTo(vec3 from, vec3 to) {
    vec3 a = normalized(from), b = normalized(to);
    if (a == vec3(0) || b == vec3(0)) return noRotation;
    float d = glm::dot(a, b);
    // For opposite vectors both the cross product and 1 + d vanish, leaving no axis. Any half turn
    // about a perpendicular one will do; axisUp steps in when a itself runs along x.
    if (d < -0.99999f) {
        vec3 side = glm::cross(axisRight, a);
        if (glm::dot(side, side) < 1e-6f) side = glm::cross(axisUp, a);
        return angleAxis(180, side);
    }
    vec3 c = glm::cross(a, b);
    // Normalizing (1 + cos, cross) gives the half-angle quaternion without trigonometry: at 90
    // degrees, 1 and a cross product of length 1 become cos 45 and sin 45.
    return glm::normalize(quat(1 + d, c.x, c.y, c.z));
}

float angleBetween(quat a, quat b) {
    // A quaternion and its negative are the same rotation, hence abs(); min() keeps acos() in its
    // range.
    float d = std::min(std::abs(glm::dot(a, b)), 1.0f);
    // Rotations less than about 0.16 degrees apart count as equal, so rotateTowards() then lands
    // on its target.
    return d > 0.999999f ? 0 : glm::degrees(2 * std::acos(d));
}

float angleBetween(vec3 a, vec3 b) {
    float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    return lengths < 1e-15f ? 0 : glm::degrees(std::acos(glm::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)));
}

float yawOf(vec3 direction) { return glm::degrees(std::atan2(direction.x, direction.z)); }

vec3 normalized(vec3 v) {
    float length = glm::length(v);
    return length > 1e-5f ? v / length : vec3(0);
}
vec2 normalized(vec2 v) {
    float length = glm::length(v);
    return length > 1e-5f ? v / length : vec2(0);
}
bool sameVector(vec3 a, vec3 b) { return glm::dot(a - b, a - b) < 1e-10f; }
// The tolerance is a millionth of the larger number. Its tiny floor lets two zeros pass the strict
// comparison.
bool sameNumber(float a, float b) {
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * 1.401298e-45f);
}

float clamp01(float t) { return t < 0 ? 0 : t > 1 ? 1 : t; }
float lerp(float from, float to, float t) { return from + (to - from) * clamp01(t); }
vec3 lerp(vec3 from, vec3 to, float t) { return from + (to - from) * clamp01(t); }
quat slerp(quat from, quat to, float t) { return glm::slerp(from, to, clamp01(t)); }
vec3 slerp(vec3 from, vec3 to, float t) {
    float length = lerp(glm::length(from), glm::length(to), t);
    vec3 a = normalized(from), b = normalized(to);
    if (a == vec3(0) || b == vec3(0)) return lerp(from, to, t);
    return slerp(noRotation, fromTo(a, b), t) * a * length;
}
// Also works for falling ranges: from 10 to 0, the value 2.5 gives -7.5 / -10 = 0.75.
float inverseLerp(float from, float to, float value) { return from == to ? 0 : clamp01((value - from) / (to - from)); }
// floor() brings negative values into range too: wrap(-30, 360) is -30 + 360 = 330.
float wrap(float value, float length) { return value - std::floor(value / length) * length; }
// From 10 to 350 the wrapped difference is 340, so the way is -20; exactly 180 stays positive.
float shortestAngle(float from, float to) {
    float angle = wrap(to - from, 360);
    return angle > 180 ? angle - 360 : angle;
}
float lerpAngle(float from, float to, float t) { return from + shortestAngle(from, to) * clamp01(t); }
// Dividing by the squared length means that the normal needn't have length 1.
vec3 projectOnPlane(vec3 v, vec3 normal) {
    float square = glm::dot(normal, normal);
    return square < 1e-12f ? v : v - normal * (glm::dot(v, normal) / square);
}

float moveTowards(float current, float target, float step) {
    return std::abs(target - current) <= step ? target : current + std::copysign(step, target - current);
}
vec3 moveTowards(vec3 current, vec3 target, float step) {
    float distance = glm::length(target - current);
    return distance <= step || distance == 0 ? target : current + (target - current) * (step / distance);
}
quat rotateTowards(quat current, quat target, float degrees) {
    float angle = angleBetween(current, target);
    return angle <= degrees || angle == 0 ? target : slerp(current, target, degrees / angle);
}
// Direction and length move separately, each by its own limit. The angle comes in radians, unlike
// in the overload for quaternions. If either vector has no direction, only a straight move is
// left.
vec3 rotateTowards(vec3 current, vec3 target, float radians, float lengthStep) {
    float length = moveTowards(glm::length(current), glm::length(target), lengthStep);
    vec3 a = normalized(current), b = normalized(target);
    if (a == vec3(0) || b == vec3(0)) return moveTowards(current, target, lengthStep);
    return rotateTowards(noRotation, fromTo(a, b), glm::degrees(radians)) * a * length;
}

float damp(float current, float target, float& velocity, float time, float dt) {
    float next = target + dampStep(current - target, velocity, time, dt);
    // True when next is past the target on the side away from current: going from 0 to 10, a next
    // of 10.2 becomes 10 at rest.
    if ((target - current > 0) == (next > target)) {
        next = target;
        velocity = 0;
    }
    return next;
}
// Aims at the equivalent of target nearest to current, so the result may leave 0..360: from 350
// towards 10 it heads for 370.
float dampAngle(float current, float target, float& velocity, float time, float dt) {
    return damp(current, current + shortestAngle(current, target), velocity, time, dt);
}
vec2 damp(vec2 current, vec2 target, vec2& velocity, float time, float dt) {
    return dampVector(current, target, velocity, time, dt);
}
vec3 damp(vec3 current, vec3 target, vec3& velocity, float time, float dt) {
    return dampVector(current, target, velocity, time, dt);
}

// Relies on the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
double roundEven(double value) { return std::nearbyint(value); }
int roundToInt(double value) {
    double whole = roundEven(value);
    // Converting a double that doesn't fit an int is undefined, so large values stop at the ends.
    // NaN fails each comparison and becomes 0.
    return whole >= 2147483647.0    ? 2147483647
           : whole <= -2147483648.0 ? -2147483647 - 1
           : whole == whole         ? int(whole)
                                    : 0;
}
