/*
 * Checks how the camera rig answers to shakes, fingers, the wheel and a character who is thrown
 * about. The first two tests drive a component in a bare scene; the others open a small world,
 * throw the character by setting his velocity, wait for him to rise, fall or land, and read the
 * rig's bottom orbit, its angle or the eye's position. A low bottom orbit means an eye that looks
 * up at him, a high one an eye that looks down.
 */
#include "engine/camera/OrbitRig.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/bubblegum/character/CameraShake.h"
#include "game/core/widgets/FixedTouchField.h"
#include "tests/bubblegum/JumpingTest.h"

using namespace Game::Pelodrin::PhysicsCharacterController;

struct GumCameraTest : HubTest {
    void TearDown() override {
        // The scene goes first, while what the base fixture takes down is still there for it.
        World::destroy(scene);
        HubTest::TearDown();
    }
    Ref<SceneObject> scene;
};

TEST_F(GumCameraTest, AShakeDiesAwayAndANewOneBeginsAnew) {
    scene = World::instantiate(Template::fromText("shaken", "OrbitRig: {}\nCameraShake.freeLookCamera: .\n"));
    Ref<CameraShake> shake = scene->get<CameraShake>();
    Ref<OrbitRig> rig = scene->get<OrbitRig>();
    run(0.1);
    EXPECT_EQ(rig->noise().x, 0);
    shake->TriggerShake(10, 0.2f, 0.3f);
    // Read without a frame between, so the shake has to set the noise at once.
    const float whole = rig->noise().x;
    run(0.25);
    EXPECT_LT(rig->noise().x, whole / 2);
    EXPECT_GT(rig->noise().x, 0);
    shake->TriggerShake(10, 0.2f, 0.3f);
    // By now 0.5 seconds have passed since the first shake, which lasted 0.3. Noise is left only
    // because the second began its time anew; 0.1 later that one is over too.
    run(0.25);
    EXPECT_GT(rig->noise().x, 0);
    run(0.1);
    EXPECT_EQ(rig->noise().x, 0);
    shake->TriggerShake(); // as the last one
    EXPECT_EQ(rig->noise().x, whole);
    shake->StopShake();
    EXPECT_EQ(rig->noise().x, 0);
}

// Fingers have lasting numbers: who lifts another one first must not make the view jump.
TEST_F(GumCameraTest, TheViewFollowsTheFingerThatTouchedItLast) {
    scene = World::instantiate(Template::fromText("field", R"(
        Canvas: {}
        /Look: { Rect: { anchor: Fill, size: 0 }, TouchArea: {}, FixedTouchField: {} }
        )"));
    run(0.1);
    Ref<FixedTouchField> field = scene->find("/Look")->get<FixedTouchField>();
    const vec2 middle = vec2(Screen::size()) / 2.0f;
    // Turns pixels into units of a screen 1080 high: on one of 720 the factor is 1.5, and 10
    // pixels count as 15.
    const float unit = 1080 / float(Screen::size().y);
    auto frame = [] { run(1 / 60.0); };
    Input::feedTouch(5, middle, true);
    frame();
    Input::feedMove(5, middle + vec2(10, 0));
    frame();
    EXPECT_NEAR(field->TouchDist().x, 10 * unit, 0.01f);
    Input::feedTouch(9, middle + vec2(110, 0), true);
    frame();
    Input::feedMove(9, middle + vec2(80, 0));
    frame();
    // The fingers were 100 apart and are now 70, so drawing them together gives a positive 30.
    EXPECT_NEAR(field->DeltaMagnitudeDiff(), 30 * unit, 0.01f);
    Input::feedTouch(5, middle, false);
    frame();
    EXPECT_EQ(field->TouchDist(), vec2(0)) << "until the next touch";
    Input::feedTouch(5, middle, true);
    frame();
    // Finger 5 is down again and 9, the older touch, leaves. Mistaking one for the other would
    // show here as a jump of the view.
    Input::feedTouch(9, middle, false);
    frame();
    EXPECT_EQ(field->TouchDist(), vec2(0));
    EXPECT_EQ(field->DeltaMagnitudeDiff(), 0);
    // Input is fed through static calls, so no finger is left down for whatever runs next.
    Input::feedTouch(5, middle, false);
    frame();
}

TEST_F(JumpingTest, TheEyeLooksWhereAThrowLeads) {
    open(std::string(floor) + "/Eye: { extends: gum/eye, OrbitRig.target: /Player, "
                              "ThirdPersonCameraController.character: /Player }\n",
         {0, 1, 0});
    Ref<OrbitRig> rig = world->find("Eye")->get<OrbitRig>();
    runFor(0.3);
    rig->setHorizontal(120);
    const float standing = rig->_bottom.height;
    tap();
    runFor(0.7);
    // A usual jump must leave the orbit exactly alone, without even a small sway.
    EXPECT_EQ(rig->_bottom.height, standing) << "only a hop";
    runFor(1.5);

    character->SetJumpForceToTargetHeight(110);
    tap();
    runFor(0.8);
    EXPECT_LT(rig->_bottom.height, standing);
    EXPECT_TRUE(runUntil([&] { return character->IsFalling(); }));
    runFor(0.7);
    EXPECT_GT(rig->_bottom.height, standing);
    EXPECT_TRUE(runUntil([&] { return character->GetGrounded(); }));
    runFor(0.7);
    EXPECT_NEAR(rig->_bottom.height, standing, 1e-4f);
    EXPECT_EQ(rig->horizontal(), 120) << "fingers alone turn it";

    const float radius = rig->_bottom.radius;
    // One notch a step, sixty in all, and the radius still ends at exactly twice its first value:
    // that is the limit.
    for (int i = 0; i < 60; i++) Input::feedWheel(-1), step();
    EXPECT_NEAR(rig->_bottom.radius, 2 * radius, 1e-3f);
}

TEST_F(JumpingTest, TheEyeRisesOnlyWhereNothingHangsOverItself) {
    for (const bool isUnderRoof : {false, true}) {
        open(std::string(floor) + "/Roof.BoxCollider.size: [9, 1, 9]\n"
                                  "/Eye: { extends: gum/eye, OrbitRig.target: /Player, "
                                  "ThirdPersonCameraController.character: /Player }\n",
             {0, 1, 0});
        runFor(0.3);
        body->setVelocity({0, 45, 0});
        runFor(0.1);
        // The roof can be placed only after the throw, as its height follows from the highest
        // point he will reach. It is 9 wide around z -6, so it ends at -1.5 and covers the place
        // behind him but not his own way up.
        const vec3 overEye(0, character->HighestPoint() + 3, -6);
        world->find("Roof")->setPosition(isUnderRoof ? overEye : vec3(0, 0, 100));
        ASSERT_TRUE(runUntil([&] { return character->IsFalling(); }));
        runFor(0.3);
        EXPECT_EQ(world->find("Eye")->get<OrbitRig>()->_bottom.height < 0, isUnderRoof);
    }
}

TEST_F(JumpingTest, TheEyeStaysLevelWithWhoIsThrownUpAgainAndAgain) {
    open(std::string(floor) + "/Eye: { extends: gum/eye, OrbitRig.target: /Player, "
                              "ThirdPersonCameraController.character: /Player }\n",
         {0, 1, 0});
    const Ref<OrbitRig> rig = world->find("Eye")->get<OrbitRig>();
    runFor(0.3);
    for (int i = 0; i < 2; i++) {
        body->setVelocity({0, 60, 0});
        // Falling faster than 40, he has not yet come back to the floor he left at 60, so the next
        // throw catches him in the air.
        ASSERT_TRUE(runUntil([&] { return body->velocity().y < -40; }));
    }
    const float down = rig->_bottom.height;
    body->setVelocity({0, 60, 0});
    runFor(0.5);
    EXPECT_NEAR(rig->_bottom.height, down, 0.1f);
}

TEST_F(JumpingTest, TheEyeLooksOverAFenceBehindHim) {
    const auto heightBehind = [&](float top) {
        open(std::string(floor) +
                 "/Eye: { extends: gum/eye, OrbitRig: { target: /Player, horizontal: 0 }, "
                 "ThirdPersonCameraController.character: /Player }\n"
                 "/Fence: { position: [0, 0, -2], BoxCollider.size: [8, " +
                 std::to_string(2 * top) + ", 0.2] }\n",
             {0, 1, 0});
        runFor(4);
        return world->find("Eye")->get<OrbitRig>()->_bottom.height;
    };
    // A fence of 0.1 hides nothing and gives the height to compare with.
    const float usual = heightBehind(0.1f);
    EXPECT_GT(heightBehind(1.2f), usual + 1);
    EXPECT_NEAR(heightBehind(4), usual, 0.01f) << "it can't look over a wall";
}

TEST_F(JumpingTest, TheEyeLooksBackAtTheIslandThatAThrowHasMissed) {
    for (const bool isThrown : {true, false}) {
        open("/Isle: { BoxCollider: { trigger: true, size: [400, 1.2, 400] }, WayHome: {}, /Floss: { layer: Ground, "
             "BoxCollider: { center: [0, -1, 0], size: [400, 2, 400] } } }\n"
             "/Eye: { extends: gum/eye, tag: MainCamera, OrbitRig.target: /Player, "
             "ThirdPersonCameraController.character: /Player }\n",
             {0, 1, 20});
        const Ref<OrbitRig> rig = world->find("Eye")->get<OrbitRig>();
        rig->setHorizontal(0);
        Input::feedKey(Key::W, true);
        runFor(0.1);
        body->setVelocity({0, isThrown ? 45.f : 15.f, 0});
        runUntil([&] { return character->IsFalling(); });
        // Falling is awaited first, so that the ground he is just leaving can't end this wait.
        runUntil([&] { return character->GetGrounded(); });
        // He starts at z 20 and walks away from the island's middle, so the way back is half a
        // turn. The absolute value makes 179 and -179 alike.
        EXPECT_NEAR(std::abs(shortestAngle(0, rig->horizontal())), isThrown ? 180 : 0, 45);
        Input::feedKey(Key::W, false);
        runFor(2);
        EXPECT_NEAR(std::abs(shortestAngle(0, rig->horizontal())), 180, 25) << "he rests";
    }
}

TEST_F(JumpingTest, TheEyeStaysWithWhoFliesThroughAPorch) {
    for (float speed = 50; speed < 56; speed++) { // each stands in it at another moment
        open(std::string(floor) + "/Porch: { extends: gum/stands/porch, position: [0, 20, 0] }\n"
                                  "/Eye: { extends: gum/eye, OrbitRig.target: /Player, "
                                  "ThirdPersonCameraController.character: /Player }\n",
             {0, 1, 0});
        const auto eye = world->find("Eye");
        // The offset from him is compared and not the eye's own place, which moves fast by right
        // while he flies.
        auto away = [&] { return eye->position() - place(); };
        runFor(0.3);
        body->setVelocity({0, speed, 0});
        vec3 before = away();
        ASSERT_TRUE(runUntil([&] {
            EXPECT_LT(glm::distance(before, away()), 1) << "at " << place().y;
            before = away();
            return character->IsFalling();
        }));
    }
}

TEST_F(JumpingTest, TheEyeIsOnTopBeforeWhomASweetHasSwallowed) {
    open(std::string(floor) + "/Player/Seen: {}\n"
                              "/Eye: { extends: gum/eye, tag: MainCamera, OrbitRig.target: /Player/Seen, "
                              "ThirdPersonCameraController: { character: /Player, goal: /Player/Seen } }\n"
                              "/Isle: { position: [0, 40, 0], Swallows: { sweet: /Isle/Sweet, bubble: /Isle/Bubble, "
                              "depth: 15 }, /Sweet: {}, /Bubble.active: false }\n",
         {0, 1, 0});
    const auto eye = world->find("Eye"), bubble = world->find("Isle/Bubble");
    const auto figure = world->find("Player/Figure")->get<ModelRenderer>();
    runFor(0.3);
    body->setVelocity({0, 40, 0});
    EXPECT_FALSE(runUntil([&] { return !figure->enabled(); }, 2)) << "he won't get there";
    body->setVelocity({0, 60, 0});
    ASSERT_TRUE(runUntil([&] { return bubble->active(); }, 2));
    step();
    EXPECT_LT(place().y, 30);
    // He is still under 30 while the eye is already above 40: it has gone ahead, which it can
    // because it follows /Player/Seen and not the player himself.
    EXPECT_GT(eye->position().y, 40);
    EXPECT_FALSE(figure->enabled());
    ASSERT_TRUE(runUntil([&] { return figure->enabled(); }, 1));
    // The island is at 40, and he comes out standing 1 above that.
    EXPECT_NEAR(place().y, 41, 1);
    EXPECT_FALSE(bubble->active());
    runFor(0.1);
    EXPECT_LT(glm::distance(eye->position(), place()), 10);
}
