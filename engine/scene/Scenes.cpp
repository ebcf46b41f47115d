/*
 * Keeps a queue of asked-for scene changes and carries them out when changeWhenDue is called.
 * Asking only appends a wish and hands back a SceneLoad that shares its state, so nothing changes
 * in the middle of the caller's code. A pass takes the waiting wishes in order: held or unfinished
 * ones go to the back, the others load their template, replace or join the present scene, and mark
 * the shared state as done.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <deque>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Content.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"

Event<const SceneInfo&, const SceneInfo&> Scenes::activeChanged;
Event<const SceneInfo&> Scenes::loaded;

struct SceneQueue {
    struct Wish {
        std::string name;
        SceneMode mode;
        std::shared_ptr<SceneLoad::State> state;

        // A count of one means that only the wish still holds the state: nobody is left who could
        // call activate, and it would wait forever. A wish that is not held is carried out even if
        // its SceneLoad was thrown away.
        bool isForgotten() const { return state->isHeld && state.use_count() == 1; }
        // Makes some of what a hidden scene will need; true when the change may come.
        bool getReady() const {
            if (!state->isPrepared) return true;
            const bool isLeft = Ahead::work(state->isHeld ? 0.004 : 0.03, name); // hidden, it may take longer frames
            // While held, it works but never says yes. After activate it goes on with the larger
            // allowance until nothing is left.
            return !state->isHeld && !isLeft;
        }
    };
    std::deque<Wish> wishes;
    SceneInfo active;
    bool changing = false;

    SceneLoad add(std::string name, SceneMode mode, bool isPrepared) {
        SceneLoad load;
        load.state = std::make_shared<SceneLoad::State>();
        load.state->isPrepared = load.state->isHeld = isPrepared;
        wishes.push_back({std::move(name), mode, load.state});
        return load;
    }
    static void end(Wish& wish, bool succeeded) {
        wish.state->succeeded = succeeded;
        wish.state->done = true;
    }
};

static SceneQueue& queue() {
    static SceneQueue& q = *new SceneQueue;
    return q;
}

// Scenes by number, from config/scenes; others are known by name alone.
static std::vector<std::string> numbered() {
    std::vector<std::string> names;
    if (const Value* file = Content::read("config/scenes"))
        for (const Value& name : (*file)["scenes"].items()) names.push_back(name.asText());
    return names;
}

std::string Scenes::name(int index) {
    auto names = numbered();
    return index >= 0 && index < int(names.size()) ? names[size_t(index)] : std::string();
}
static std::string nameOrNumber(int index) {
    std::string known = Scenes::name(index);
    // An unknown index such as 7 goes on as "number 7", so that the error at the change can name
    // it.
    return known.empty() ? format("number {}", index) : known;
}
SceneLoad Scenes::load(const std::string& name, SceneMode mode) { return queue().add(name, mode, false); }
SceneLoad Scenes::load(int index, SceneMode mode) { return load(nameOrNumber(index), mode); }
SceneLoad Scenes::prepare(const std::string& name, SceneMode mode) { return queue().add(name, mode, true); }
SceneLoad Scenes::prepare(int index, SceneMode mode) { return prepare(nameOrNumber(index), mode); }
const SceneInfo& Scenes::active() { return queue().active; }

static SceneInfo infoOf(const std::string& name, int visit) {
    auto names = numbered();
    auto place = std::ranges::find(names, name);
    return {name, place == names.end() ? -1 : int(place - names.begin()), visit};
}

static void change(const std::string& name, const Template& scene, SceneMode mode) {
    auto failed = [&] { logException(format("a listener to the change to '{}'", name)); };
    SceneInfo& active = queue().active;
    if (mode == SceneMode::Additive) {
        Lifecycle::enterScene(*Lifecycle::clone(scene.prototype()));
        return Scenes::loaded.tellAll(failed, infoOf(name, active.visit));
    }
    Lifecycle::endAll(Lifecycle::sceneRoots());
    for (int round = 0; round < 100 && !Lifecycle::sceneRoots().empty(); round++) // what goodbyes have made
        Lifecycle::endAll(Lifecycle::sceneRoots());

    // Set before the new objects enter, so that whatever runs on entering already reads the new
    // scene from Scenes::active(). The visit grows, say from 3 to 4, even when the name stays the
    // same.
    const SceneInfo before = std::exchange(active, infoOf(name, active.visit + 1));
    Lifecycle::enterScene(*Lifecycle::clone(scene.prototype()));
    Scenes::activeChanged.tellAll(failed, before, active);
    Scenes::loaded.tellAll(failed, active);
}

void Scenes::changeWhenDue() {
    SceneQueue& q = queue();
    // A listener that calls this during a change must not start another one inside it.
    if (q.changing) return;
    q.changing = true;
    // The count is taken beforehand: wishes put back, or made by listeners during the pass, wait
    // for the next call. Otherwise a held wish would keep the loop going without end.
    for (size_t count = q.wishes.size(); count > 0; count--) {
        SceneQueue::Wish wish = std::move(q.wishes.front());
        q.wishes.pop_front();
        if (wish.isForgotten()) continue;
        if (!wish.getReady()) {
            q.wishes.push_back(std::move(wish));
            continue;
        }
        bool changed = false;
        guarded(format("the change to '{}'", wish.name), [&] {
            // Loaded before anything ends, so a missing scene leaves the present one standing. The
            // SceneLoad is then done without having succeeded.
            Ref<Template> scene = Template::load("scenes/" + wish.name);
            if (!scene)
                return logError(format("there is no scene '{}'", wish.name) +
                                Content::suggestion("scenes/" + wish.name));
            change(wish.name, *scene, wish.mode);
            changed = true;
        });
        SceneQueue::end(wish, changed);
    }
    q.changing = false;
}
