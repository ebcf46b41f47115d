#include "game/bubblegum/player/JsonSave.h"

#include "engine/describe/Reader.h"
#include "engine/describe/SaveReading.h"
#include "engine/storage/Files.h"

std::string Game::Pelodrin::ReadJsonSave(std::string_view fileName, const ClassInfo& type, void* data) {
    const auto text = dataFiles().read(fileName);
    if (!text) return "the file can't be read";
    Value value;
    std::string damage;
    Problems others;
    if (!readJson(*text, value, &damage)) value = readContent(*text, std::string(fileName), others);
    SaveReading reading;
    readFields(type, data, value, reading);
    if (damage.empty() && !reading.problems.empty()) damage = reading.problems[0];
    auto isKnown = [&](const Value::Entry& member) { return type.field(member.first) != nullptr; };
    const bool isOurs = value.isMap() && (value.entries().empty() || std::ranges::any_of(value.entries(), isKnown));
    if (damage.empty() && !isOurs) damage = "it holds something else";
    if (!damage.empty()) {
        dataFiles().setAside(fileName);
        WriteJsonSave(fileName, type, data);
    }
    return damage;
}

void Game::Pelodrin::WriteJsonSave(std::string_view fileName, const ClassInfo& type, const void* data) {
    dataFiles().replaceSoon({{std::string(fileName), writeJson(writeFields(type, data), true)}});
}
