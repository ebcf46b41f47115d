// Interface elements that stand in the world.
// Given, and not called by the game yet
#pragma once
#include "engine/scene/Component.h"

namespace WorldCanvasManager {
extern Ref<SceneObject> Root; // the canvas that they lie on
void Init();                  // takes the first one of the scene; the start of the game calls it
} // namespace WorldCanvasManager

// Puts them on its own object instead.
class WorldCanvasRootSetter : public Component {
    COMPONENT(WorldCanvasRootSetter, Component)
    void onEnable() override { WorldCanvasManager::Root = &object(); }
};

namespace WorldCanvasUtility {
void Push(Ref<SceneObject> transform); // in front of the others
void CheckCanvas();                    // makes one when there is none
} // namespace WorldCanvasUtility
