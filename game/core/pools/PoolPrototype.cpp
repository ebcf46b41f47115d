/*
 * Lends out objects made from a template and takes them back inactive for the next use.
 * PoolPrototypeGlobal holds one PoolPrototype for each template and makes it when it is first
 * asked for. Get takes a parked object or instantiates a new one; Release parks it again while
 * there is room. A pool refers only to what is parked, not to what is lent out. When the active
 * scene changes, ended objects are forgotten, and items that outlive scenes give themselves back.
 */
#include "game/core/pools/PoolPrototype.h"

#include "engine/base/Log.h"
#include "engine/scene/Application.h"
#include "engine/scene/Template.h"
#include "game/core/components/AppCallback.h"

DESCRIBE(PoolPrototypeConfig) { FIELDS(_template, keepAcrossScenes, _spawnAtStart, _spawnCapacity, _spawnCapacityMax) }
DESCRIBE(PoolPrototypeItem) { FIELDS(_config) }

PoolPrototype::PoolPrototype(Ref<Template> original) : original(original) {}
PoolPrototype::PoolPrototype(Ref<PoolPrototypeConfig> config)
    : original(config->templateObject()), _config(config),
      most(size_t(std::clamp(config->spawnCapacityMax(), 0, 10'000))) {
    // Negative settings are raised to 0 before they become size_t, where they would turn into huge
    // numbers. A most of 0 parks nothing.
    parked.reserve(std::min(most, size_t(std::max(config->spawnCapacity(), 0))));
    // All are taken before the first is given back. Released one by one, the same object would
    // come out of Get each time and only one would be made.
    std::vector<Ref<SceneObject>> first;
    while (int(first.size()) < std::min(config->spawnAtStart(), int(most))) first.push_back(Get());
    for (auto& object : first) Release(object);
}

Ref<SceneObject> PoolPrototype::Get() {
    Ref<SceneObject> object;
    while (!object && !parked.empty()) { // some may have ended with their parent
        object = parked.back();
        parked.pop_back();
    }
    if (!object) {
        object = World::instantiate(original);
        if (_config && _config->keepAcrossScenes) object->keepAcrossScenes();
    }
    object->setActive(true);
    return object;
}

void PoolPrototype::Release(Ref<SceneObject> instance) {
    // An object parked twice would later be lent to two takers at once.
    if (!instance || std::ranges::count(parked, instance)) return;
    instance->setActive(false);
    if (parked.size() < most) parked.push_back(instance);
}

void PoolPrototype::Clear() { parked.clear(); }
void PoolPrototype::ForgetEnded() { std::erase(parked, nullptr); }

static std::map<Ref<Template>, PoolPrototype>& pools() {
    // Never deleted, so it outlasts the other statics at exit. A map leaves its entries in place
    // when others are added, so the pointers from GetPool stay valid.
    static auto& all = *new std::map<Ref<Template>, PoolPrototype>;
    return all;
}

// By now the new scene may have filled pools of its own.
static void forgetEnded() {
    for (auto& [original, pool] : pools()) pool.ForgetEnded();
}
void PoolPrototypeGlobal::Init() {
    if (auto app = AppCallback::Instance()) app->EventActiveSceneChanged.add(forgetEnded);
}
static const Application::StartHook init(Application::Start::AfterFirstScene, PoolPrototypeGlobal::Init);

PoolPrototype* PoolPrototypeGlobal::GetPool(Ref<PoolPrototypeConfig> config) {
    if (!config || !config->templateObject()) {
        logError("a pool has no template" + (config ? ": " + config->address() : ""));
        return nullptr;
    }
    // Pools go by template, not by config: the first call makes the pool, and a later config with
    // the same template leaves its limits as they are.
    auto known = pools().find(config->templateObject());
    // Looked up first, because building a pool from a config may already spawn objects.
    if (known == pools().end()) known = pools().emplace(config->templateObject(), PoolPrototype(config)).first;
    return &known->second;
}
PoolPrototype* PoolPrototypeGlobal::GetPool(Ref<Template> original) {
    return original ? &pools().try_emplace(original, original).first->second : nullptr;
}

template<class Key> static Ref<SceneObject> take(const Key& key) {
    PoolPrototype* pool = PoolPrototypeGlobal::GetPool(key);
    return pool ? pool->Get() : nullptr;
}
template<class Key> static void giveBack(const Key& key, Ref<SceneObject> instance) {
    if (PoolPrototype* pool = PoolPrototypeGlobal::GetPool(key)) pool->Release(instance);
}
Ref<SceneObject> PoolPrototypeGlobal::Get(Ref<PoolPrototypeConfig> config) { return take(config); }
Ref<SceneObject> PoolPrototypeGlobal::Get(Ref<Template> original) { return take(original); }
void PoolPrototypeGlobal::Release(Ref<PoolPrototypeConfig> config, Ref<SceneObject> instance) {
    giveBack(config, instance);
}
void PoolPrototypeGlobal::Release(Ref<Template> original, Ref<SceneObject> instance) { giveBack(original, instance); }

void PoolPrototypeGlobal::Construct(const std::vector<Ref<PoolPrototypeConfig>>& configs) {
    // Asking is enough to make the pool and what it spawns at the start. A null config is logged
    // and passed over.
    for (auto& config : configs) GetPool(config);
}
// Pools without a config are emptied as well. They stay in the map and fill again with the next
// Release.
void PoolPrototypeGlobal::Clean() {
    for (auto& [original, pool] : pools())
        if (!pool.Config() || !pool.Config()->keepAcrossScenes) pool.Clear();
}

void PoolPrototypeItem::onCreate() {
    if (!_config || !_config->keepAcrossScenes) return;
    if (auto app = AppCallback::Instance()) app->EventActiveSceneChanged.add(this, &PoolPrototypeItem::comeBack);
}
void PoolPrototypeItem::comeBack() {
    // Inactive objects, and those whose takenBy is the present visit, are left alone; the others
    // go back to the pool of _config.
    if (object().active() && takenBy != Scenes::active().visit) PoolPrototypeGlobal::Release(_config, &object());
}
