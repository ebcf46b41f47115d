// Turns a model's plan into its mesh: lays faces onto heads, melts shapes together, drops what is buried and bakes the
// shade of corners.
#pragma once
#include <string>
#include <vector>

#include "engine/render/model/ModelMesh.h"
#include "engine/render/model/ModelPlan.h"

// Counts up whenever the same plan gives another mesh.
constexpr int modelBuilderVersion = 3;

// A palette entry as a mixture of named colours, so that each skin can work out its own palette for a shared mesh.
struct ColorRecipe {
    struct Tone {
        uint16_t from = 0, to = 0; // twice the colour's number in BuiltModel::colorNames, plus 1 for its top
        uint16_t share = 0;        // of `to`, out of 16
        bool operator==(const Tone&) const = default;
    };
    Tone foot, top;
    bool operator==(const ColorRecipe&) const = default;
};

struct BuiltModel {
    ModelMesh mesh;
    std::vector<ColorRecipe> recipes; // one for each of mesh.colors
    std::vector<std::string> colorNames;
};

// Quality scales all subdivisions: 1 for figures near the camera, about 0.35 for far ones.
BuiltModel buildModel(const ModelPlan& plan, float quality);

std::vector<ColorPair> mixPalette(const BuiltModel& model, const ModelPlan& skin);
