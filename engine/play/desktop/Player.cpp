/*
 * Runs each play in child processes and counts the plays that fail. The parent reads the steps and
 * forks one child for each start of the game; the child performs steps until the play ends, fails
 * or wants a restart. Step, clock, seed and outcome pass between them in a baton in shared memory,
 * and the game's files in a temporary folder.
 */
#include "engine/play/Player.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/play/Game.h"
#include "engine/play/Question.h"
#include "engine/play/desktop/Performance.h"
#include "engine/scene/Ahead.h"
#include "engine/storage/Files.h"

namespace {
void playOn(const std::vector<PlayStep>& steps, Baton& baton, const std::string& folder,
            const std::string& firstScene) {
    // Stands until the performance says otherwise. A Restart left from the last start would make
    // an early death look intended.
    baton.outcome = Baton::Failed;
    startVirtualClock({baton.wallTicks});
    gameRandom = Random(baton.seed);
    setLogPrinted(LogLevel::Error);
    setLogListener(hearLog);
    playRecord().hero = baton.hero;
    // A screen is opened only if pictures are wanted and some step looks at one or mentions
    // "frame.".
    const bool draws = baton.draws && std::ranges::any_of(steps, [](const PlayStep& step) {
                           static const std::set<std::string> looks{"picture", "film", "watch", "critic", "ahead"};
                           return looks.contains(step.words[0].text) || step.text().find("frame.") != std::string::npos;
                       });
    if (std::ranges::any_of(steps, [](const PlayStep& step) { return step.words[0] == "ahead"; })) Ahead::startNotes();
    GameOptions options;
    options.dataFolder = folder;
    options.firstScene = firstScene;
    options.screen = draws ? GameOptions::Hidden : GameOptions::None;
    options.size = baton.screen;
    Input::setScripted(true);
    // Clock, chance, log listener and scripted input are set before this, so that they already
    // hold while the game starts.
    beginGame(options);
    perform(steps, baton);
    if (baton.outcome != Baton::Restart) endGame();
    setLogListener(nullptr);
}

// Every start of the game is a process of its own, so that nothing but its files outlives a restart.
bool runPlay(const std::string& path, const std::string& firstScene, Baton& baton) {
    std::vector<PlayStep> steps;
    std::string problem;
    if (!readPlay(path, steps, problem)) {
        std::fprintf(stderr, "%s\n", problem.c_str());
        return false;
    }
    // The process id keeps plays that run side by side apart. The folder is emptied before the
    // first start only, so saves last through restarts.
    std::string folder = std::filesystem::temp_directory_path() / format("wobbleyard-play-{}", getpid());
    std::filesystem::remove_all(folder);
    do {
        // The child inherits whatever is still unwritten, and it would be printed twice.
        std::fflush(nullptr);
        pid_t child = fork();
        if (child == 0) {
            playOn(steps, baton, folder, firstScene);
            std::fflush(nullptr);
            std::exit(0); // leaks are told here
        }
        int status = 0;
        if (child < 0 || waitpid(child, &status, 0) < 0) return false;
        // The signal alone isn't enough: a kill from outside finds the outcome still at Failed and
        // counts as a crash.
        bool killed = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL && baton.outcome == Baton::Restart;
        if (!killed && !(WIFEXITED(status) && WEXITSTATUS(status) == 0)) {
            // After the last step baton.step equals the number of steps, so a crash while the game
            // ends is told with the last line.
            std::fprintf(stderr, "%s: the game crashed at line %d\n", path.c_str(),
                         steps[std::min(baton.step, steps.size() - 1)].line);
            // Also replaces a Restart or Done set before the crash, which ends the loop.
            baton.outcome = Baton::Failed;
        }
    } while (baton.outcome == Baton::Restart);
    std::filesystem::remove_all(folder);
    return baton.outcome == Baton::Done;
}
} // namespace

int runPlays(const std::vector<std::string>& files, const std::string& firstScene, bool drawing) {
    Files::survivePowerCuts = false;
    // In ordinary memory the child would write into its own copy, and the parent would see nothing
    // of it.
    void* shared = mmap(nullptr, sizeof(Baton), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) return int(files.size());
    int failed = 0;
    for (const std::string& file : files) {
        auto* baton = new (shared) Baton{.draws = drawing};
        auto begin = std::chrono::steady_clock::now();
        bool good = runPlay(file, firstScene, *baton);
        double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
        std::printf("%s %s (%s s played in %s s)\n", good ? "ok    " : "FAILED", file.c_str(),
                    formatNumber(baton->playedSeconds, "0.0").c_str(), formatNumber(seconds, "0.0").c_str());
        failed += !good;
        playRecord().hero = baton->hero;
    }
    munmap(shared, sizeof(Baton));
    return failed;
}
