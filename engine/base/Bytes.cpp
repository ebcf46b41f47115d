/*
 * Writes a file under a temporary name and moves it into place only when the writing went well.
 */
#include "engine/base/Bytes.h"

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/base/Log.h"

void writeWhole(const std::string& path, const std::function<void(std::ostream&)>& write) {
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    // The thread's id keeps two threads that write the same path out of each other's half.
    const std::string half = path + "." + std::to_string(std::hash<std::thread::id>()(std::this_thread::get_id()));
    std::ofstream file(half, std::ios::binary);
    write(file);
    file.close();
    if (file) std::filesystem::rename(half, path, error);
    if (!file || error) logWarning("Could not be kept: " + path);
}
