// What a shape stands for: a body with a distance to every point, and a skin of triangles round it.
#pragma once
#include <vector>

#include "engine/render/model/making/ModelShape.h"
#include "engine/render/model/making/Skin.h"

class Solid {
public:
    // `tolerance`: how far, in metres, the triangles may lie off the true form.
    Solid(const ModelShape& shape, const Placement& inModel, float tolerance);

    // Below 0 inside. Exact enough near the skin, a fair guess further away.
    float distance(vec3 modelPoint) const { return ownDistance(place.in(modelPoint)) * place.scale; }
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
    void layRing();
    void layPath();
    void layProfile();
    std::vector<vec2> curvedProfile(const std::vector<vec2>& knots) const;
    std::vector<vec2> bevelledProfile(const std::vector<vec2>& knots) const;
    void layOutline();
    int sidesFor(float radius) const;

    float ballDistance(vec3 p) const;
    float pathDistance(vec3 p) const;

    Skin ballSkin() const;
    Skin cutBallSkin() const;
    Skin boxSkin() const;
    Skin latheSkin() const;
    Skin pathSkin() const;
    Skin plateSkin() const;

    ModelShape shape;
    float tolerance;
    float edge = 0;            // radius of a box's edges
    std::vector<Node> path;    // tube, ring
    std::vector<vec2> profile; // lathe: radius and height, from pole to pole; star and heart: the outline
    vec3 cutPlace{0};          // a point on the plane of a cut
    vec3 cutNormal{0, 1, 0};   // points into the part that stays
};
