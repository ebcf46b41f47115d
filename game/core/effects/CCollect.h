// Things that are collected fly to where they are counted: a swarm appears at a point, and each item then goes its way.
//
//   CCollectHelper::Spawn(_coins, 55, button->object().position(), [=] { ... all have arrived });
//
// The place they fly to is whichever CCollectDestination of the same config is enabled.
// Given, and not called by the game yet
#pragma once
#include "engine/scene/Asset.h"
#include "game/core/components/CachedComponent.h"
#include "game/core/effects/CCollectSteps.h"

class Template;

class CCollectConfig : public Asset {
    ASSET(CCollectConfig, Asset)
public:
    Ref<Template> spawnPrototype() const { return _spawnPrototype; }
    float spawnDuration() const { return _spawnDuration; }
    const std::vector<vec3>& spawnPositions() const { return _spawnSamplePositions; }
    const std::vector<int>& spawnCountInput() const { return _spawnCountInput; }
    const std::vector<int>& spawnCountOutput() const { return _spawnCountOutput; }
    const std::vector<Owned<CCollectStep>>& steps() const { return _steps; }
    // More items for larger amounts, as the two lists say; in between, what lies between.
    int GetSpawnCount(int inputCount) const;

private:
    void OnInitialize() override;

    Ref<Template> _spawnPrototype;                        // carries a CCollectItem
    float _spawnDuration = 0.5f;                          // until the last one has appeared
    std::vector<vec3> _spawnSamplePositions;              // round the point, one after the other; when not given:
    int _spawnSampleCount = 10;                           // so many anywhere ...
    float _spawnSampleRadius = 100;                       // ... in this circle
    std::vector<int> _spawnCountInput, _spawnCountOutput; // as long as each other; amounts grow
    std::vector<Owned<CCollectStep>> _steps;
};

class CCollectDestination : public Component {
    COMPONENT(CCollectDestination, Component)
public:
    vec3 position() const;
    Ref<CCollectConfig> config() const { return _config; }
    void ReturnBegin(int valueCount, int spawnCount);
    void Return(); // one item has arrived
    void ReturnEnd() { eventReturnEnd(); }

    Event<int> eventReturnBegin; // the amount
    Event<float> eventReturn;    // how many of those on their way have arrived, 0 to 1
    Event<> eventReturnEnd;

private:
    void onEnable() override;
    void onDisable() override;

    Ref<SceneObject> _target; // the own object when not given
    Ref<CCollectConfig> _config;
    int _returnExpect = 0, _returnCount = 0;
};

// Who receives the items of a config: of several destinations the one that was enabled last.
namespace CCollectDestinationHelper {
void Push(Ref<CCollectDestination> destination);
void Pop(Ref<CCollectDestination> destination); // takes the last one off, whichever it is
Ref<CCollectDestination> Get(Ref<CCollectConfig> config);
} // namespace CCollectDestinationHelper

// One swarm; ends with its last item.
class CCollect : public Component {
    COMPONENT(CCollect, Component)
public:
    void Construct(Ref<CCollectConfig> config, Ref<CCollectDestination> destination, int count,
                   std::function<void()> onComplete);

private:
    void onDestroy() override { _tween.kill(); }
    void spawn(int index);
    void endWhenEmpty();

    Ref<CCollectConfig> _config;
    Ref<CCollectDestination> _destination;
    std::function<void()> _onComplete;
    Tween _tween; // makes the items, then waits for the last; goes on while the screen is hidden
};

class CCollectItem : public CachedComponent {
    COMPONENT(CCollectItem, CachedComponent)
public:
    void Construct(Ref<CCollectConfig> config, Ref<CCollectDestination> destination);
    Ref<CCollectDestination> destination() const { return _destination; }
    Tween& sequence() { return _sequence; }

private:
    void onDestroy() override { _sequence.kill(); }
    void arrive();
    Ref<CCollectDestination> _destination;
    Tween _sequence;
};

// Marks where the items of a swarm appear, while people lay out a scene. In the game it does nothing.
class CCollectPreview : public Component {
    COMPONENT(CCollectPreview, Component)
    Ref<CCollectConfig> _config;
    Color _colorStart{0, 1, 0}, _colorEnd{1, 0, 0};
};

namespace CCollectHelper {
// Without a destination nothing flies, and `onComplete` is called at once.
void Spawn(Ref<CCollectConfig> config, int count, vec3 spawnPosition, std::function<void()> onComplete = {});
} // namespace CCollectHelper
