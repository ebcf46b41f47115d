// One shape of a model file, and the solid that it stands for: a distance function and a skin of triangles.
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

struct Skin {
    std::vector<vec3> points;
    std::vector<uint32_t> triangles;
};

class Solid {
public:
    // `tolerance`: how far, in metres, the triangles may lie off the true form.
    Solid(const ModelShape& shape, const Placement& inModel, float tolerance);

    float distance(vec3 modelPoint) const;  // below 0 inside; near the skin it is exact enough
    float ownDistance(vec3 ownPoint) const; // the same in the shape's own space
    Skin skin() const;                      // in the shape's own space

    Placement place;
    vec3 middle{0}; // of a sphere round everything, in the model
    float reach = 0;

private:
    struct Node {
        vec3 at;
        float radius;
    };
    void layPath();
    void layProfile();
    void layOutline();
    float wholeDistance(vec3 p) const; // without the cut
    float ballDistance(vec3 p) const;
    float pathDistance(vec3 p) const;
    int sidesFor(float radius) const;
    Skin sliced(const Skin& whole) const;
    Skin ballSkin() const;
    Skin cutBallSkin() const;
    Skin boxSkin() const;
    Skin latheSkin() const;
    Skin pathSkin() const;
    Skin plateSkin() const;

    ModelShape shape;
    float tolerance;
    float edge = 0;            // radius of bevels
    std::vector<Node> path;    // tube, ring
    std::vector<vec2> profile; // lathe: radius and height; star and heart: the outline
    vec3 cutPlace{0};          // a point on the plane of a cut
    vec3 cutNormal{0, 1, 0};   // points into the part that stays
};
