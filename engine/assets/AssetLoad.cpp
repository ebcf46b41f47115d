/*
 * Requests for templates wait in one queue that runs in the input phase. A request is carried out
 * at the earliest in the frame after it was made, and once its delay is over: finish() loads the
 * template, makes the copy if one was asked for, calls the listeners and then completes the
 * awaiting task. The handles of a request share one state, so releasing through one of them ends
 * it for all. ModelSlot uses this to swap models without a gap.
 */
#include "engine/assets/AssetLoad.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

struct AssetLoad::State {
    AssetRef asset;
    bool wantsCopy = false, released = false, done = false;
    Ref<SceneObject> parent;
    int scene = Scenes::active().visit;
    int64_t frame = 0;
    double due = 0;
    Ref<Template> original;
    Ref<SceneObject> copy;
    std::string error;
    std::vector<std::function<void()>> listeners;
    Completion<> completion;

    // A parent that was given must still be alive; without one, the scene visit at the time of the
    // request must still be the active one.
    bool hasPlace() const { return parent.handle().slot ? bool(parent) : scene == Scenes::active().visit; }
    // A plain load is never over and stays open until it is released, while the entry of a copy
    // goes when the copy has gone.
    bool over() const { return done && wantsCopy && !copy; }
};

struct AssetQueue {
    std::vector<std::shared_ptr<AssetLoad::State>> waiting, open;
    std::map<std::string, double> delays;
    std::set<std::string> failing;

    AssetLoad add(const AssetRef& asset, bool copy, Ref<SceneObject> parent) {
        AssetLoad load;
        load.state = std::make_shared<AssetLoad::State>();
        load.state->asset = asset;
        load.state->wantsCopy = copy;
        load.state->parent = parent;
        load.state->frame = gameClock.frame;
        auto delay = delays.find(asset.address);
        load.state->due = gameClock.unscaledTime + (delay == delays.end() ? 0 : delay->second);
        waiting.push_back(load.state);
        open.push_back(load.state);
        return load;
    }

    void finish(AssetLoad::State& load) {
        if (load.released) return;
        if (!failing.contains(load.asset.address)) load.original = Template::load(load.asset.address);
        if (!load.original) {
            load.error = format("there is no '{}'", load.asset.address);
            logError(load.error);
        } else if (load.wantsCopy && !load.hasPlace())
            load.error = "its place is gone";
        else if (load.wantsCopy)
            load.copy = World::instantiate(load.original, load.parent);
        // A hook that releases the load during instantiate() finds load.copy still empty, so the
        // new copy has to be destroyed here.
        if (load.released) return World::destroy(load.copy); // by the copy's own hooks
        load.done = true;
        // The listeners run from a list of their own, and one that releases the load keeps the
        // later ones from being called.
        for (auto& listener : std::exchange(load.listeners, {}))
            if (!load.released) guarded(format("a listener to the loading of '{}'", load.asset.address), listener);
        load.completion.complete();
    }
    void run() {
        // Listeners may ask for more while this runs. Their requests land in the emptied list and
        // wait for the next frame: for a request made in frame 10, frame 10 is still too early.
        for (auto& load : std::exchange(waiting, {})) {
            if (load->released) continue;
            if (load->frame >= gameClock.frame || load->due > gameClock.unscaledTime)
                waiting.push_back(load);
            else
                finish(*load);
        }
        std::erase_if(open, [](auto& load) { return load->over(); });
    }
    // The caller must hold the state too, as erasing it from `open` could otherwise drop the last
    // pointer to it.
    void release(AssetLoad::State& load) {
        // The flag is set first, so hooks of the dying copy that release it again return at once.
        if (std::exchange(load.released, true)) return;
        load.completion.cancel();
        load.listeners.clear();
        std::erase_if(open, [&](auto& one) { return one.get() == &load; });
        World::destroy(load.copy);
    }
    static AssetLoad::State* of(const AssetLoad& load) { return load.state.get(); }
};

// Never destroyed, so objects that end at the exit of the program can still release their loads.
static AssetQueue& queue() {
    static AssetQueue& q = *new AssetQueue;
    return q;
}
static const Frame::Part part(Phase::Input, [] { queue().run(); });

bool AssetLoad::done() const { return state && state->done; }
bool AssetLoad::succeeded() const { return done() && state->error.empty(); }
const std::string& AssetLoad::error() const {
    static const std::string none;
    return state ? state->error : none;
}
Ref<Template> AssetLoad::original() const { return state ? state->original : nullptr; }
Ref<SceneObject> AssetLoad::copy() const { return state ? state->copy : nullptr; }
void AssetLoad::onDone(std::function<void()> listener) const {
    if (!state || state->released) return;
    if (state->done)
        listener(); // whoever comes late has missed nothing
    else
        state->listeners.push_back(std::move(listener));
}
AssetLoad::Wait AssetLoad::operator co_await() const {
    Completion<> none;
    if (!state) none.cancel();
    return {(state ? state->completion : none).wait(), *this};
}
// A task that is cancelled while it waits gives up its load as well, then passes the cancellation
// on.
bool AssetLoad::Wait::await_resume() {
    try {
        return Completion<>::Wait::await_resume();
    } catch (const Cancelled&) {
        Assets::release(load);
        throw;
    }
}

AssetLoad Assets::load(const AssetRef& asset) { return queue().add(asset, false, nullptr); }
AssetLoad Assets::instantiate(const AssetRef& asset, Ref<SceneObject> parent) {
    return queue().add(asset, true, parent);
}
void Assets::release(const AssetLoad& load) {
    if (load.valid()) queue().release(*AssetQueue::of(load));
}
void Assets::release(Ref<SceneObject> copy) {
    if (!copy) return;
    auto found = std::ranges::find_if(queue().open, [&](auto& load) { return load->copy == copy; });
    if (found == queue().open.end())
        World::destroy(copy);
    else {
        auto keep = *found;
        queue().release(*keep);
    }
}
void Assets::setDelay(const std::string& address, double seconds) { queue().delays[address] = seconds; }
void Assets::setFailing(const std::string& address, bool failing) {
    if (failing)
        queue().failing.insert(address);
    else
        queue().failing.erase(address);
}
size_t Assets::openLoads() { return queue().open.size(); }
size_t Assets::liveCopies() {
    return size_t(std::ranges::count_if(queue().open, [](auto& load) { return bool(load->copy); }));
}

// An older request is released first, which drops its listener, so it can't come in after this
// one.
void ModelSlot::show(const AssetRef& asset, Ref<SceneObject> parent) {
    Assets::release(wanted);
    wanted = Assets::instantiate(asset, parent);
    wanted.onDone([this, load = wanted, still = std::weak_ptr(alive)] {
        if (still.expired() || !load.succeeded()) return; // what was shown before stays when the new one can't be had
        // Things that were attached to the model before can move over to the new one.
        const AssetLoad before = std::exchange(placed, std::exchange(wanted, {}));
        // Both models are there at this point, and model() already gives the new one.
        onLoaded(placed.copy());
        Assets::release(before);
    });
}
// Each handle is taken out before its release, so code that runs during the release no longer
// finds it here.
void ModelSlot::clear() {
    Assets::release(std::exchange(wanted, {}));
    Assets::release(std::exchange(placed, {}));
}
