#include "game/core/data/CDataHelper.h"

#include <filesystem>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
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
    if (!files.exists(fileName)) return false;
    auto bytes = files.read(fileName);
    if (bytes && loadRecord(type, record, *bytes)) {
        written(files, fileName) = hashOf(*bytes);
        return true;
    }
    logWarning("Load failed: " + std::string(fileName));
    files.setAside(fileName); // the next save would end it for good
    return false;
}

void CDataHelper::Save(Files& files, std::string_view fileName, const std::string& bytes) {
    uint64_t hash = hashOf(bytes);
    uint64_t& known = written(files, fileName);
    if (known == hash && files.exists(fileName)) return;
    if (files.replace(fileName, bytes))
        known = hash;
    else
        logWarning("Save failed: " + std::string(fileName));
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
    std::error_code error;
    std::vector<std::filesystem::path> files;
    for (auto& entry : std::filesystem::directory_iterator(DeviceFiles().folder(), error))
        if (entry.is_regular_file(error)) files.push_back(entry.path());
    for (auto& file : files)
        if (!std::filesystem::remove(file, error)) logError("can't remove " + file.string());
}
