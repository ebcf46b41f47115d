// Saves of the gum minigame: one JSON object a file, a member a line.
#pragma once
#include "engine/describe/ClassInfo.h"

namespace Game::Pelodrin {

std::string SavePath(std::string_view fileName); // whole, as logs name it

// Members that the file lacks stay as they are. Of a damaged one all is read that can be; the file itself is set aside,
// and the answer says why. Otherwise it is empty.
std::string ReadJsonSave(std::string_view fileName, const ClassInfo& type, void* data);
// At the end of the frame, together with all else that changes in it: a kill leaves all of that or none.
void WriteJsonSave(std::string_view fileName, const ClassInfo& type, const void* data);

template<class Data> std::string ReadJsonSave(std::string_view fileName, Data& data) {
    return ReadJsonSave(fileName, Data::classInfo(), &data);
}
template<class Data> void WriteJsonSave(std::string_view fileName, const Data& data) {
    WriteJsonSave(fileName, Data::classInfo(), &data);
}

} // namespace Game::Pelodrin
