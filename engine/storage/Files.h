// Files that survive: a kill or a full disk at any moment leaves the old file or the new one, never a broken one.
#pragma once
#include <atomic>
#include <future>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

// One folder of files. Names consist of letters, digits, ".", "_" and "-" without ".."; others are refused, with an
// error in the log like everything else that fails here.
class Files {
public:
    using Contents = std::map<std::string, std::string, std::less<>>; // by name

    explicit Files(std::string folder); // created with its first file

    bool exists(std::string_view name) const; // in doubt yes
    // None when there is no such file. One that is there but out of reach gives none as well, and is never written
    // over: whoever begins anew because of it can't end what it holds.
    std::optional<std::string> read(std::string_view name);
    bool replace(std::string_view name, std::string_view content);
    // All of them or, whatever happens meanwhile, none. Files out of reach are left out.
    bool replaceTogether(Contents contents);

    // The same without holding up the frame that runs: its end writes them, together with all that came until then.
    // Newer contents take the place of those that still wait. What fails is tried again, some seconds later.
    void replaceSoon(Contents contents);
    void writeAfterFrame();
    bool finishWriting(); // now, and waits for it; false when the disk can't take it
    // Whether a thread of its own does what frames leave to it. Scripts and tests find all written after each frame.
    static bool writesBesideFrames;
    // Whether each write waits until the disk itself has it. Scripts only kill the game, and are many times faster
    // without.
    static bool survivePowerCuts;

    bool remove(std::string_view name); // true when the file is gone, whoever took it away
    void removeAll();
    // Renames an unreadable file to "name.bad", so that a fresh one can't overwrite it. Later ones get a number.
    bool setAside(std::string_view name);

    const std::string& folder() const { return path; }

private:
    std::string in(std::string_view name) const { return (path + "/").append(name); }
    bool writeTogether(Contents contents);
    bool write(std::string_view name, std::string_view content);
    void begin(std::launch how);
    void settle(); // the thread has no work, and everything else can touch the files
    bool isWriting() const;
    bool finish(Contents& left);
    bool finish();

    std::string path;
    std::set<std::string, std::less<>> outOfReach;
    Contents waiting, onTheirWay; // the latter belong to the thread as long as it works
    double retryAt = 0;           // real seconds; a full disk isn't asked again in each frame
    std::future<bool> writing;
    std::atomic<bool> allInPlace = false; // what was saved together stands in its own files
};

// Where the player's files go: the folder named at the start, or else the one that the system has for `application`.
void chooseDataFolder(std::string_view application, std::string_view named = {});
const std::string& dataFolder();
Files& dataFiles();
// Where the program's own files lie, "content" among them.
const std::string& applicationFolder();
