// Flat geometry: upright boxes, and where an element's own units land on its canvas. y grows upwards.
#pragma once
#include "engine/base/Maths.h"

struct Box {
    vec2 min{0}, max{0};

    // From the left and top edges, the way sizes are read off a drawing.
    static Box at(float left, float top, float width, float height) {
        return {{left, top - height}, {left + width, top}};
    }
    static Box around(vec2 center, vec2 size) { return {center - size * 0.5f, center + size * 0.5f}; }
    vec2 size() const { return max - min; }
    vec2 center() const { return (min + max) * 0.5f; }
    bool contains(vec2 p) const { return p.x >= min.x && p.y >= min.y && p.x <= max.x && p.y <= max.y; }
    Box grown(float by) const { return {min - by, max + by}; }
    Box moved(vec2 by) const { return {min + by, max + by}; }
    bool operator==(const Box&) const = default;
};

struct Affine {
    vec2 x{1, 0}, y{0, 1}, origin{0};

    vec2 point(vec2 p) const { return x * p.x + y * p.y + origin; }
    Affine operator*(const Affine& inner) const {
        return {x * inner.x.x + y * inner.x.y, x * inner.y.x + y * inner.y.y, point(inner.origin)};
    }
    float area() const { return x.x * y.y - x.y * y.x; } // 0 when squashed flat
    Affine inverse() const;                              // all zero when squashed flat
    // Turned by degrees (counter-clockwise) and scaled about the origin.
    static Affine turned(vec2 origin, float degrees, vec2 scale = vec2(1));
};

// The upright box round one that `pose` has moved.
Box boundsOf(const Affine& pose, const Box& box);
