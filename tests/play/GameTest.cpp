/*
 * Lets a forked process play first and checks that playAlone() in the parent returns only after
 * the child has written its last data.
 */
#include "engine/play/Game.h"

#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Format.h"
#include "engine/storage/Files.h"

TEST(GameTest, WhoeverBeginsGoesOnFromWhatTheOtherGameHasKept) {
    const std::string folder = std::filesystem::temp_directory_path() / format("game-{}", getpid());
    chooseDataFolder("", folder);
    int begun[2];
    ASSERT_EQ(pipe(begun), 0);
    const pid_t other = fork();
    if (other == 0) {
        // Blocked before playAlone(), SIGTERM stays pending until sigwaitinfo() takes it instead
        // of killing the child.
        sigset_t end;
        sigemptyset(&end);
        sigaddset(&end, SIGTERM);
        sigprocmask(SIG_BLOCK, &end, nullptr);
        playAlone();
        close(begun[1]);
        sigwaitinfo(&end, nullptr);
        usleep(50'000);
        dataFiles().replace("wallet", "100");
        _exit(0);
    }
    // read() sees the end only when both write ends are closed.
    close(begun[1]);
    char nothing;
    EXPECT_EQ(read(begun[0], &nothing, 1), 0); // the other one plays
    close(begun[0]);
    playAlone();
    EXPECT_EQ(dataFiles().read("wallet"), "100");
    waitpid(other, nullptr, 0);
    std::filesystem::remove_all(folder);
}
