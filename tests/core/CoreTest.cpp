#include "tests/core/CoreTest.h"

#include <filesystem>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Lifecycle.h"
#include "engine/storage/Files.h"
#include "game/core/data/CDataBlock.h"

// In memory where there is such a place: a thousand saves would wear the disk.
CoreTest::CoreTest()
    : folder((std::filesystem::exists("/dev/shm") ? "/dev/shm" : std::filesystem::temp_directory_path().string()) +
             "/wobbleyard-core-" + std::to_string(getpid())) {}

void CoreTest::SetUp() {
    // Or a test would go as those before it have left chance, time and screen.
    gameRandom = effectRandom = Random(1);
    gameClock.time = 0;
    Screen::resize({1920, 1080});
    std::filesystem::remove_all(folder);
    chooseDataFolder("", folder);
}
void CoreTest::TearDown() {
    Lifecycle::endAll(Lifecycle::sceneRoots());
    Lifecycle::endAll(Lifecycle::keptRoots());
    CDataBlockHelper::eventDelete(); // blocks of this test are strangers to the next
    std::filesystem::remove_all(folder);
}
