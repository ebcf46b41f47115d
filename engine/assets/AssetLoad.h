// Templates by address, loaded while the game goes on. Nothing is there before the next frame, not even what was loaded
// before, so that listeners can be added after the call.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/scene/World.h"

// What became of one request. Copies are the same one.
class AssetLoad {
public:
    bool valid() const { return bool(state); }
    bool done() const;
    bool succeeded() const;
    const std::string& error() const;
    Ref<Template> original() const; // of load()
    Ref<SceneObject> copy() const;  // of instantiate()
    void onDone(std::function<void()> listener) const;
    // Released when the task that awaits it ends before it is there.
    struct Wait;
    Wait operator co_await() const;

private:
    friend struct AssetQueue;
    struct State;
    std::shared_ptr<State> state;
};

struct AssetLoad::Wait : Completion<>::Wait {
    AssetLoad load;
    bool await_resume();
};

namespace Assets {
AssetLoad load(const AssetRef& asset);
AssetLoad instantiate(const AssetRef& asset, Ref<SceneObject> parent = nullptr); // with the template's own pose
// The copy ends with it; one that isn't there yet will never be. Twice is fine. A copy that ends by itself, or whose
// parent or scene is gone before it comes, needs no release.
void release(const AssetLoad& load);
void release(Ref<SceneObject> copy);

// ---- for checks ----
void setDelay(const std::string& address, double seconds); // unscaled
void setFailing(const std::string& address, bool failing);
size_t openLoads();
size_t liveCopies();
} // namespace Assets

// Holds one model at a time below an object; the newest request wins, however late the older ones arrive.
class ModelSlot {
public:
    ModelSlot() = default;
    ~ModelSlot() { clear(); }
    ModelSlot(const ModelSlot&) = delete;
    ModelSlot& operator=(const ModelSlot&) = delete;

    void show(const AssetRef& asset, Ref<SceneObject> parent);
    void clear();
    Ref<SceneObject> model() const { return placed.copy(); }
    Event<Ref<SceneObject>> onLoaded;

private:
    AssetLoad placed, wanted;
    std::shared_ptr<int> alive = std::make_shared<int>();
};
