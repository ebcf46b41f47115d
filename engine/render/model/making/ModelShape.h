// One shape of a model file.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

// A turn (or a mirroring), a size and a place; models are still right-handed here, with faces looking to +z.
struct Placement {
    glm::mat3 turn{1}; // orthogonal; its determinant is -1 when mirrored
    vec3 at{0};
    float scale = 1;

    vec3 out(vec3 p) const { return turn * p * scale + at; }
    vec3 in(vec3 p) const { return (p - at) * turn / scale; } // v * M is transpose(M) * v
    bool mirrored() const { return glm::determinant(turn) < 0; }
};
Placement operator*(const Placement& outer, const Placement& inner);
Placement mirrored(const Placement& placement); // on the other side of x = 0

struct Surface {
    float gloss = 0.22f, glow = 0, softness = 0.6f, opacity = 1;
    bool metal = false;
};

struct ModelShape {
    enum class Kind : uint8_t { Ball, Box, Lathe, Tube, Ring, Star, Heart };
    enum class Keep : uint8_t { All, Above, Below };

    Kind kind = Kind::Ball;
    int joint = 0;
    Placement place;    // in the joint
    vec3 size{1};       // full lengths
    float square = 2;   // 2 is round, more is boxier
    float round = -1;   // radius of edges; below 0: a fitting one
    float flat = 1;     // squeezes along z
    float inner = 0.5f; // of stars: where the notches lie
    float jag = 0;      // height of the teeth on a lathe's upper rim
    std::vector<float> points;
    int sides = 0;       // round the axis; 0: as many as it needs
    bool smooth = false; // a lathe's profile is a curve
    bool facet = false;  // sharp edges
    Keep keep = Keep::All;
    float cutHeight = 0, cutTilt = 0;
    bool stick = false;
    bool over = false; // also over what sticks there already
    float lift = 0;    // above the skin
    float fuse = 0;
    float detail = 1;
    Surface surface;
    int footColor = 0, topColor = 0; // in ModelPlan::colors
    std::string tag;
};
