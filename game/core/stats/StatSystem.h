// Named numbers of an object, and what changes them: at once, little by little, or for a while. The owner ticks it.
// Given, and not called by the game yet
#pragma once
#include <map>

#include "engine/scene/Component.h"

class IStatController {
public:
    virtual ~IStatController() = default;
    virtual void ModifyStat(const std::string& statId, float value) = 0;
    virtual float GetStat(const std::string& statId) const = 0;
};

ENUM(StatModifierType, Flat, Percent, OverTime, PercentOverTime, FlatOverTime)

struct StatModifierSaveData {
    RECORD(StatModifierSaveData)
    std::string StatId, SourceId;
    int ModifierType = 0; // a StatModifierType
    float Value = 0;
    float Duration = 0, Elapsed = 0; // seconds
};
struct ObjectStatSaveData {
    RECORD(ObjectStatSaveData)
    std::string ObjectId;
    std::vector<StatModifierSaveData> Modifiers;
};

class IStatModifier {
public:
    explicit IStatModifier(StatModifierSaveData data) : data(std::move(data)) {}
    virtual ~IStatModifier() = default;
    const std::string& StatId() const { return data.StatId; }
    const std::string& SourceId() const { return data.SourceId; }
    StatModifierType ModifierType() const { return StatModifierType(data.ModifierType); }
    float Value() const { return data.Value; }
    const StatModifierSaveData& SaveData() const { return data; }
    bool IsExpired() const { return data.Elapsed >= data.Duration; }
    virtual void Apply(IStatController& controller, float deltaTime) = 0;

protected:
    StatModifierSaveData data;
};

struct FlatModifier : IStatModifier {
    FlatModifier(std::string statId, float value, std::string sourceId);
    void Apply(IStatController& controller, float deltaTime) override;
};
// Adds the value bit by bit.
struct OverTimeModifier : IStatModifier {
    OverTimeModifier(std::string statId, float value, float duration, std::string sourceId, float elapsed = 0);
    void Apply(IStatController& controller, float deltaTime) override;
};
// A fraction of what the stat is: at once without a duration, else bit by bit.
struct PercentModifier : IStatModifier {
    PercentModifier(std::string statId, float percentValue, std::string sourceId, float duration, float elapsed = 0);
    float PercentValue() const { return Value(); } // 0.1 is ten per cent
    void Apply(IStatController& controller, float deltaTime) override;
};
// Adds the value at once and takes it back in the end.
struct FlatOverTimeModifier : IStatModifier {
    FlatOverTimeModifier(std::string statId, float value, float duration, std::string sourceId, float elapsed = 0);
    void Apply(IStatController& controller, float deltaTime) override;

private:
    bool _applied = false;
};

namespace StatModifierFactory {
std::unique_ptr<IStatModifier> FromSaveData(const StatModifierSaveData& record); // none for an unknown type
}

// One JSON file for each object; an unreadable one counts as none.
namespace StatDataIO {
void SaveToDisk(const std::string& objectId, std::vector<StatModifierSaveData> modifiers);
std::vector<StatModifierSaveData> LoadFromDisk(const std::string& objectId);
} // namespace StatDataIO

class StatController : public IStatController {
public:
    float GetStat(const std::string& statId) const override;
    void ModifyStat(const std::string& statId, float value) override;
    void AddModifier(std::unique_ptr<IStatModifier> modifier);
    void Tick(float deltaTime);
    const std::vector<std::unique_ptr<IStatModifier>>& GetActiveModifiers() const { return _modifiers; }

    // What is still at work; the stats themselves belong to their owner.
    std::vector<StatModifierSaveData> ExportSaveData() const;
    void ImportSaveData(const std::vector<StatModifierSaveData>& saved);
    void Save(const std::string& objectId) const { StatDataIO::SaveToDisk(objectId, ExportSaveData()); }
    void Load(const std::string& objectId) { ImportSaveData(StatDataIO::LoadFromDisk(objectId)); }

private:
    std::map<std::string, float> _stats;
    std::vector<std::unique_ptr<IStatModifier>> _modifiers;
};

// Marks whose numbers are kept, while people lay out a scene. In the game it does nothing.
class StatSystemSaveData : public Component {
    COMPONENT(StatSystemSaveData, Component)
};
