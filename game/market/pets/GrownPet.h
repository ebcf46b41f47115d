// Equal pets have become a big one: they hop into its card from both sides. It leaps out of there to where the chosen
// one is shown, and bows in its own light.
#pragma once
#include "engine/scene/SceneObject.h"

void ShowGrownPet(SceneObject& card);
