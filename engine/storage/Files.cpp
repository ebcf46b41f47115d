/*
 * Keeps named files in one folder and replaces each as a whole, through a file beside it that is
 * renamed over the old one. Several files that belong together go into one record first and are
 * then spread to their places by finish(), which can be repeated after a kill. Contents saved for
 * later move from waiting to onTheirWay, where a thread may write them. settle() ends that write
 * and must come before anything changes what the thread uses.
 */
#include "engine/storage/Files.h"

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/describe/Record.h"

namespace {

// Files that are saved together stand in this one first; no good name looks like it.
constexpr std::string_view together = "~together";
constexpr double retrySeconds = 5;

// Closing also gives up the lock that openAlone() took.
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

// Letters, digits, dots, underscores and hyphens only: without a slash a name can't leave the
// folder, and without a tilde it can't meet the files used for saving.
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
        // A write may take only part of the content, so the loop goes on with the rest.
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        content.remove_prefix(size_t(written));
    }
    return true;
}

// Where two games write the same file, one waits until the other's has its name.
int openAlone(const std::string& path) {
    for (;;) {
        // Opened without O_TRUNC, as another game may still be writing here; the caller empties
        // the file once it has the lock.
        const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
        struct stat mine, named;
        if (file < 0 || flock(file, LOCK_EX) != 0) return file;
        // While this waited, the other game may have renamed the file to its final name. The lock
        // would then be on the saved file, and writing would destroy it. So the path must still
        // lead to the same inode, or all starts again.
        if (fstat(file, &mine) == 0 && stat(path.c_str(), &named) == 0 && mine.st_ino == named.st_ino) return file;
        close(file);
    }
}

bool bringToDisk(int file) { return !Files::survivePowerCuts || fsync(file) == 0; }

// Renaming is only safe from a power cut once the folder itself is on the disk.
bool renameSafely(const std::string& from, const std::string& to, const std::string& folder) {
    if (rename(from.c_str(), to.c_str()) != 0) return failed("replace", to);
    Descriptor directory{open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
    if (directory) bringToDisk(directory.number);
    return true;
}

bool moveAside(const std::string& file, const std::string& folder) {
    std::string aside = file + ".bad";
    // Takes the first free name: "save.bad", then "save.bad2", then "save.bad3".
    for (int number = 2; access(aside.c_str(), F_OK) == 0; number++) aside = file + ".bad" + std::to_string(number);
    if (!renameSafely(file, aside, folder)) return false;
    logError(format("{} is unreadable and was set aside as {}", file, aside.substr(folder.size() + 1)));
    return true;
}

// No means surely absent. OutOfReach means that there may be a file with content worth keeping, so
// it must not be written over.
enum class Found { Yes, No, OutOfReach };

Found readOnce(const std::string& path, std::string& content) {
    Descriptor file{open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    if (!file) return errno == ENOENT ? Found::No : Found::OutOfReach;
    struct stat info;
    if (fstat(file.number, &info) != 0) return Found::OutOfReach;
    // Damaged disks show folders in place of files, and files of any size. Read as empty, they are set aside.
    constexpr off_t largest = 256 << 20;
    content.resize(S_ISREG(info.st_mode) && info.st_size < largest ? size_t(info.st_size) : 0);
    for (size_t done = 0; done < content.size();) {
        ssize_t count = ::read(file.number, &content[done], content.size() - done);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return Found::OutOfReach;
        // The file became shorter since its size was taken; what was read so far is the content,
        // and the loop ends.
        if (count == 0) content.resize(done);
        done += size_t(count);
    }
    return Found::Yes;
}

// A shortage of descriptors or a hiccup of the disk is often over in a moment.
Found readWhole(const std::string& path, std::string& content) {
    // Five tries with 10 ms between them, so a file out of reach holds up the caller for some 40
    // ms.
    for (int attempt = 1;; attempt++) {
        Found found = readOnce(path, content);
        if (found != Found::OutOfReach) return found;
        if (attempt == 5) return failed("read", path), found;
        usleep(10'000);
    }
}

} // namespace

Files::Files(std::string folder) : path(std::move(folder)) {}

bool Files::exists(std::string_view name) const {
    if (waiting.contains(name) || onTheirWay.contains(name)) return true;
    // An error other than a missing file counts as existing, so that nobody takes an unreachable
    // file for a new start.
    return goodName(name) && (access(in(name).c_str(), F_OK) == 0 || errno != ENOENT);
}

std::optional<std::string> Files::read(std::string_view name) {
    if (!goodName(name)) return {};
    // The newest content is in waiting, then in what is being written; the disk may still hold
    // older content.
    for (const Contents* newest : {&waiting, &onTheirWay})
        if (auto file = newest->find(name); file != newest->end()) return file->second;
    Contents left;
    // When a record may be left over, the files can be older than it, so the write is ended and
    // the record brought into place first.
    bool known = isWriting() && allInPlace; // a slow disk that writes other files holds up nobody
    if (!known) {
        settle();
        known = finish(left);
    }
    // What couldn't be brought into its file is still newer than that file.
    if (auto newer = left.find(name); newer != left.end()) return std::move(newer->second);

    std::string content;
    // If the record itself couldn't be read, nobody knows whether it holds something newer, so the
    // file counts as out of reach.
    Found found = known || !left.empty() ? readWhole(in(name), content) : Found::OutOfReach;
    if (outOfReach.contains(name) != (found == Found::OutOfReach)) {
        settle(); // its thread looks there, too
        if (found == Found::OutOfReach)
            outOfReach.emplace(name);
        else
            outOfReach.erase(std::string(name));
    }
    return found == Found::Yes ? std::optional(std::move(content)) : std::nullopt;
}

bool Files::replace(std::string_view name, std::string_view content) {
    // Files out of reach are skipped without a failure in replaceTogether(), so a single one has
    // to be checked here.
    return replaceTogether({{std::string(name), std::string(content)}}) && !outOfReach.contains(name);
}

bool Files::write(std::string_view name, std::string_view content) {
    std::error_code ignored; // opening the file tells more
    std::filesystem::create_directories(path, ignored);
    // No good name ends like this, so nobody's file is hit.
    std::string to = in(name), beside = to + "~";
    // Held until the function returns, so the lock covers the rename as well.
    Descriptor file{openAlone(beside)};
    if (!file) return failed("write", beside);
    // The content has to be on the disk before the rename, or a power cut could leave the good
    // name with nothing behind it.
    if (ftruncate(file.number, 0) != 0 || !writeAll(file.number, content) || !bringToDisk(file.number)) {
        // Logged before unlink(), which could change errno.
        failed("write", beside);
        unlink(beside.c_str());
        return false;
    }
    return renameSafely(beside, to, path);
}

bool Files::replaceTogether(Contents contents) {
    // An older write still on its way would otherwise land on top of this one.
    settle();
    if (!writeTogether(contents)) return false;
    for (auto& [name, content] : contents) waiting.erase(name);
    return true;
}

bool Files::writeTogether(Contents contents) {
    for (auto& [name, content] : contents)
        if (!goodName(name)) return false;
    // A file that couldn't be read keeps its content on the disk; the others are still saved.
    std::erase_if(contents, [&](auto& file) { return outOfReach.contains(file.first); });
    // An earlier record has to be in place before a new one takes its name, or its contents would
    // be lost.
    if (contents.empty() || !finish()) return contents.empty();
    // One file needs no record, as its rename already is all or nothing.
    if (contents.size() == 1) return write(contents.begin()->first, contents.begin()->second);

    Value all = Value::map();
    for (auto& [name, content] : contents) all.entries().emplace_back(name, std::move(content));
    // A kill before this rename leaves all the old files, one after it leads to all the new ones.
    if (!write(together, encodeRecord(all))) return false;
    finish(); // from here on they are saved, even when this has to wait for a better moment
    return true;
}

bool Files::writesBesideFrames = false;
bool Files::survivePowerCuts = true;

void Files::replaceSoon(Contents contents) {
    std::erase_if(contents, [](auto& file) { return !goodName(file.first); });
    // Merging keeps what is already there, so new contents win: {a: 2} over a waiting {a: 1, b: 1}
    // gives {a: 2, b: 1}.
    contents.merge(waiting);
    waiting = std::move(contents);
}

bool Files::isWriting() const {
    // A deferred write reports another status than timeout, so it doesn't count as writing;
    // settle() runs it.
    return writing.valid() && writing.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}
void Files::writeAfterFrame() {
    if (isWriting()) return;
    settle();
    if (waiting.empty() || realTime() < retryAt) return;
    constexpr auto deferred = std::launch::deferred; // to the next settle()
    begin(writesBesideFrames ? std::launch::async | deferred : deferred);
    if (!writesBesideFrames) settle();
}

// Call only after settle(), as onTheirWay is replaced. From here it stays unchanged until the next
// settle(), while a thread may read it.
void Files::begin(std::launch how) {
    onTheirWay = std::exchange(waiting, {});
    writing = std::async(how, [this] { return writeTogether(onTheirWay); });
}

void Files::settle() {
    if (!writing.valid()) return;
    // get() waits for a thread, or runs a deferred write right here.
    if (!writing.get()) {
        // Contents go back to waiting, except where something newer for the same name has come in.
        waiting.merge(onTheirWay);
        retryAt = realTime() + retrySeconds;
    }
    onTheirWay.clear();
}

bool Files::finishWriting() {
    settle();
    // Writes in this thread at once, without regard to the pause after a failure.
    if (!waiting.empty()) begin(std::launch::deferred), settle();
    return waiting.empty();
}

// Brings what was saved together into its files, where a kill or a full disk came between. False while it can't, with
// the contents still on their way.
bool Files::finish(Contents& left) {
    std::string bytes;
    Found found = readWhole(in(together), bytes);
    if (found != Found::Yes) return allInPlace = found == Found::No;
    Value all;
    // A damaged record is moved away, so that it doesn't block all later saves.
    if (!decodeRecord(bytes, all)) return moveAside(in(together), path);
    for (auto& [name, content] : all.entries()) left.emplace(name, content.asText());
    for (auto& [name, content] : left)
        if (!write(name, content)) return allInPlace = false;
    // Removed only after each file is written, so a kill in between just repeats the work. A
    // record that stays would later put old contents over newer files.
    if (unlink(in(together).c_str()) != 0) return allInPlace = failed("remove", in(together));
    left.clear();
    return allInPlace = true;
}
bool Files::finish() {
    Contents left;
    return finish(left);
}

bool Files::remove(std::string_view name) {
    settle();
    // A record left over could bring the file back, so it is finished first.
    if (!goodName(name) || !finish()) return false;
    if (auto newest = waiting.find(name); newest != waiting.end()) waiting.erase(newest);
    std::string file = in(name);
    if (unlink(file.c_str()) != 0 && errno != ENOENT) return failed("remove", file);
    outOfReach.erase(std::string(name));
    return true;
}

void Files::removeAll() {
    settle();
    waiting.clear();
    unlink(in(together).c_str()); // first, or it would bring files back
    std::error_code error;
    std::vector<std::filesystem::path> files;
    // The list is complete before anything is removed, as changing a folder while walking it may
    // skip entries.
    for (auto& entry : std::filesystem::directory_iterator(path, error))
        if (entry.is_regular_file(error)) files.push_back(entry.path());
    for (auto& file : files)
        if (!std::filesystem::remove(file, error)) failed("remove", file.string());
    outOfReach.clear();
}

bool Files::setAside(std::string_view name) {
    settle();
    return exists(name) && moveAside(in(name), path);
}

namespace {
std::optional<Files> chosen;
}

// A named folder is taken as it is; otherwise the application's name is added, as in
// "/home/me/.local/share/game". Choose before dataFiles() is used, since a new choice replaces the
// Files object.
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
        // Climbs until a folder holds "content": a program in /src/build/bin finds /src when
        // /src/content is the nearest. At the root it gives up and takes the program's own folder.
        for (auto place = program; place.has_relative_path(); place = place.parent_path())
            if (std::filesystem::is_directory(place / "content", error)) return place.string();
        return program.string();
    }();
    return folder;
}
