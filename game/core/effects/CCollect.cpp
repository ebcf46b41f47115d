/*
 * Sends a swarm of items from a point to a destination. Spawn() looks up the destination by config
 * in a shared map, which destinations enter and leave as they are enabled and disabled, and makes
 * an object with a CCollect. That creates the items one after the other as its own children; each
 * runs the config's steps and reports its arrival. Once no children are left, the swarm tells the
 * destination and the caller, and removes itself.
 */
#include "game/core/effects/CCollect.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/ui/Rect.h"
#include "game/core/extensions/ExtensionsList.h"
#include "game/core/extensions/ExtensionsSceneObject.h"

DESCRIBE(CCollectConfig) {
    FIELDS(_spawnPrototype, _spawnDuration, _spawnSamplePositions, _spawnSampleCount, _spawnSampleRadius,
           _spawnCountInput, _spawnCountOutput, _steps)
}
DESCRIBE(CCollectDestination) {
    FIELDS(_target, _config, _returnExpect, _returnCount)
    OPERATIONS(Return, ReturnEnd)
}
DESCRIBE(CCollect) {}
DESCRIBE(CCollectItem) {}
DESCRIBE(CCollectPreview) { FIELDS(_config, _colorStart, _colorEnd) }

void CCollectConfig::OnInitialize() {
    if (!_spawnSamplePositions.empty()) return;
    Random chance(1); // the same places each time
    for (int i = 0; i < _spawnSampleCount; i++)
        _spawnSamplePositions.emplace_back(chance.inDisc() * _spawnSampleRadius, 0);
}
// Finds the first listed amount that isn't below the input and interpolates from the entry before
// it. With inputs {10, 110} and outputs {5, 25}, 60 gives i = 1 and lies halfway, so 15 items. An
// amount below 1 or an empty list gives none.
int CCollectConfig::GetSpawnCount(int inputCount) const {
    using namespace ExtensionsArray;
    if (inputCount < 1 || _spawnCountInput.empty() || _spawnCountOutput.empty()) return 0;
    auto found = std::ranges::lower_bound(_spawnCountInput, inputCount);
    int i = found == _spawnCountInput.end() ? int(_spawnCountOutput.size()) - 1 : int(found - _spawnCountInput.begin());
    float a = float(GetClamp(_spawnCountInput, i - 1)), b = float(GetClamp(_spawnCountInput, i));
    int c = GetClamp(_spawnCountOutput, i - 1), d = GetClamp(_spawnCountOutput, i);
    // At or below the first amount both indices end at the first entry, so a equals b and dividing
    // by b - a must be avoided.
    return a >= b ? d : roundToInt(lerp(float(c), float(d), (float(inputCount) - a) / (b - a)));
}

vec3 CCollectDestination::position() const { return _target ? _target->position() : object().position(); }
void CCollectDestination::onEnable() { CCollectDestinationHelper::Push(this); }
void CCollectDestination::onDisable() { CCollectDestinationHelper::Pop(this); }
void CCollectDestination::ReturnBegin(int valueCount, int spawnCount) {
    // Added, not set: swarms under way together share one count. Two of 5 items each expect 10,
    // and the third arrival then reports 0.3.
    _returnExpect += spawnCount;
    eventReturnBegin(valueCount);
}
void CCollectDestination::Return() {
    _returnCount++;
    float progress = float(_returnCount) / float(std::max(_returnExpect, 1));
    // Progress is worked out before this, so the last arrival still reports 1 while the next swarm
    // counts from 0.
    if (_returnCount == _returnExpect) _returnCount = _returnExpect = 0;
    eventReturn(progress);
}

static std::map<Ref<CCollectConfig>, std::vector<Ref<CCollectDestination>>> destinationDict;
void CCollectDestinationHelper::Push(Ref<CCollectDestination> destination) {
    destinationDict[destination->config()].push_back(destination);
}
void CCollectDestinationHelper::Pop(Ref<CCollectDestination> destination) {
    ExtensionsList::Pop(destinationDict[destination->config()]);
}
Ref<CCollectDestination> CCollectDestinationHelper::Get(Ref<CCollectConfig> config) {
    auto found = destinationDict.find(config);
    return found == destinationDict.end() || found->second.empty() ? nullptr : found->second.back();
}

void CCollectHelper::Spawn(Ref<CCollectConfig> config, int count, vec3 spawnPosition,
                           std::function<void()> onComplete) {
    Ref<CCollectDestination> destination = CCollectDestinationHelper::Get(config);
    if (!destination) {
        if (onComplete) onComplete();
        return;
    }
    std::string name(split(config->address(), '/').back());
    Ref<SceneObject> object = SceneObject::create(name, destination->object().parent());
    object->add<Rect>();
    object->setPosition(spawnPosition);
    object->add<CCollect>()->Construct(config, destination, count, std::move(onComplete));
}

void CCollect::Construct(Ref<CCollectConfig> config, Ref<CCollectDestination> destination, int count,
                         std::function<void()> onComplete) {
    _config = config;
    _destination = destination;
    _onComplete = std::move(onComplete);
    int items = config->GetSpawnCount(count);
    _tween.kill();
    // The first sequence only makes the items. When it is through, a second one takes its place
    // and looks again and again whether any are left, so the end may come a little after the last
    // arrival.
    _tween = sequence().endWith(this).onComplete(
        [this] { _tween = sequence().interval(1).loops(-1).endWith(this).onStep([this] { endWhenEmpty(); }); });
    // The first item comes at once and the last after the whole duration: 5 items in 0.5 leave
    // gaps of 0.125. A single item has no gap, which also avoids dividing by zero.
    for (int i = 0; i < items; i++)
        _tween.call([this, i] { spawn(i); }).interval(items < 2 ? 0 : config->spawnDuration() / float(items - 1));
    destination->ReturnBegin(count, items);
}

void CCollect::spawn(int index) {
    auto item = ExtensionsSceneObject::Create<CCollectItem>(_config->spawnPrototype(), &object());
    if (!item) return;
    const auto& places = _config->spawnPositions();
    // More items than places begin again with the first place.
    item->object().setLocalPosition(places.empty() ? vec3(0) : ExtensionsArray::GetLoop(places, index));
    item->Construct(_config, _destination);
}

void CCollect::endWhenEmpty() {
    // Items are children of the swarm and destroy themselves on arrival. This is first asked after
    // all have been made, so a moment without children in between doesn't end the swarm early.
    if (object().childCount()) return;
    _tween.kill();
    if (_destination) _destination->ReturnEnd();
    if (_onComplete) _onComplete();
    World::destroy(&object());
}

void CCollectItem::Construct(Ref<CCollectConfig> config, Ref<CCollectDestination> destination) {
    if (!destination) return World::destroy(&object());
    _destination = destination;
    _sequence.kill();
    // The member sequence() hides the global one, hence the "::". It must exist before the steps
    // are applied, as they append to it.
    _sequence = ::sequence().endWith(this).onComplete([this] { arrive(); });
    for (const auto& step : config->steps()) step->Apply(*this);
}
void CCollectItem::arrive() {
    if (_destination) _destination->Return();
    World::destroy(&object());
}
