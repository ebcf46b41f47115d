// Reads and writes save files: records of described classes, each in a file of its own.
#pragma once
#include <memory>

#include "engine/describe/Record.h"

class SaveFiles;

class CDataHelper {
public:
    static constexpr std::string_view s_deviceFolderName = "CFramework";

    // None when there is no such file, or an unreadable one: that is set aside as ".bad". One that is out of reach
    // gives none too, and isn't written over for as long as the game runs.
    template<class T> static std::unique_ptr<T> LoadFromDevice(std::string_view fileName) {
        return Load<T>(DeviceFiles(), fileName);
    }
    static void DeleteInDevice(std::string_view fileName);
    static SaveFiles& DeviceFiles(); // for records that are saved together

    // All preferences and all save files. Blocks in memory stay, and are written again: to begin anew, use
    // CDataBlockHelper::ClearDeviceData().
    static void DeleteAllInDevice();

    // Given, and not called by the game yet

    // Costs nothing when the file says the same already. A failure is logged; the old file stays until the disk can
    // take the new one.
    template<class T> static void SaveToDevice(const T& data, std::string_view fileName) {
        Save(DeviceFiles(), fileName, saveRecord(data));
    }

    // The same beside the program's own files.
    template<class T> static std::unique_ptr<T> LoadFromProject(std::string_view fileName) {
        return Load<T>(ProjectFiles(), fileName);
    }
    template<class T> static void SaveToProject(const T& data, std::string_view fileName) {
        Save(ProjectFiles(), fileName, saveRecord(data));
    }
    static void DeleteInProject(std::string_view fileName);

    // From a file of the content.
    template<class T> static std::unique_ptr<T> Load(const std::string& textAsset) {
        auto record = std::make_unique<T>();
        return loadRecord(*record, BytesOf(textAsset)) ? std::move(record) : nullptr;
    }

private:
    template<class T> static std::unique_ptr<T> Load(SaveFiles& files, std::string_view fileName) {
        auto record = std::make_unique<T>();
        return Load(files, fileName, T::classInfo(), record.get()) ? std::move(record) : nullptr;
    }
    static bool Load(SaveFiles& files, std::string_view fileName, const ClassInfo& type, void* record);
    static void Save(SaveFiles& files, std::string_view fileName, std::string record);
    static SaveFiles& ProjectFiles();
    static std::string BytesOf(const std::string& textAsset);
};
