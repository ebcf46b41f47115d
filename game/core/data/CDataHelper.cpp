/*
 * Holds the two save folders, one for the device and one beside the application, and passes loads,
 * saves and deletions on to them. The header's templates turn a class into its ClassInfo or its
 * record text and then come here.
 */
#include "game/core/data/CDataHelper.h"

#include "engine/scene/Content.h"
#include "engine/storage/Preferences.h"
#include "game/core/data/SaveFiles.h"

SaveFiles& CDataHelper::DeviceFiles() {
    static SaveFiles* files = nullptr;
    std::string folder = dataFolder() + "/" + std::string(s_deviceFolderName);
    // Compared at each call: when dataFolder() changes, a new SaveFiles takes over and the old one
    // is deleted, so don't keep the returned reference.
    if (!files || files->folder() != folder) {
        delete files;
        files = new SaveFiles(folder);
    }
    return *files;
}
SaveFiles& CDataHelper::ProjectFiles() {
    static SaveFiles& files = *new SaveFiles(applicationFolder());
    return files;
}

bool CDataHelper::Load(SaveFiles& files, std::string_view fileName, const ClassInfo& type, void* record) {
    return files.load(fileName, type, record);
}
void CDataHelper::Save(SaveFiles& files, std::string_view fileName, std::string record) {
    files.save({{std::string(fileName), std::move(record)}});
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
