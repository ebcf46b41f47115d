/*
 * Reads and writes one described object as JSON in the data folder, saving what it can of a
 * damaged file.
 */
#include "game/bubblegum/player/JsonSave.h"

#include "engine/base/Format.h"
#include "engine/describe/Reader.h"
#include "engine/describe/SaveReading.h"
#include "engine/storage/Files.h"

std::string Game::Pelodrin::SavePath(std::string_view fileName) {
    return format("{}/{}", dataFiles().folder(), fileName);
}

std::string Game::Pelodrin::ReadJsonSave(std::string_view fileName, const ClassInfo& type, void* data) {
    const auto text = dataFiles().read(fileName);
    if (!text) return "the file can't be read"; // nor written over
    Value value;
    std::string damage;
    Problems ignored;
    if (!readJson(*text, value, &damage)) value = readContent(*text, "JSON", ignored); // as far as it goes
    SaveReading reading;
    readFields(type, data, value, reading);

    auto isKnown = [&](const Value::Entry& member) { return type.field(member.first) != nullptr; };
    // An empty object passes, as one that merely lacks all members; otherwise a single known
    // member name is enough.
    const bool isOurs = value.isMap() && (value.entries().empty() || std::ranges::any_of(value.entries(), isKnown));
    if (damage.empty())
        damage = !isOurs ? "it holds something else" : reading.problems.empty() ? "" : reading.problems[0];
    if (damage.empty()) return "";
    // The damaged file is moved away before a new one is written under the same name, so its text
    // isn't replaced. The new one holds what could be read, and the values already in data for the
    // rest.
    dataFiles().setAside(fileName);
    WriteJsonSave(fileName, type, data);
    return damage;
}

void Game::Pelodrin::WriteJsonSave(std::string_view fileName, const ClassInfo& type, const void* data) {
    dataFiles().replaceSoon({{std::string(fileName), writeJson(writeFields(type, data), true)}});
}
