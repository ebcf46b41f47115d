// What a model file says, before it becomes triangles:
//
//     // A little cat without a tail.
//     clips pets/quad
//     color fur #EE9436 #FFBE62
//     joint root
//     joint body in root at 0 .2 0
//     ball size .44 .36 .5 square 2.3 color fur
//     joint leg in body at .12 0 .1 mirror
//     capsule r .08 h .14 at 0 -.07 0 color fur
//     joint head in body at 0 .3 .1
//     ball size .6 .5 .5 color fur
//     ball size .1 .14 .05 at .13 .03 0 mirror stick color ink mat shiny
//
// Lengths are metres, angles degrees. Faces look to +z, with the figure's left on +x. Lines act on what stands before
// them, and the order of their words is free:
//
//     color NAME FOOT [TOP]   runs from each shape's foot to its top; by value, or the name of another one. After
//                             `fixed` no skin changes it. content/models/colors.model has those that all models know
//     joint NAME [in PARENT] [at X Y Z] [rot X Y Z] [mirror]
//                             moves, with the shapes that follow. `mirror` makes two of it, NAMEL and NAMER. Named
//                             again, it goes on, at another place if one is given
//     use MODEL               all its lines, here: what follows may change its colours, joints and shapes
//     use MODEL at X Y Z [rot X Y Z] [scale S]
//                             the whole model as one more shape of this joint
//     tag NAME                what the shapes that follow are called, up to the next joint
//     drop NAME ...           takes away the shapes of a tag or a joint
//     scale S                 makes everything so far larger or smaller
//     detail D                of the whole model: above 1 it gets more triangles, below fewer
//     clips FILE              its movements; ModelClips.h tells their language
//
// All other lines are shapes:
//
//     ball, box               `size X Y Z`
//     ring                    `size X Y Z`: Z is how thick it is
//     star, heart             plates of `size X Y Z`; a star has `sides` tips, and notches at `inner` of its radius
//     cyl, cone, capsule      upright, `r FOOT [TOP]` and `h HEIGHT`
//     lathe                   turned about y, `pts` with radius and height of each point
//     tube                    through `pts` with X Y Z and radius of each point
//
//     where                   at, rot, scale; mirror: also on the other side; repeat N, each copy a `step X Y Z` and a
//                             `turn X Y Z` on; stick [LIFT]: laid onto the skin below it, `over` also onto what sticks
//                             there
//     form                    square 2 is round, more is boxier; round: radius of edges; flat: squeezes z; smooth: the
//                             profile is a curve; facet: sharp edges; sides: round the axis; jag: teeth on the upper
//                             rim; above, below HEIGHT [TILT]: the part that stays; fuse: how softly it melts into the
//                             shape before it; detail
//     surface                 color FOOT [TOP], and `alt COLOR ...` for the copies in turn; mat soft, matte, leaf,
//                             shiny, candy, metal, glow, gum or glass; gloss, glow, see (opacity), each 0 to 1
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/render/model/ModelMesh.h"
#include "engine/render/model/making/ModelShape.h"

struct ModelPlan {
    struct NamedColor {
        std::string name;
        ColorPair pair;
    };

    std::vector<ModelJoint> joints; // right-handed
    std::vector<ModelShape> shapes;
    std::vector<NamedColor> colors;
    float detail = 1;
    std::string clips; // the file with its movements
    std::string form;  // all lines but the colours: equal forms can share a mesh
    std::vector<std::string> errors;

    int joint(std::string_view name) const; // -1: none
    const ColorPair* color(std::string_view name) const;
    std::vector<Placement> restPlacements() const; // of the joints, in the model
};

// Gives the text of a model file, or false when there is none.
using ModelSource = std::function<bool(const std::string& name, std::string& text)>;

// Lines that can't be understood are left out and reported in `errors`, with file, line and the nearest right word.
ModelPlan readModelPlan(const std::string& name, const ModelSource& source);
