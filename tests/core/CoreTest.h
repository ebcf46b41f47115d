// A world of its own for each test, with an empty save folder.
#pragma once
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "game/core/data/CDataBlock.h"

class CoreTest : public testing::Test {
protected:
    void SetUp() override {
        // Or a test would go as those before it have left chance, time and screen.
        gameRandom = effectRandom = Random(1);
        gameClock.time = 0;
        Screen::resize({1920, 1080});
        std::filesystem::remove_all(folder);
        chooseDataFolder("", folder);
    }
    void TearDown() override {
        Lifecycle::endAll(Lifecycle::sceneRoots());
        Lifecycle::endAll(Lifecycle::keptRoots());
        CDataBlockHelper::eventDelete(); // blocks of this test are strangers to the next
        std::filesystem::remove_all(folder);
    }
    std::string saves() const { return folder + "/CFramework/"; }

    // In memory where there is such a place: a thousand saves would wear the disk.
    const std::string folder =
        (std::filesystem::exists("/dev/shm") ? "/dev/shm" : std::filesystem::temp_directory_path().string()) +
        "/wobbleyard-core-" + std::to_string(getpid());
};
