#include "engine/scene/Scenes.h"

#include <algorithm>
#include <deque>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"

Event<const SceneInfo&, const SceneInfo&> Scenes::activeChanged;
Event<const SceneInfo&> Scenes::loaded;

struct SceneQueue {
    struct Wish {
        std::string name;
        std::shared_ptr<SceneLoad::State> state;
    };
    std::deque<Wish> wishes;
    SceneInfo active;
    bool changing = false;

    SceneLoad add(std::string name) {
        SceneLoad load;
        load.state = std::make_shared<SceneLoad::State>();
        wishes.push_back({std::move(name), load.state});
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

SceneLoad Scenes::load(const std::string& name) { return queue().add(name); }
std::string Scenes::name(int index) {
    auto names = numbered();
    return index >= 0 && index < int(names.size()) ? names[size_t(index)] : std::string();
}
SceneLoad Scenes::load(int index) {
    std::string known = name(index);
    return queue().add(known.empty() ? format("number {}", index) : known);
}
const SceneInfo& Scenes::active() { return queue().active; }

static void change(const std::string& name, const Template& scene) {
    Lifecycle::endAll(Lifecycle::sceneRoots());
    for (int round = 0; round < 100 && !Lifecycle::sceneRoots().empty(); round++) // what goodbyes have made
        Lifecycle::endAll(Lifecycle::sceneRoots());

    auto names = numbered();
    auto place = std::ranges::find(names, name);
    const int index = place == names.end() ? -1 : int(place - names.begin());
    SceneInfo before = std::exchange(queue().active, {name, index, queue().active.visit + 1});
    Lifecycle::enterScene(*Lifecycle::clone(scene.prototype()));
    auto failed = [&] { logException(format("a listener to the change to '{}'", name)); };
    Scenes::activeChanged.tellAll(failed, before, queue().active);
    Scenes::loaded.tellAll(failed, queue().active);
}

void Scenes::changeWhenDue() {
    SceneQueue& q = queue();
    if (q.changing) return;
    q.changing = true;
    for (size_t count = q.wishes.size(); count > 0; count--) {
        SceneQueue::Wish wish = std::move(q.wishes.front());
        q.wishes.pop_front();
        bool changed = false;
        guarded(format("the change to '{}'", wish.name), [&] {
            Ref<Template> scene = Template::load("scenes/" + wish.name);
            if (!scene)
                return logError(format("there is no scene '{}'", wish.name) +
                                Content::suggestion("scenes/" + wish.name));
            change(wish.name, *scene);
            changed = true;
        });
        SceneQueue::end(wish, changed);
    }
    q.changing = false;
}
