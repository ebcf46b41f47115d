// Where a picture is taken from, and what is seen from there.
#pragma once
#include <cstdint>

#include "engine/base/Maths.h"

struct Ray {
    vec3 origin, direction;
};

// Somebody who has to be seen: what stands between him and the eye gives way.
struct Hero {
    vec3 middle{0}, half{0};  // from there to the top of his head; 0: nobody
    bool looksOn = false;     // to where he goes next: that matters more than what stands before him
    bool isAlone = false;     // others who stand beside or before him give way, too
    std::optional<vec3> goal; // what he is led to
    vec3 lastGoal{0};         // the same, also after he has got there
    float led = 0;            // 0 to 1: how much that has become his errand, as it comes and goes within a moment
};

// What belongs to the hero never gives way to the sight of him: what he carries, himself, what he has thrown.
enum class HeroPart : uint8_t { None, Thing, Body, Thrown };

struct View {
    vec3 position{0};
    quat rotation = noRotation;
    float fieldOfView = 46;     // degrees, from bottom to top
    float orthographicSize = 0; // half the height in metres; 0 looks in perspective
    float near = 0.1f, far = 1000;
    vec2 pixels{1920, 1080};
    Hero hero;

    float aspect() const { return pixels.x / pixels.y; }
    // To clip space, for positions relative to the eye: far from the middle of the world these stay exact.
    mat4 matrix() const;
    // Pixels from the bottom left; z is the distance ahead, negative behind.
    vec3 toScreen(vec3 point) const;
    vec3 toWorld(vec3 screen) const;
    Ray ray(vec2 screen) const;
    float heightAt(float distance) const; // metres that fill the picture from bottom to top
    // How many pixels high something of this size is at that place.
    float pixelsOf(float size, vec3 place) const;
};

// The space that a view sees, as six planes.
class Frustum {
public:
    explicit Frustum(const View& view);
    bool sees(vec3 center, float radius) const;
    bool sees(const Bounds& bounds) const;

private:
    vec4 planes[6];
};
