#include "engine/storage/Files.h"

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace {

struct Descriptor {
    int number;
    ~Descriptor() {
        if (number >= 0) close(number);
    }
    explicit operator bool() const { return number >= 0; }
};

bool failed(std::string_view what, const std::string& path) {
    logError(format("can't {} {}: {}", what, path, std::strerror(errno)));
    return false;
}

bool goodName(std::string_view name) {
    bool good = !name.empty() && name != "." && name.find("..") == name.npos;
    for (char c : name)
        good &= (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '.' || c == '_' ||
                c == '-';
    if (!good) logError(format("'{}' can't be the name of a file", name));
    return good;
}

bool writeAll(int file, std::string_view content) {
    while (!content.empty()) {
        ssize_t written = write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        content.remove_prefix(size_t(written));
    }
    return true;
}

// Renaming is only safe from a power cut once the folder itself is on the disk.
bool renameSafely(const std::string& from, const std::string& to, const std::string& folder) {
    if (rename(from.c_str(), to.c_str()) != 0) return failed("replace", to);
    Descriptor directory{open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
    if (directory) fsync(directory.number);
    return true;
}

} // namespace

Files::Files(std::string folder) : path(std::move(folder)) {}

bool Files::exists(std::string_view name) const {
    struct stat info;
    return goodName(name) && stat((path + "/").append(name).c_str(), &info) == 0 && S_ISREG(info.st_mode);
}

std::optional<std::string> Files::read(std::string_view name) const {
    if (!exists(name)) return {};
    std::string from = (path + "/").append(name), content;
    Descriptor file{open(from.c_str(), O_RDONLY | O_CLOEXEC)};
    struct stat info;
    if (!file || fstat(file.number, &info) != 0) return failed("read", from), std::nullopt;
    content.resize(size_t(info.st_size));
    for (size_t done = 0; done < content.size();) {
        ssize_t count = ::read(file.number, &content[done], content.size() - done);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return failed("read", from), std::nullopt;
        if (count == 0) content.resize(done);
        done += size_t(count);
    }
    return content;
}

bool Files::replace(std::string_view name, std::string_view content) {
    if (!goodName(name)) return false;
    std::error_code ignored; // opening the file tells more
    std::filesystem::create_directories(path, ignored);
    // No good name ends like this, so nobody's file is hit.
    std::string to = (path + "/").append(name), beside = to + "~";
    {
        Descriptor file{open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
        if (!file) return failed("write", beside);
        if (!writeAll(file.number, content) || fsync(file.number) != 0) {
            failed("write", beside);
            unlink(beside.c_str());
            return false;
        }
    }
    return renameSafely(beside, to, path);
}

bool Files::remove(std::string_view name) {
    if (!goodName(name)) return false;
    std::string file = (path + "/").append(name);
    return unlink(file.c_str()) == 0 || errno == ENOENT || failed("remove", file);
}

bool Files::setAside(std::string_view name) {
    if (!exists(name)) return false;
    std::string file = (path + "/").append(name);
    if (!renameSafely(file, file + ".bad", path)) return false;
    logError(format("{} is unreadable and was set aside as {}.bad", file, name));
    return true;
}

namespace {
std::optional<Files> chosen;
}

void chooseDataFolder(std::string_view application, std::string_view named) {
    std::string folder(named);
    if (folder.empty()) {
        // Relative paths in these variables count for nothing.
        const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
        if (data && data[0] == '/')
            folder = data;
        else
            folder = std::string(home && home[0] == '/' ? home : ".") + "/.local/share";
        folder.append("/").append(application);
    }
    chosen.emplace(std::move(folder));
}

Files& dataFiles() {
    if (!chosen) chooseDataFolder("game");
    return *chosen;
}
const std::string& dataFolder() { return dataFiles().folder(); }

const std::string& applicationFolder() {
    // Beside the program when installed, some folders above it while it is being built.
    static const std::string folder = [] {
        std::error_code error;
        std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
        for (auto place = program; place.has_relative_path(); place = place.parent_path())
            if (std::filesystem::is_directory(place / "content", error)) return place.string();
        return program.string();
    }();
    return folder;
}
