#include "game/core/data/CDataHelper.h"

#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"
#include "engine/storage/Preferences.h"

// What the files say, as far as it came from here: hashes by path.
static std::unordered_map<std::string, uint64_t>& written() {
    static auto& hashes = *new std::unordered_map<std::string, uint64_t>;
    return hashes;
}
static uint64_t& written(const Files& files, std::string_view fileName) {
    return written()[files.folder() + "/" + std::string(fileName)];
}

Files& CDataHelper::DeviceFiles() {
    static Files* files = nullptr;
    std::string folder = dataFolder() + "/" + std::string(s_deviceFolderName);
    if (!files || files->folder() != folder) {
        delete files;
        files = new Files(folder);
    }
    return *files;
}
Files& CDataHelper::ProjectFiles() {
    static Files& files = *new Files(applicationFolder());
    return files;
}

bool CDataHelper::Load(Files& files, std::string_view fileName, const ClassInfo& type, void* record) {
    auto bytes = files.read(fileName);
    if (!bytes) return false;
    if (loadRecord(type, record, *bytes)) {
        written(files, fileName) = hashOf(*bytes);
        return true;
    }
    logWarning("Load failed: " + std::string(fileName));
    files.setAside(fileName); // the next save would end it for good
    return false;
}

void CDataHelper::Save(Files& files, Files::Contents records) {
    SaveSoon(files, std::move(records));
    if (!files.finishWriting()) logWarning("Save failed: " + files.folder());
}
void CDataHelper::SaveSoon(Files& files, Files::Contents records) {
    std::erase_if(records, [&](auto& record) {
        const uint64_t hash = hashOf(record.second);
        return std::exchange(written(files, record.first), hash) == hash && files.exists(record.first);
    });
    files.replaceSoon(std::move(records));
}
bool CDataHelper::IsSaved(std::string_view fileName, std::string_view record) {
    return written(DeviceFiles(), fileName) == hashOf(record);
}

void CDataHelper::DeleteInDevice(std::string_view fileName) { DeviceFiles().remove(fileName); }
void CDataHelper::DeleteInProject(std::string_view fileName) { ProjectFiles().remove(fileName); }

std::string CDataHelper::BytesOf(const std::string& textAsset) {
    std::string bytes;
    Content::readBytes(textAsset, bytes);
    return bytes;
}

void CDataHelper::DeleteAllInDevice() {
    preferences().deleteAll();
    DeviceFiles().removeAll();
}
