/*
 * Finds content files below a list of roots and keeps what was read: parsed trees in `files`,
 * folder listings in `folders`. An address goes through path(), which refuses invalid ones and
 * picks the first root that has the file; readBytes() loads it, provide() parses and stores it,
 * and read() hands out the stored tree. Changing the roots clears both stores, so what read() and
 * list() gave out is good only until then. Mistakes gather in `complaints`, which check() empties,
 * fills and returns.
 */
#include "engine/scene/Content.h"

#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/describe/ClassInfo.h"
#include "engine/scene/Ahead.h"

namespace fs = std::filesystem;

namespace {
constexpr uintmax_t maxFileSize = 1'000'000; // they are texts of some thousand

std::vector<std::string> roots{"content"};
std::mutex rootsLock; // models are read beside the game
// An entry without a value marks a file that was looked for and not found, so the disk isn't asked
// again.
std::map<std::string, std::optional<Value>, std::less<>> files;
std::map<std::string, std::vector<std::string>, std::less<>> folders; // addresses below them
std::set<std::string> complaints;
bool isChecking = false;
const Ahead::Kind texts("text", [](const std::string& address) { Content::read(address); });

// Static inside the function, so that a Checker built before this file's own globals still finds a
// list.
std::vector<std::pair<std::string, void (*)(const std::string&)>>& checkers() {
    static std::vector<std::pair<std::string, void (*)(const std::string&)>> list;
    return list;
}
} // namespace

void Content::setRoot(std::string folder) {
    {
        std::lock_guard guard(rootsLock);
        roots = {std::move(folder)};
    }
    forgetAll();
}
void Content::addRoot(std::string folder) {
    {
        std::lock_guard guard(rootsLock);
        // In front, so that its files hide those of the same address in the other roots.
        roots.insert(roots.begin(), std::move(folder));
    }
    forgetAll();
}
void Content::forgetAll() {
    files.clear();
    folders.clear();
}

bool Content::validAddress(std::string_view address) {
    if (address.empty() || address[0] == '/' || address.find('\\') != address.npos ||
        address.find('\0') != address.npos)
        return false;
    // Refuses "a/./b" and "../a": such parts would give one file several addresses or lead out of
    // the root.
    for (std::string_view part : split(address, '/'))
        if (part.empty() || part == "." || part == "..") return false;
    return true;
}

std::string Content::path(std::string_view address) {
    if (!validAddress(address)) return {};
    std::lock_guard guard(rootsLock);
    for (const std::string& root : roots) {
        std::string path = root + "/" + std::string(address);
        std::error_code error;
        if (fs::is_regular_file(path, error)) return path;
    }
    return {};
}
bool Content::exists(std::string_view address) { return !path(address).empty(); }

bool Content::readBytes(std::string_view address, std::string& out) {
    std::string name = path(address);
    std::ifstream file(name, std::ios::binary);
    std::error_code error;
    uintmax_t size = fs::file_size(name, error);
    if (!file || error) return false;
    if (size > maxFileSize) {
        complain({{}, format("{}: {} bytes are too much for a content file: {} at most", address, size, maxFileSize)});
        return false;
    }
    out.resize(size);
    return bool(file.read(out.data(), std::streamsize(size)));
}

const std::vector<std::string>& Content::list(std::string_view folder) {
    if (const auto known = folders.find(folder); known != folders.end()) return known->second;
    // A set puts the addresses in order and keeps one that lies under two roots from showing
    // twice.
    std::set<std::string> found;
    for (const std::string& root : roots) {
        std::error_code error;
        fs::recursive_directory_iterator entry(root + "/" + std::string(folder), error), end;
        // What is kept is the path without its root: "content/config/layers" loses 8 characters
        // and becomes "config/layers".
        for (; !error && entry != end; entry.increment(error))
            if (entry->is_regular_file(error)) found.insert(entry->path().string().substr(root.size() + 1));
    }
    return folders[std::string(folder)] = {found.begin(), found.end()};
}

// "dig: [DiggerMode, Game.DigMode]": whose classes the files of the digging game mean first.
static void readNamespaces() {
    static const std::string address = "config/namespaces";
    if (files.contains(address)) return;
    // Noted before the file is read, so that a missing one is tried only once until forgetAll().
    files.emplace(address, std::nullopt);
    std::string text;
    if (!Content::readBytes(address, text)) return;
    Content::provide(address, text);
    for (auto& [folder, value] : files.find(address)->second->entries()) {
        std::vector<std::string> namespaces;
        for (const Value& one : value.isList() ? value.items() : std::vector{value}) namespaces.push_back(one.asText());
        defineNamespaces(folder, std::move(namespaces));
    }
}

const Value* Content::read(const std::string& address) {
    // Comes first, so that the namespaces are defined before another file is parsed; once they are
    // read it returns at once.
    readNamespaces();
    auto known = files.find(address);
    if (known == files.end()) {
        std::string text;
        if (readBytes(address, text)) {
            provide(address, text);
            texts.made(address);
        } else
            files.emplace(address, std::nullopt);
        known = files.find(address);
    }
    return known->second ? &*known->second : nullptr;
}

void Content::provide(const std::string& address, std::string_view text) {
    Problems problems;
    files.insert_or_assign(address, readContent(text, address, problems));
    for (const Problem& problem : problems) complain(problem);
}

void Content::complain(const Problem& problem) {
    // The set lets a repeated line through only once; during a check lines are gathered without
    // being logged.
    if (complaints.insert(problem.line()).second && !isChecking) logError(problem.line());
}

std::string Content::suggestion(std::string_view address) {
    if (exists(address)) return ": its file has a mistake of its own";
    // Looking through a folder takes its time: only the first mistakes get it.
    std::string_view folder = address.substr(0, address.find('/'));
    if (!validAddress(folder) || complaints.size() > 1000) return {};
    return didYouMean(address, list(folder));
}

Content::Checker::Checker(std::string folder, void (*check)(const std::string&)) {
    checkers().emplace_back(std::move(folder), check);
}

bool Content::checking() { return isChecking; }

std::vector<std::string> Content::check(int* count) {
    isChecking = true;
    // Complaints from before are dropped and the files forgotten too: a tree that is still stored
    // would not be parsed again, and its mistakes would be absent from the result.
    complaints.clear();
    forgetAll();
    std::set<std::string> checked; // some in several ways
    for (auto& [folder, check] : checkers())
        for (const std::string& address : list(folder)) {
            try {
                check(address);
            } catch (const std::exception& problem) { // it stands on what another file lacks
                complain({{.file = &address, .line = 1, .column = 1}, problem.what()});
            }
            checked.insert(address);
        }
    isChecking = false;
    if (count) *count = int(checked.size());
    return {complaints.begin(), complaints.end()};
}
