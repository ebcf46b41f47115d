// Turns a model's plan into its mesh: lays faces onto heads, melts shapes together, drops what is buried and bakes the
// shade of corners.
#pragma once
#include "engine/render/model/making/ModelPalette.h"
#include "engine/render/model/making/ModelPlan.h"

// Counts up whenever the same plan gives another mesh.
constexpr int modelBuilderVersion = 4;

struct BuiltModel {
    ModelMesh mesh;
    ModelPalette palette; // what mesh.colors was mixed from
};

// Quality scales all subdivisions: 1 for figures near the camera, about 0.35 for far ones.
BuiltModel buildModel(const ModelPlan& plan, float quality);
