// Finds what a play wants to touch, and says why it can't be touched.
#pragma once
#include "engine/play/Script.h"
#include "engine/scene/SceneObject.h"

struct Target {
    Ref<SceneObject> object;
    vec2 pixel{0}; // its middle
    std::string problem;
};

// By the object's name, the end of its path, or in quotes by the text that it shows.
Target findTarget(const Word& name);
// The same, but it must be there for a finger: seen, enabled, and not covered.
Target findTouchable(const Word& name);
std::string textOf(Ref<SceneObject> object);
// Everything that a finger could press now, by its middle.
std::vector<Target> allTouchable();
// Makes sure that the frame's figures are those of the present picture.
void drawForCounting();
