// Objects that end or come back by themselves.
#pragma once
#include "engine/render/world/ParticleEffect.h"
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"

class Template;

// Plays its effect whenever it is enabled, and ends after that.
class VfxAutoPlay : public CachedComponent {
    COMPONENT(VfxAutoPlay, CachedComponent)
public:
    std::function<void()> OnCompleted; // when it is disabled, and again when it ends

private:
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

    Ref<ParticleEffect> _particle;   // the one on its object when not given
    float _duration = 0;             // seconds; the effect's own when not given
    float _autoDestructDuration = 3; // seconds at least
    bool _disableOnDestruct = false; // is only switched off in the end
    Tween _tween;
};

class AutoDestructObject : public CachedComponent {
    COMPONENT(AutoDestructObject, CachedComponent)
public:
    Event<> eventDestruct;

private:
    void onEnable() override;
    void onDisable() override { _tween.kill(); }

    float _delay = 0; // real seconds
    bool _deactiveOnly = false;
    Tween _tween;
};

// Brings a thing back some time after it was taken.
class AutoSpawnObject : public Component {
    COMPONENT(AutoSpawnObject, Component)
public:
    void SpawnTheItem();

private:
    void onCreate() override;
    void onStep(float dt) override;

    Ref<Template> _template;
    float _spawnTime = 4; // seconds
    bool _spawnAtStart = true;
    Ref<SceneObject> _currentItem;
    float _timer = 0;
};
