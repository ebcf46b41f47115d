// A screen of interface elements for each test, with fingers to touch it.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Palette.h"
#include "tests/Logged.h"

// Touches are scripted and time moves by the frames a test runs, so the test decides what happens
// in which frame.
class UiTest : public testing::Test {
protected:
    void SetUp() override {
        Content::setRoot(applicationFolder() + "/content");
        Asset::only<Palette>();
        Input::setScripted(true);
        Screen::resize({1920, 1080});
    }
    // Fingers lift first, and a short frame runs on that release while the scene still stands;
    // only then do its roots end.
    void TearDown() override {
        Input::releaseAll();
        Frame::run(0.01);
        Lifecycle::endAll(Lifecycle::sceneRoots());
        Interface::setSafeInsets(vec4(0));
    }

    // The content of a canvas.
    Ref<SceneObject> show(const std::string& text) {
        screen = World::instantiate(Template::fromText("screen", "Canvas: {}\n" + text));
        frame();
        return screen;
    }
    void frame(double seconds = 0.02) { Frame::run(seconds); }
    void run(double seconds) {
        // Rounds because the quotient can fall just under a whole number: 0.29 / 0.01 would be cut
        // to 28 steps instead of 29. Below 0.005 seconds no frame runs.
        for (int i = 0; i < int(std::lround(seconds / 0.01)); i++) frame(0.01);
    }
    void touch(vec2 pixel, bool down = true, int id = 1) {
        Input::feedTouch(id, pixel, down);
        frame();
    }
    // Each touch runs its own frame, so press and release fall into two different ones.
    void tap(vec2 pixel) { touch(pixel), touch(pixel, false); }

    Ref<SceneObject> screen;
    Logged log;
};
