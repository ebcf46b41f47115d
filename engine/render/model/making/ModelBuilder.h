// Turns a model's plan into its mesh: lays faces onto heads, melts shapes together, drops what is buried and bakes the
// shade of corners.
#pragma once
#include "engine/render/model/making/ModelPalette.h"
#include "engine/render/model/making/ModelPlan.h"

// Counts up whenever the same plan gives other meshes.
constexpr int modelBuilderVersion = 8;

struct BuiltModel {
    ModelMesh mesh;
    ModelPalette palette; // what mesh.colors was mixed from
    // Beside a coarse mesh: for what is far, and for shadows. Without triangles where it isn't worth it.
    ModelMesh far, shade;
    bool isWhole = true; // or a mesh can't hold as many shapes
};

// Quality scales all subdivisions: 1 for figures near the camera, about 0.35 for far ones.
BuiltModel buildModel(const ModelPlan& plan, float quality);
// Measures the mesh, and adds the ones for the distance and for shadows to a coarse one.
void addLevels(BuiltModel& model, const ModelPlan& plan, float quality);
