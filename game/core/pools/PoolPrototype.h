// Objects that come and go often are used again instead of being made anew.
//
//   Ref<SceneObject> text = PoolPrototypeGlobal::Get(config);
//   ...
//   PoolPrototypeGlobal::Release(config, text);
#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

class PoolPrototypeConfig : public Asset {
    ASSET(PoolPrototypeConfig, Asset)
public:
    Ref<Template> templateObject() const { return _template; }
    int spawnAtStart() const { return _spawnAtStart; }
    int spawnCapacity() const { return _spawnCapacity; }
    int spawnCapacityMax() const { return _spawnCapacityMax; }
    // Its objects survive scene changes. The template then carries a PoolPrototypeItem.
    bool keepAcrossScenes = false;

private:
    Ref<Template> _template;
    int _spawnAtStart = 0; // made and parked with the pool
    int _spawnCapacity = 10;
    int _spawnCapacityMax = 1000; // that many are parked at most
};

class PoolPrototype {
public:
    explicit PoolPrototype(Ref<Template> original);
    explicit PoolPrototype(Ref<PoolPrototypeConfig> config);
    Ref<PoolPrototypeConfig> Config() const { return _config; }

    Ref<SceneObject> Get(); // active; the one parked last
    void Release(Ref<SceneObject> instance);
    void Clear();       // those parked stay where they are, and are no longer known
    void ForgetEnded(); // those that ended with their scene

private:
    Ref<Template> original;
    Ref<PoolPrototypeConfig> _config;
    size_t most = 10'000;
    std::vector<Ref<SceneObject>> parked;
};

// The pool of each template, for everybody.
namespace PoolPrototypeGlobal {
void Init();                                             // the start of the game calls it
PoolPrototype* GetPool(Ref<PoolPrototypeConfig> config); // none, after an error, without a template
PoolPrototype* GetPool(Ref<Template> original);
Ref<SceneObject> Get(Ref<PoolPrototypeConfig> config);
Ref<SceneObject> Get(Ref<Template> original);
void Release(Ref<PoolPrototypeConfig> config, Ref<SceneObject> instance);
void Release(Ref<Template> original, Ref<SceneObject> instance);
void Construct(const std::vector<Ref<PoolPrototypeConfig>>& configs);
void Clean(); // clears the pools whose objects don't survive scene changes
} // namespace PoolPrototypeGlobal

// Brings its object back to the pool when the scene that took it ends.
class PoolPrototypeItem : public Component {
    COMPONENT(PoolPrototypeItem, Component)
    void onCreate() override;
    void onEnable() override { takenBy = Scenes::active().visit; }
    void comeBack();
    Ref<PoolPrototypeConfig> _config;
    int takenBy = 0; // which scene
};
