// Equal pets have become a big one: they hop into its card from both sides, and it comes out of there, large and in its
// own light.
#pragma once
#include "engine/scene/SceneObject.h"

void ShowGrownPet(SceneObject& card);
