/*
 * Keeps the stats of an object in a map and changes them through modifiers, which can be written
 * to a JSON file and made again from it. The settings and elapsed time of a modifier live in the
 * very record that is saved. StatController::Tick lets each listed modifier act on its stat and
 * drops it once it has expired. Loading goes the other way: records are read, the factory turns
 * them into modifiers, and AddModifier takes them in. The values of the stats are not part of the
 * file.
 */
#include "game/core/stats/StatSystem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/describe/Reader.h"
#include "engine/storage/Files.h"

DESCRIBE(StatModifierSaveData) { FIELDS(StatId, SourceId, ModifierType, Value, Duration, Elapsed) }
DESCRIBE(ObjectStatSaveData) { FIELDS(ObjectId, Modifiers) }
DESCRIBE(StatSystemSaveData) {}

// Fills the record that the base class holds; the constructors differ only in the type and the
// times they pass.
static StatModifierSaveData saved(std::string statId, std::string sourceId, StatModifierType type, float value,
                                  float duration, float elapsed) {
    StatModifierSaveData data;
    data.StatId = std::move(statId);
    data.SourceId = std::move(sourceId);
    data.ModifierType = int(type);
    data.Value = value;
    data.Duration = duration;
    data.Elapsed = elapsed;
    return data;
}

FlatModifier::FlatModifier(std::string statId, float value, std::string sourceId)
    : IStatModifier(saved(std::move(statId), std::move(sourceId), StatModifierType::Flat, value, 0, 0)) {}
void FlatModifier::Apply(IStatController& controller, float) { controller.ModifyStat(StatId(), Value()); }

OverTimeModifier::OverTimeModifier(std::string statId, float value, float duration, std::string sourceId, float elapsed)
    : IStatModifier(
          saved(std::move(statId), std::move(sourceId), StatModifierType::OverTime, value, duration, elapsed)) {}
void OverTimeModifier::Apply(IStatController& controller, float deltaTime) {
    if (IsExpired()) return;
    // Value is the total and not a rate: 10 over 5 seconds adds 0.2 in a tick of 0.1.
    controller.ModifyStat(StatId(), Value() / data.Duration * deltaTime);
    data.Elapsed += deltaTime;
}

// The duration decides the type, and the saved type later decides how the factory makes it again.
PercentModifier::PercentModifier(std::string statId, float percentValue, std::string sourceId, float duration,
                                 float elapsed)
    : IStatModifier(saved(std::move(statId), std::move(sourceId),
                          duration > 0 ? StatModifierType::PercentOverTime : StatModifierType::Percent, percentValue,
                          duration, elapsed)) {}
void PercentModifier::Apply(IStatController& controller, float deltaTime) {
    float all = controller.GetStat(StatId()) * Value();
    if (data.Duration <= 0)
        controller.ModifyStat(StatId(), all);
    else if (!IsExpired()) {
        // The share is taken from the stat as it is now, so it compounds: 100 with 0.1 over 2
        // seconds gains 2.5 in a first tick of 0.5 and 2.5625 in the second.
        controller.ModifyStat(StatId(), all / data.Duration * deltaTime);
        data.Elapsed += deltaTime;
    }
}

FlatOverTimeModifier::FlatOverTimeModifier(std::string statId, float value, float duration, std::string sourceId,
                                           float elapsed)
    : IStatModifier(
          saved(std::move(statId), std::move(sourceId), StatModifierType::FlatOverTime, value, duration, elapsed)) {}
void FlatOverTimeModifier::Apply(IStatController& controller, float deltaTime) {
    // Only the first call adds the value; the later ones just let time pass.
    if (!std::exchange(_applied, true)) controller.ModifyStat(StatId(), Value());
    data.Elapsed += deltaTime;
    // Tick erases an expired modifier right after this call, so the value is taken back once.
    if (IsExpired()) controller.ModifyStat(StatId(), -Value());
}

std::unique_ptr<IStatModifier> StatModifierFactory::FromSaveData(const StatModifierSaveData& r) {
    // The number comes from saved data and may fit no case; control then reaches the nullptr
    // below.
    switch (StatModifierType(r.ModifierType)) {
    case StatModifierType::Flat: return std::make_unique<FlatModifier>(r.StatId, r.Value, r.SourceId);
    case StatModifierType::Percent: return std::make_unique<PercentModifier>(r.StatId, r.Value, r.SourceId, 0);
    case StatModifierType::OverTime:
        return std::make_unique<OverTimeModifier>(r.StatId, r.Value, r.Duration, r.SourceId, r.Elapsed);
    case StatModifierType::PercentOverTime:
        return std::make_unique<PercentModifier>(r.StatId, r.Value, r.SourceId, r.Duration, r.Elapsed);
    case StatModifierType::FlatOverTime:
        return std::make_unique<FlatOverTimeModifier>(r.StatId, r.Value, r.Duration, r.SourceId, r.Elapsed);
    }
    return nullptr;
}

// The object "hero" has the file stat_hero.json. Objects with the same id share one file.
static std::string fileOf(const std::string& objectId) { return "stat_" + objectId + ".json"; }

void StatDataIO::SaveToDisk(const std::string& objectId, std::vector<StatModifierSaveData> modifiers) {
    ObjectStatSaveData all;
    all.ObjectId = objectId;
    all.Modifiers = std::move(modifiers);
    dataFiles().replace(fileOf(objectId), writeJson(writeFields(ObjectStatSaveData::classInfo(), &all), true));
}
std::vector<StatModifierSaveData> StatDataIO::LoadFromDisk(const std::string& objectId) {
    auto text = dataFiles().read(fileOf(objectId));
    // A missing file gives no modifiers and no warning, unlike one that can't be read.
    if (!text) return {};
    Value json;
    std::string reason;
    PlainReading reading;
    ObjectStatSaveData all;
    // A single problem with a field rejects the whole file, so a partly read list is not used.
    if (readJson(*text, json, &reason) && Kind<ObjectStatSaveData>::read(all, json, reading) &&
        reading.problems.empty())
        return all.Modifiers;
    logWarning(
        format("{} is unreadable: {}", fileOf(objectId), reading.problems.empty() ? reason : reading.problems[0]));
    return {};
}

float StatController::GetStat(const std::string& statId) const {
    // An unknown stat reads as 0 and is not entered in the map; ModifyStat enters it, starting
    // from 0.
    auto found = _stats.find(statId);
    return found == _stats.end() ? 0 : found->second;
}
void StatController::ModifyStat(const std::string& statId, float value) { _stats[statId] += value; }

void StatController::AddModifier(std::unique_ptr<IStatModifier> modifier) {
    // A flat modifier acts here and is not kept, so it is in no save. A Percent one waits in the
    // list for the next Tick, which applies it once and drops it, as its zero duration counts as
    // expired.
    if (modifier->ModifierType() == StatModifierType::Flat)
        modifier->Apply(*this, 0);
    else
        _modifiers.push_back(std::move(modifier));
}
void StatController::Tick(float deltaTime) {
    // Backwards, because erasing moves down only the later elements, which have had their turn.
    for (size_t i = _modifiers.size(); i-- > 0;) {
        _modifiers[i]->Apply(*this, deltaTime);
        if (_modifiers[i]->IsExpired()) _modifiers.erase(_modifiers.begin() + ptrdiff_t(i));
    }
}

std::vector<StatModifierSaveData> StatController::ExportSaveData() const {
    std::vector<StatModifierSaveData> all;
    for (auto& modifier : _modifiers) all.push_back(modifier->SaveData());
    return all;
}
void StatController::ImportSaveData(const std::vector<StatModifierSaveData>& saved) {
    for (const StatModifierSaveData& record : saved) {
        auto modifier = StatModifierFactory::FromSaveData(record);
        // The first unknown type ends the import; the modifiers added before it stay.
        if (!modifier) return logError(format("there is no stat modifier of type {}", record.ModifierType));
        AddModifier(std::move(modifier));
    }
}
