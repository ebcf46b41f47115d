/*
 * Checks that stored files and preferences survive kills, full or slow disks, damage and a second
 * writer. The fixture opens one folder twice: tests write through "files" and read through
 * "nextStart", which knows nothing of the changes "files" still holds in memory and so shows what
 * a new start of the game would find. Real conditions are used where possible: a forked process
 * that is killed, limits on file size and open files, a pipe that blocks its writer. Limits and
 * static switches are put back within each test, since they hold for the whole process.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "tests/Logged.h"

namespace {

struct StorageTest : testing::Test {
    // The process id keeps test runs that go on at the same time out of each other's folder. It is
    // declared before the Files, which are built from it.
    std::string folder = std::filesystem::temp_directory_path() / format("storage-{}", getpid());
    Files files{folder + "/player"}, nextStart{folder + "/player"};
    Logged log;

    ~StorageTest() override { std::filesystem::remove_all(folder); }
    // Counts whatever is in the folder, so that temporary files left behind are noticed too.
    size_t count() const { return size_t(std::distance(std::filesystem::directory_iterator(files.folder()), {})); }
};

// Runs `write(0)`, `write(1)` ... in a process of its own and kills it at some moment. Gives the numbers of the last
// write that surely ended and of the last one begun.
std::pair<int, int> killWhileWriting(int first, const std::function<void(int)>& write) {
    struct Progress {
        std::atomic<int> ended, begun;
    };
    // After fork() the child works on copies of ordinary memory; only a shared mapping lets the
    // parent see its progress.
    auto memory = mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto progress = new (memory) Progress{first - 1, first - 1};
    pid_t child = fork();
    if (child == 0) {
        // The child never leaves this loop, or it would go on running the tests beside its parent.
        // It notes "begun" before a write and "ended" after it, so at the kill they are equal or
        // one apart.
        for (int i = first;; i++) {
            progress->begun = i;
            write(i);
            progress->ended = i;
        }
    }
    while (progress->ended < first) usleep(10);
    // At least one write has ended by now, so there is a whole file to find. Up to 3 milliseconds
    // more let the kill fall on different moments of a write.
    usleep(useconds_t(gameRandom.range(0, 3000)));
    kill(child, SIGKILL);
    // Waits until the child is really gone; only then are its numbers final.
    waitpid(child, nullptr, 0);
    std::pair result(progress->ended.load(), progress->begun.load());
    munmap(memory, sizeof(Progress));
    return result;
}

} // namespace

TEST_F(StorageTest, KeepsWholeFiles) {
    // The length is given because the text contains a zero byte, which would end it otherwise. The
    // shorter content after a longer one shows that nothing of the old file remains behind it.
    std::string bytes("a\0\xff\n", 4);
    EXPECT_FALSE(files.read("save"));
    EXPECT_TRUE(files.replace("save", "something longer"));
    EXPECT_TRUE(files.replace("save", bytes));
    EXPECT_EQ(files.read("save"), bytes);
    EXPECT_TRUE(files.setAside("save"));
    EXPECT_FALSE(files.exists("save"));
    EXPECT_EQ(files.read("save.bad"), bytes);
    files.replace("save", "bad again");
    EXPECT_TRUE(files.setAside("save"));
    // A second damaged file gets a name of its own instead of replacing the first.
    EXPECT_EQ(files.read("save.bad"), bytes);
    EXPECT_EQ(files.read("save.bad2"), "bad again");
    // Removing a file that is already gone counts as success.
    EXPECT_TRUE(files.remove("save.bad") && files.remove("save.bad") && files.remove("save.bad2"));
    EXPECT_EQ(count(), 0u);
}

TEST_F(StorageTest, StaysInItsFolder) {
    files.replace("Game.DataCurrency-1_b", "x");
    // This lies one level above the files' folder, where "../secret" would reach it.
    std::ofstream(folder + "/secret") << "y";
    for (const char* name : {"", ".", "..", "../secret", "a/b", "/etc/passwd", "a..b", "a b", "a~", "\xc3\xa4"}) {
        EXPECT_FALSE(files.replace(name, "z") || files.read(name) || files.exists(name) || files.remove(name)) << name;
    }
    EXPECT_EQ(count(), 1u);
    EXPECT_NE(log.errors(), "");
}

TEST_F(StorageTest, AKillLeavesTheOldFileOrTheNewOne) {
    // Length, letter and number all depend on i, so a mixture of two writes matches neither: 8
    // gives 10001 times "i" and then "8". Lengths run from 1 to 60001 characters before the
    // number.
    auto content = [](int i) { return std::string(size_t(1 + i % 7 * 10000), char('a' + i % 26)) + std::to_string(i); };
    int next = 0;
    for (int round = 0; round < 25; round++) {
        auto [ended, begun] = killWhileWriting(next, [&](int i) { files.replace("save", content(i)); });
        auto found = files.read("save");
        ASSERT_TRUE(found == content(ended) || found == content(begun)) << round;
        // Goes on after the last write begun, so no number is used twice.
        next = begun + 1;
    }
    // A kill may leave a temporary file; the next whole write has to clear it away.
    files.replace("save", "");
    EXPECT_EQ(count(), 1u);
}

TEST_F(StorageTest, AFullDiskLosesNothing) {
    ASSERT_TRUE(files.replace("save", "old"));
    Preferences preferences(files);
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // By default this signal ends the process. Ignored, it lets the write fail with an error, as
    // on a full disk.
    auto oldHandler = std::signal(SIGXFSZ, SIG_IGN);
    // No file may grow beyond 10 bytes: the 5 of "newer" would fit, the 23 of the replacement
    // don't.
    rlimit full{10, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    files.replaceSoon({{"save", "newer"}});
    bool replaced = files.replace("save", "much longer than before");
    preferences.setText("client", "3f2a");
    preferences.flush();
    // Put back before the checks, as the limit holds for any file this process writes, test
    // reports included.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, oldHandler);

    EXPECT_FALSE(replaced);
    EXPECT_EQ(nextStart.read("save"), "old");
    EXPECT_EQ(count(), 1u);
    // Once there is room again, the change that was kept reaches the disk: some seconds later, or when the game ends.
    files.writeAfterFrame();
    EXPECT_EQ(count(), 1u);
    // Unlike the call after a frame, this one doesn't wait before it tries again. The change to
    // "save" has also outlived the failed replace().
    EXPECT_TRUE(files.finishWriting());
    EXPECT_EQ(Preferences(nextStart).getText("client"), "3f2a");
    EXPECT_EQ(nextStart.read("save"), "newer");
}

// Never an older content after a newer one, however slow the disk is.
TEST_F(StorageTest, FramesLeaveTheirFilesToAThread) {
    Files::writesBesideFrames = true;
    for (int round = 0, seen = 0; round < 50; round++) {
        files.replaceSoon({{"wallet", std::to_string(round)}, {"shop", std::string(size_t(round % 5 * 1000), 'x')}});
        files.replaceSoon({{"price", std::to_string(round)}});
        files.writeAfterFrame();
        if (round % 10 == 0) files.replace("wallet", std::to_string(round)); // for whoever can't wait
        // Stays 0 if the file can't be opened. The file is read directly, because files.read()
        // would also tell of changes that are still on their way.
        int found = 0;
        std::ifstream(files.folder() + "/wallet") >> found;
        // Compares with the number seen in the round before and stores the new one in the same
        // step.
        EXPECT_GE(found, std::exchange(seen, found));
    }
    EXPECT_EQ(files.read("price"), "49"); // whether or not it has come to the disk
    EXPECT_TRUE(files.finishWriting());
    // The switch is static and would carry over into the next test.
    Files::writesBesideFrames = false;
    EXPECT_EQ(nextStart.read("wallet"), "49");
    EXPECT_EQ(nextStart.read("price"), "49");
}

TEST_F(StorageTest, ASlowDiskHoldsUpOnlyThoseWhoWaitForIt) {
    files.replace("other", "here");
    // The content goes to the name with "~" first, and opening a pipe for writing blocks until
    // somebody opens it for reading. So the writing thread is stuck at a known place.
    const std::string pipe = files.folder() + "/slow~"; // whoever writes it waits for a reader
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    Files::writesBesideFrames = true;
    files.replaceSoon({{"slow", "on its way"}});
    files.writeAfterFrame();
    std::atomic<bool> goesOn = false;
    std::thread disk([&] {
        sleep(1);
        // Set before the pipe is opened: if it is still false after both reads, they returned
        // while the writer was blocked.
        goesOn = true;
        close(open(pipe.c_str(), O_RDONLY));
    });
    EXPECT_EQ(files.read("other"), "here");
    EXPECT_EQ(files.read("slow"), "on its way");
    EXPECT_FALSE(goesOn);
    // The write that met the pipe may have failed, so finishWriting() is called below until it
    // reports success.
    disk.join();
    while (!files.finishWriting()) usleep(1000);
    Files::writesBesideFrames = false;
    EXPECT_EQ(nextStart.read("slow"), "on its way");
}

// Too many files are open at the start: what can't be read now is no reason to begin anew on top of it.
TEST_F(StorageTest, WhatIsOutOfReachIsNeverWrittenOver) {
    files.replaceTogether({{"wallet", "100"}, {"shop", "open"}});
    Preferences saved(files);
    saved.setText("client", "3f2a");
    saved.flush();

    rlimit before;
    getrlimit(RLIMIT_NOFILE, &before);
    // With a limit of 0 no further file can be opened, though the files exist and are whole.
    rlimit none{0, before.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    EXPECT_FALSE(files.read("wallet"));
    Preferences preferences(files);
    setrlimit(RLIMIT_NOFILE, &before);
    EXPECT_NE(log.errors(), "");

    // Having failed to read "wallet", this object refuses to replace it for as long as it lives.
    // In a group the other files are still written and the result is true, so "shop" changes while
    // "wallet" stays at 100.
    EXPECT_FALSE(files.replace("wallet", "0"));
    EXPECT_TRUE(files.replaceTogether({{"wallet", "0"}, {"shop", "closed"}}));
    preferences.setText("client", "new");
    preferences.flush();

    EXPECT_EQ(nextStart.read("wallet"), "100");
    EXPECT_EQ(nextStart.read("shop"), "closed");
    EXPECT_EQ(Preferences(nextStart).getText("client"), "3f2a");
    // The bar belongs to the object that failed to read; another one that has read the file may
    // write it.
    EXPECT_TRUE(nextStart.replace("wallet", "90"));
}

TEST_F(StorageTest, PreferencesComeBack) {
    {
        Preferences saved(files);
        saved.setInt("plays", -3);
        saved.setFloat("volume", 0.1f);
        // NAN doesn't come back as a number: reading it gives the caller's default.
        saved.setFloat("broken", NAN);
        // Tabs, line breaks and backslashes in keys and texts must not be mistaken for the file's
        // own structure.
        saved.setText("a\tkey\n\\n", "line\nline\t\\");
        saved.setText("empty", "");
        saved.flush();
    }
    Preferences read(files);
    EXPECT_EQ(read.getInt("plays"), -3);
    EXPECT_EQ(read.getFloat("volume"), 0.1f);
    EXPECT_EQ(read.getFloat("broken", 2), 2);
    EXPECT_EQ(read.getText("a\tkey\n\\n"), "line\nline\t\\");
    // A stored empty text is not a missing one, so the default isn't used; a value of another type
    // is treated as missing.
    EXPECT_EQ(read.getText("empty", "x"), "");
    EXPECT_EQ(read.getText("plays", "not a text"), "not a text");
    read.deleteAll();
    read.flush();
    EXPECT_EQ(Preferences(files).getInt("plays", 7), 7);
}

TEST_F(StorageTest, AKillLosesNoFlushedPreference) {
    int next = 0;
    for (int round = 0; round < 10; round++) {
        // Made anew in each round from what the last kill left; the child then changes its own
        // copy of it.
        auto preferences = std::make_unique<Preferences>(files);
        auto [ended, begun] = killWhileWriting(next, [&](int i) {
            preferences->setInt("plays", i);
            preferences->flush();
        });
        int found = Preferences(files).getInt("plays", -1);
        ASSERT_TRUE(found == ended || found == begun) << found << " instead of " << ended << " or " << begun;
        next = begun + 1;
    }
}

TEST_F(StorageTest, DamagedPreferencesAreSetAside) {
    Preferences saved(files);
    saved.setText("client", "3f2a");
    saved.flush();
    std::string whole = *files.read("preferences");
    // Tries every shorter length, from the empty file to one that lacks its last byte. Each must
    // be noticed as damaged, and its bytes kept unchanged under the other name.
    for (size_t length = 0; length < whole.size(); length++) {
        files.replace("preferences", whole.substr(0, length));
        EXPECT_EQ(Preferences(files).getText("client"), "");
        EXPECT_FALSE(files.exists("preferences"));
        EXPECT_EQ(files.read("preferences.bad"), whole.substr(0, length));
        // Frees the name, or the next damaged file would be put under "preferences.bad2".
        files.remove("preferences.bad");
    }
}

TEST_F(StorageTest, WhatADamagedDiskMakesOfAFileIsSetAside) {
    // A folder with something in it stands where a file belongs. It exists but reads as empty
    // text, not as missing, and has to be set aside before "wallet" can be written.
    std::filesystem::create_directories(files.folder() + "/wallet/deep");
    std::ofstream(files.folder() + "/preferences").put('x');
    std::filesystem::resize_file(files.folder() + "/preferences", 1ull << 42); // bytes: more than there is memory
    EXPECT_TRUE(files.exists("wallet"));
    EXPECT_EQ(files.read("wallet"), "");
    EXPECT_TRUE(files.setAside("wallet"));
    Preferences fresh(files);
    fresh.setText("client", "3f2a");
    fresh.flush();
    EXPECT_TRUE(files.replaceTogether({{"wallet", "100"}, {"shop", "open"}}));
    EXPECT_EQ(nextStart.read("wallet"), "100");
    EXPECT_EQ(Preferences(nextStart).getText("client"), "3f2a");
}

TEST_F(StorageTest, ThePlayersFolderIsNamedOrTheSystems) {
    const char* before = std::getenv("XDG_DATA_HOME");
    // Copied, because the pointer from getenv() may no longer be valid after setenv().
    std::string kept = before ? before : "";
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    chooseDataFolder("toybox");
    EXPECT_EQ(dataFolder(), folder + "/toybox");
    preferences().setInt("plays", 1);
    preferences().flush();
    EXPECT_TRUE(dataFiles().exists("preferences"));
    before ? setenv("XDG_DATA_HOME", kept.c_str(), 1) : unsetenv("XDG_DATA_HOME");

    // A folder given by the caller is used as it is, without the name added. The preferences
    // change with it, so "plays" is 0 again.
    chooseDataFolder("toybox", folder + "/other");
    EXPECT_EQ(dataFolder(), folder + "/other");
    EXPECT_EQ(preferences().getInt("plays"), 0);
    EXPECT_TRUE(std::filesystem::is_directory(applicationFolder() + "/content"));
}

TEST_F(StorageTest, TwoGamesWriteOneFileInTurn) {
    auto write = [this](char letter) {
        // Each thread has its own Files, as two games would, so no lock inside one object can put
        // them in turn. The result must be wholly one letter, with no temporary file left.
        Files own(files.folder());
        for (int i = 0; i < 100; i++) EXPECT_TRUE(own.replace("ways", std::string(3000, letter)));
    };
    std::thread other(write, 'a');
    write('b');
    other.join();
    const std::string kept = *files.read("ways");
    EXPECT_TRUE(kept == std::string(3000, 'a') || kept == std::string(3000, 'b'));
    EXPECT_EQ(count(), 1u);
}
