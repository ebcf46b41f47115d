/*
 * Checks when save blocks are written and what the next start makes of the files. DataPurse holds
 * coins and DataShelf what they bought, so the two must be saved in step. A test changes values in
 * memory, has them written by a pause, by frames, by Save() or by the end of the application, and
 * calls restart(), which forgets the loaded blocks without saving; the next access then reads the
 * file. The last test does the same with a process that is killed in the middle of it.
 */
#include "game/core/data/CDataBlock.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <sys/ptrace.h>
#include <sys/wait.h>

#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/components/AppCallback.h"
#include "tests/Logged.h"
#include "tests/core/CoreTest.h"

namespace {
struct Payday {
    RECORD(Payday)
    int coins = 0;
};
DESCRIBE(Payday) { FIELDS(coins) }

class DataPurse : public CDataBlock<DataPurse> {
    RECORD(DataPurse)
    static CValue<int>& Coins() { return *instance()._coins; }
    static std::vector<int>& Log() { return instance().log; }
    static std::vector<Payday>& Paydays() { return instance().paydays; }
    bool hadGems = false; // before Init() filled them in

protected:
    void Init() override {
        CDataBlock::Init();
        // Has to come before the line that fills in the gems, after which it would be true in any
        // case.
        hadGems = bool(_gems);
        // A first value and not a reset: coins that came from the file keep theirs.
        _coins.init(3);
        _gems.init(7);
    }

private:
    // Can be empty, which tells a field that the file lacks from one that is 0.
    Saved<CValue<int>> _coins, _gems;
    std::vector<int> log;
    std::vector<Payday> paydays;
};
DESCRIBE(DataPurse) { FIELDS(_coins, _gems, log, paydays) }

// What the coins of the purse were paid for.
class DataShelf : public CDataBlock<DataShelf> {
    RECORD(DataShelf)
    static int& Bought() { return instance().bought; }

private:
    int bought = 0;
};
DESCRIBE(DataShelf) { FIELDS(bought) }

class DataBlockTest : public CoreTest {
protected:
    // What the next start of the game would find.
    static void restart() { CDataBlockHelper::eventDelete(); }
    static void pause() {
        Application::setPaused(true);
        Application::setPaused(false);
    }
    const std::string file = saves() + "DataPurse";
};

TEST_F(DataBlockTest, IsWrittenAtEachPauseAndReadAtTheNextStart) {
    EXPECT_EQ(DataPurse::Coins().value(), 3);
    // Reading a block creates no file.
    EXPECT_FALSE(std::filesystem::exists(file));
    DataPurse::Coins().setValue(5);
    pause();
    DataPurse::Coins().setValue(6); // lost: resuming writes nothing
    restart();
    EXPECT_EQ(DataPurse::Coins().value(), 5);
    // Nobody touched the gems, yet their first value was saved along with the coins.
    EXPECT_TRUE(DataPurse::instance().hadGems);
    EXPECT_EQ(ClassInfo::find("DataPurse")->shared(), &DataPurse::instance());
}

TEST_F(DataBlockTest, IsWrittenByItselfTogetherWithWhatWasPaid) {
    DataShelf::Bought() = 0;
    DataPurse::Coins().setValue(100);
    Frame::run(0.01);
    // The first round asks for a save and has it after one frame: 90 coins, 1 bought. The second
    // asks for nothing and gives the two blocks a frame each to have their turn: 80 coins, 2
    // bought.
    for (int frames : {1, 2}) { // the frame that is asked to, and the turn of each block
        DataPurse::Coins().setValue(DataPurse::Coins().value() - 10);
        DataShelf::Bought()++;
        if (frames == 1) CDataBlockHelper::saveAfterFrame();
        for (int i = 0; i < frames; i++) Frame::run(0.01);
        restart();
        EXPECT_EQ(DataPurse::Coins().value(), 100 - 10 * frames);
        EXPECT_EQ(DataShelf::Bought(), frames);
    }
}

TEST_F(DataBlockTest, IsWrittenAtTheEnd) {
    // In a process of its own, because the end of the application would take the following tests
    // with it.
    if (pid_t child = fork(); child == 0) {
        DataPurse::Coins().setValue(8);
        Application::end();
        // Reports through the exit code that the end also removed the AppCallback. A status of 0
        // below further means that no signal stopped the child.
        _exit(AppCallback::Instance() ? 1 : 0);
    }
    int status = 0;
    wait(&status);
    EXPECT_EQ(status, 0);
    // The parent has not touched the purse before, so this comes from the file that the child
    // wrote.
    EXPECT_EQ(DataPurse::Coins().value(), 8);
}

TEST_F(DataBlockTest, WritesOnlyWhatChanged) {
    DataPurse::Save();
    auto number = [&] {
        struct stat info;
        return stat(file.c_str(), &info) == 0 ? info.st_ino : 0; // each write makes a new file
    };
    auto first = number();
    pause();
    EXPECT_EQ(number(), first);
    DataPurse::Coins().setValue(4);
    pause();
    EXPECT_NE(number(), first);
    std::filesystem::remove(file);
    // Nothing has changed in memory since the last save, but a missing file is reason enough to
    // write.
    pause();
    EXPECT_NE(number(), 0u);
}

TEST_F(DataBlockTest, FilesOfOtherVersionsKeepWhatIsStillKnown) {
    // Unknown fields stand in the block itself and inside a list entry; both are passed over and
    // the fields next to them still arrive.
    Value payday = Value::map(), paydays = Value::list(), old = Value::map();
    payday.set("coins", 4);
    payday.set("fieldOfLastYear", "x");
    paydays.add(payday);
    old.set("coins", 9);
    old.set("fieldOfLastYear", "x");
    old.set("paydays", paydays);
    Files(folder + "/CFramework").replace("DataPurse", encodeRecord(old));
    EXPECT_EQ(DataPurse::Coins().value(), 9);
    EXPECT_EQ(DataPurse::Paydays().at(0).coins, 4);
    EXPECT_FALSE(DataPurse::instance().hadGems); // the file lacks them: they get their first value
}

TEST_F(DataBlockTest, ADamagedOrForeignFileIsKeptAsideAndAFreshBlockBegins) {
    DataPurse::Coins().setValue(5);
    DataShelf::Bought() = 4;
    DataPurse::Save();
    restart();
    // Saving the purse has written the shelf as well, which supplies a file that is whole but
    // belongs to another block.
    const std::string whole = *Files(saves()).read("DataPurse"), foreign = *Files(saves()).read("DataShelf");
    // The first byte missing, the last one missing, the file of another block, and an empty file.
    for (const std::string& content : {whole.substr(1), whole.substr(0, whole.size() - 1), foreign, std::string()}) {
        Files(saves()).replace("DataPurse", content);
        Logged logged;
        EXPECT_EQ(DataPurse::Coins().value(), 3);
        EXPECT_NE(logged.errors(), "");
        pause();
        EXPECT_EQ(Files(saves()).read("DataPurse.bad"), content);
        // Or the next round could be content with the copy that this one left.
        std::filesystem::remove(file + ".bad");
        restart();
    }
}

TEST_F(DataBlockTest, ClearingBeginsAnewButOldValuesStayReadable) {
    // Taken before the clearing and used after it, as a display might do. The old value must still
    // be there to read, while the block itself starts again at 3.
    CValue<int>& shown = DataPurse::Coins();
    shown.setValue(5);
    DataPurse::Save();
    preferences().setInt("plays", 3);
    std::filesystem::create_directories(saves() + "deep");
    std::ofstream(saves() + "deep/file") << "x";

    CDataBlockHelper::ClearDeviceData();
    EXPECT_FALSE(std::filesystem::exists(file));
    // Clearing takes the save files and leaves folders below them alone.
    EXPECT_TRUE(std::filesystem::exists(saves() + "deep/file"));
    EXPECT_EQ(preferences().getInt("plays"), 0);
    EXPECT_EQ(shown.value(), 5);
    pause(); // what was loaded before has a fresh file again
    EXPECT_TRUE(std::filesystem::exists(file));
    EXPECT_EQ(DataPurse::Coins().value(), 3);
}

// Runs it in a process that is killed after so many calls of the system. False when it was done before.
bool killed(int calls, const std::function<void()>& work) {
    const pid_t player = fork();
    if (player == 0) {
        // Puts the child under the parent's control. The stop that follows gives the parent a
        // fixed point from which to count the calls.
        ptrace(PTRACE_TRACEME, 0, nullptr, nullptr);
        raise(SIGSTOP);
        work();
        // Leaves at once, or the child would carry on with the parent's tests.
        _exit(0);
    }
    int state = 0;
    waitpid(player, &state, 0);
    // Each call stops the child twice, on entering and on leaving, so calls = 3 means six stops
    // and ends right after the third call. An earlier exit ends the loop too.
    for (int stops = 2 * calls; WIFSTOPPED(state) && stops > 0; stops--) { // before and after each
        ptrace(PTRACE_SYSCALL, player, nullptr, nullptr);
        waitpid(player, &state, 0);
    }
    if (WIFEXITED(state)) return false;
    kill(player, SIGKILL);
    // Collects the dead child, so that none pile up over the many rounds.
    waitpid(player, &state, 0);
    return true;
}

// Files only change by calls of the system, so these are all moments. Whoever pulls the plug there, and at the next
// start again, finds the state before or after that save, whole.
TEST_F(DataBlockTest, SurvivesBeingKilledAtAnyMoment) {
    auto save = [](int n) {
        DataPurse::Coins().setValue(n);
        DataShelf::Bought() = n;
        // Each save has its own number throughout, and the length changes too, 2400 entries for 11
        // and 2500 for 12. Pieces of two saves in one file would not go unnoticed.
        DataPurse::Log().assign(2000 + size_t(n % 7) * 100, n);
        DataPurse::Save();
    };
    save(10);
    Logged logged;
    int moment = 1, kept = 10, newer = 0;
    // The first round kills the save of 11 after one call, the second that of 12 after two, and so
    // on until a save finishes before its moment comes.
    for (int n = 11; killed(moment, [&] { save(n); }); n++, moment++) {
        restart();
        // The start after the crash is killed as well, since it may be putting files in order. The
        // answer does not matter, because a short start may well finish first.
        killed(moment, [] { DataPurse::instance(); });
        const int found = DataPurse::Coins().value();
        ASSERT_EQ(logged.errors(), "");
        ASSERT_TRUE(found == kept || found == n) << found << " at moment " << moment;
        ASSERT_TRUE(std::ranges::all_of(DataPurse::Log(), [&](int entry) { return entry == found; }));
        ASSERT_EQ(DataShelf::Bought(), found) << "paid but not bought, or the other way round";
        // Counts the rounds in which the killed save had already taken hold.
        newer += found == n;
        // Whatever was found is the old state for the next round, be it this save or an earlier
        // one.
        kept = found;
    }
    EXPECT_GT(newer, 0);
    // moment - 1 is the number of killed saves. Some must have taken hold and some not, or the
    // kills would not have fallen on both sides of the decisive call.
    EXPECT_GT(moment - 1, newer);
}
} // namespace
