// The scene that the player is in, and the way to the next one.
#pragma once
#include <memory>

#include "engine/base/Event.h"

struct SceneInfo {
    std::string name;
    int index = -1; // in the list of config/scenes
    int visit = 0;  // opened again, the same scene is another one
};

enum class SceneMode { Single, Additive }; // in place of all that is loaded, or beside it

// Tells when a scene that was asked for is there (or could not be had).
class SceneLoad {
public:
    bool done() const { return !state || state->done; }
    bool succeeded() const { return state && state->succeeded; }
    // One that was prepared begins as soon as it is ready.
    void activate() const {
        if (state) state->isHeld = false;
    }

private:
    friend struct SceneQueue;
    struct State {
        bool done = false, succeeded = false;
        bool isPrepared = false, isHeld = false;
    };
    std::shared_ptr<State> state;
};

namespace Scenes {
// At the start of the next frame the present scene ends and the new one begins; the same one may be opened again.
// An unknown scene is a logged error and changes nothing.
SceneLoad load(const std::string& name, SceneMode mode = SceneMode::Single);
SceneLoad load(int index, SceneMode mode = SceneMode::Single);
// Makes what the scene will ask for, a little in each frame, while a curtain falls. It waits for `activate`.
SceneLoad prepare(const std::string& name, SceneMode mode = SceneMode::Single);
SceneLoad prepare(int index, SceneMode mode = SceneMode::Single);
const SceneInfo& active();
std::string name(int index); // empty when there is none

extern Event<const SceneInfo&, const SceneInfo&> activeChanged; // previous, new; not for one that comes beside it
extern Event<const SceneInfo&> loaded;

void changeWhenDue();
} // namespace Scenes
