// For windows that the player hasn't asked for: they come when nothing else goes on.
//
//   co_await Calm::lasting(5, "rating");
#pragma once
#include "engine/scene/Component.h"
#include "engine/task/Task.h"

namespace Calm {
// Until for so many seconds on end nothing was open, celebrated, told, paid or touched, no arrow or hand led him, and
// he stood still on his feet, not in the earth. After one kind of window, others wait for a while.
Task<> lasting(float seconds, std::string window);
bool isWatching(); // he reads a window, or something is celebrated, shown or on its way to his wallet
} // namespace Calm

// Belongs to what is shown for as long as its object is there, such as a new pet: meanwhile it isn't calm.
class Spectacle : public Component {
    COMPONENT(Spectacle, Component)
};
