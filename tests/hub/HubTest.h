// The hub's content, with its colours, on an empty save folder.
#pragma once
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "engine/services/Services.h"
#include "engine/ui/Theme.h"
#include "game/hub/shared/GameStatic.h"
#include "tests/core/CoreTest.h"

class HubTest : public CoreTest {
protected:
    void SetUp() override {
        CoreTest::SetUp();
        Asset::only<Palette>();
        GameStatic::SetCurrentMinigame(MinigameType::Dremlock); // as at each start
        services().ads.quiet = true;                            // a break would hold the game until somebody closes it
    }
    static void run(double seconds) {
        for (int i = 0; i < int(std::lround(seconds * 60)); i++) Frame::run(1 / 60.0);
    }
};
