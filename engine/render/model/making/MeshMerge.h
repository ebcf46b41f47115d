// Fewer triangles for what is far away or only throws a shadow.
#pragma once
#include "engine/render/model/ModelMesh.h"

// How far the outline of a mesh strays from the round shape that it stands for, in metres; flat walls don't count.
float strayOf(const ModelMesh& mesh);
float areaOf(const ModelMesh& mesh);
// A place in metres without the digits that nobody sees: phones load a quarter less.
inline vec3 shortened(vec3 place) { return glm::round(place * 4096.f) / 4096.f; }
// One vertex for all those of a joint, and of a colour when these are wanted, that lie in one cell of a grid; so many
// cells go along the longest side. Eyes and mouths keep finer ones.
ModelMesh merged(const ModelMesh& mesh, int cells, bool withColors);
