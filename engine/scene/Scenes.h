// The scene that the player is in, and the way to the next one.
#pragma once
#include <memory>

#include "engine/base/Event.h"

struct SceneInfo {
    std::string name;
    int index = -1; // in the list of config/scenes
    int visit = 0;  // opened again, the same scene is another one
};

// Tells when a scene that was asked for is there (or could not be had).
class SceneLoad {
public:
    bool done() const { return !state || state->done; }
    bool succeeded() const { return state && state->succeeded; }

private:
    friend struct SceneQueue;
    struct State {
        bool done = false, succeeded = false;
    };
    std::shared_ptr<State> state;
};

namespace Scenes {
// At the start of the next frame the present scene ends and the new one begins; the same one may be opened again.
// An unknown scene is a logged error and changes nothing.
SceneLoad load(const std::string& name);
SceneLoad load(int index);
const SceneInfo& active();
std::string name(int index); // empty when there is none

extern Event<const SceneInfo&, const SceneInfo&> activeChanged; // previous, new
extern Event<const SceneInfo&> loaded;

void changeWhenDue();
} // namespace Scenes
