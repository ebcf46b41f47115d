// All canvases together: where they lie, and what is under a finger.
#pragma once
#include "engine/scene/SceneObject.h"

class Canvas;
class Graphic;

namespace Interface {
vec2 screenSize();
// Parts of the screen, in pixels from the left, top, right and bottom, that rounded corners or a camera take away.
vec4 safeInsets();
void setSafeInsets(vec4 insets);

// Canvases that are on, by their order; of equal ones the later one lies on top.
const std::vector<Canvas*>& canvases();
void add(Canvas* canvas);
void remove(Canvas* canvas);
void layOut();
// Needs an open screen. Canvases in the world come first, as the main camera sees them.
void draw();
// Shows so much of all canvases with a lower order, 0 to 1. Fingers feel them as before.
void fadeBelow(int order, float part);

// Everything under a pixel that stops touches, the topmost first.
struct Hit {
    Ref<Graphic> graphic;
    bool interactable = true;
};
std::vector<Hit> hits(vec2 pixel);
Ref<SceneObject> elementAt(vec2 pixel); // the topmost of them; none for the world behind
// False for what is hidden, disabled, or in a group that isn't interactable.
bool acceptsTouches(const SceneObject& object);
} // namespace Interface
