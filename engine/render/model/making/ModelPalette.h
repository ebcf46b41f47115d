// The colours of a mesh as mixtures of the model's named ones, so that each skin can work out its own palette.
#pragma once
#include <string>
#include <vector>

#include "engine/render/model/ModelMesh.h"

struct ModelPlan;
struct ModelShape;

struct ColorRecipe {
    struct Tone {
        uint16_t from = 0, to = 0; // twice the colour's number, plus 1 for its top
        uint16_t share = 0;        // of `to`, out of 16
        bool operator==(const Tone&) const = default;
    };
    Tone foot, top;
    bool operator==(const ColorRecipe&) const = default;
};

struct ModelPalette {
    static constexpr size_t most = 256;

    std::vector<std::string> names; // of the plan's colours when the mesh was built
    std::vector<ColorRecipe> recipes;

    // The number of an entry that runs from the shape's foot to its top.
    int plain(const ModelShape& shape);
    // The same for a passage from one shape to another, each at a height of 0 to 1.
    int passage(const ModelShape& from, float fromHeight, const ModelShape& to, float toHeight);

    std::vector<ColorPair> mix(const ModelPlan& skin) const;

private:
    int add(const ColorRecipe& recipe);
};
