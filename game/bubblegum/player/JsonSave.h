// Saves of the gum minigame: one JSON object a file, a member a line.
#pragma once
#include "engine/describe/ClassInfo.h"

namespace Game::Pelodrin {

// Throws, and says why, when the file holds no such thing. Members that it lacks stay as they are.
void ReadJsonSave(std::string_view fileName, const ClassInfo& type, void* data);
// False when it fails: that is logged, and the old file stays.
bool WriteJsonSave(std::string_view fileName, const ClassInfo& type, const void* data);

template<class Data> Data ReadJsonSave(std::string_view fileName) {
    Data data;
    ReadJsonSave(fileName, Data::classInfo(), &data);
    return data;
}
template<class Data> bool WriteJsonSave(std::string_view fileName, const Data& data) {
    return WriteJsonSave(fileName, Data::classInfo(), &data);
}

} // namespace Game::Pelodrin
