// A player of the gum minigame in a little world of boxes.
#pragma once
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/bubblegum/character/InputReader.h"
#include "tests/hub/HubTest.h"

// A test calls open() first; until then world, character, body and input are empty. Afterwards
// step(), runFor() and runUntil() move the engine and the fixture's own clock together, so time
// stays right only while frames go through them.
struct JumpingTest : HubTest {
    using CharacterManager = Game::Pelodrin::PhysicsCharacterController::CharacterManager;
    using InputReader = Game::Pelodrin::PhysicsCharacterController::InputReader;

    void SetUp() override {
        HubTest::SetUp();
        Content::addRoot(applicationFolder() + "/tests/content");
    }
    void TearDown() override {
        Input::releaseAll();
        Frame::run(0.02);
        HubTest::TearDown();
    }
    void open(const std::string& ground, vec3 at, int framesASecond = 60) {
        if (world) World::destroy(world);
        Input::releaseAll();
        // If a step were 0.02 and the clock stood at 1.005, this would run the missing 0.015.
        Frame::run(gameClock.stepTime - std::fmod(gameClock.time, gameClock.stepTime)); // each begins with a whole step
        world = World::instantiate(
            Template::fromText("world", "/Camera: {}\n/Stick.Joystick: {}\n/Player: { extends: gum/player, "
                                        "CharacterManager.characterCamera: /Camera, InputReader.joystick: /Stick }\n" +
                                            ground));
        auto player = world->find("Player");
        player->setPosition(at);
        character = player->get<CharacterManager>(), body = player->get<RigidBody>(),
        input = player->get<InputReader>();
        frame = 1.0 / framesASecond;
        time = 0;
    }
    void step() { Frame::run(frame), time += frame; }
    // The small surplus keeps rounding from costing the last frame: one second at 60 frames makes
    // 60 steps. A rest shorter than a frame is left out.
    void runFor(double seconds) {
        for (const double end = time + seconds + 1e-6; time + frame < end;) step();
    }
    // The condition is asked before each step, so one that already holds costs no frame. The limit
    // counts from the call, not from open().
    template<class F> bool runUntil(F&& done, double seconds = 10) {
        for (const double end = time + seconds; time < end; step())
            if (done()) return true;
        return false;
    }
    void tap() { input->OnJump(), input->JumpEnded(); }
    vec3 place() const { return character->object().position(); }

    // The box is centred one below zero and two high, so its top lies at y = 0.
    static constexpr const char* floor =
        "/Floor: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [400, 2, 400] } }\n";
    Ref<SceneObject> world;
    Ref<CharacterManager> character;
    Ref<RigidBody> body;
    Ref<InputReader> input;
    double frame = 0, time = 0;
};
