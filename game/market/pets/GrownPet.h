// Equal pets have become a big one: they hop into its card from both sides. Beside it, it bows in its own light, or
// where the chosen one is shown, if it is that.
#pragma once
#include "engine/scene/SceneObject.h"

void ShowGrownPet(SceneObject& card, bool isChosen);
