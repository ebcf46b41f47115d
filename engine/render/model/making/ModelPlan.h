// What a model file says, before it becomes triangles.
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
