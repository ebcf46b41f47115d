// Files that survive: a kill or a full disk at any moment leaves the old file or the new one, never a broken one.
#pragma once
#include <optional>
#include <string>
#include <string_view>

// One folder of files. Names consist of letters, digits, ".", "_" and "-" without ".."; others are refused, with an
// error in the log like everything else that fails here.
class Files {
public:
    explicit Files(std::string folder); // created with its first file

    bool exists(std::string_view name) const;
    std::optional<std::string> read(std::string_view name) const; // none when missing or out of reach
    bool replace(std::string_view name, std::string_view content);
    bool remove(std::string_view name); // true when the file is gone, whoever took it away
    // Renames an unreadable file to "name.bad", so that a fresh one can't overwrite it.
    bool setAside(std::string_view name);

    const std::string& folder() const { return path; }

private:
    std::string path;
};

// Where the player's files go: the folder named at the start, or else the one that the system has for `application`.
void chooseDataFolder(std::string_view application, std::string_view named = {});
const std::string& dataFolder();
Files& dataFiles();
// Where the program's own files lie, "content" among them.
const std::string& applicationFolder();
