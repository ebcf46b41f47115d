#include "game/bubblegum/player/JsonSave.h"

#include "engine/describe/Reader.h"
#include "engine/describe/SaveReading.h"
#include "engine/storage/Files.h"

void Game::Pelodrin::ReadJsonSave(std::string_view fileName, const ClassInfo& type, void* data) {
    auto text = dataFiles().read(fileName);
    if (!text) throw std::runtime_error("the file can't be read");
    Value value;
    std::string reason;
    if (!readJson(*text, value, &reason)) throw std::runtime_error(reason);
    SaveReading reading;
    if (!value.isMap() || !readFields(type, data, value, reading)) throw std::runtime_error("it holds something else");
}

bool Game::Pelodrin::WriteJsonSave(std::string_view fileName, const ClassInfo& type, const void* data) {
    return dataFiles().replace(fileName, writeJson(writeFields(type, data), true));
}
