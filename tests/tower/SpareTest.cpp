// What towers could have, and don't yet.
#include "engine/describe/Reader.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "engine/services/Services.h"
#include "game/dormant/Character_Sfx.h"
#include "game/dormant/OrbitCamera.h"
#include "game/dormant/TowerTools.h"
#include "game/dormant/TutorialExtras.h"
#include "game/tower/bots/NPCStateMachine.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

namespace Character = RiridAzaDuvu::Character;
using Character::Movement::ClimbController;

namespace {
struct SpareTest : HubTest {
    Ref<SceneObject> make(const std::string& text) { return World::instantiate(Template::fromText("spare", text)); }
    Logged log;
};
// A climber on the ground before a ladder, as he stands in a tower.
constexpr const char* ground = "/Ground: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [80, 2, 80] } }\n";
// Ends inside the braces of Climber: tests add further fields and then the closing brace.
const std::string climber =
    std::string(ground) + "/Climber: { extends: tower/climber, JoystickInputProvider: null, DefaultInputProvider: {}, "
                          "/Figure.CharacterSkin_Container: null";
} // namespace

TEST_F(SpareTest, TheOrbitCameraKeepsItsDistance) {
    Ref<SceneObject> yard = make(climber + " }\n/Eye.OrbitCameraController.returnToOriginalAfterClimb: true");
    const Ref<SceneObject> hero = yard->find("Climber"), eye = yard->find("Eye");
    const auto camera = eye->get<RiridAzaDuvu::CameraView::OrbitCameraController>();
    const auto away = [&] { return distance(eye->position(), hero->position() + axisUp); };
    run(1.5);
    EXPECT_NEAR(away(), 5, 0.1);
    const Ref<ClimbController> ladder = hero->get<ClimbController>();
    // The climb moves the camera from 5 out to 8; with returnToOriginalAfterClimb it is back at 5
    // within 3 s after the zone is left.
    ladder->SetInLadderZone(true, axisForward);
    ladder->TryStartClimb();
    run(3);
    EXPECT_NEAR(away(), 8, 0.2);
    ladder->SetInLadderZone(false, vec3(0));
    run(3);
    EXPECT_NEAR(away(), 5, 0.2);
    EXPECT_EQ(camera->ZoomOut(3, 1), 0) << "nearer is no way out";
    // The wish for 100 is cut to 10, which is reached soon after the one second asked for.
    EXPECT_EQ(camera->ZoomOut(100, 1), 1);
    run(1.1);
    EXPECT_NEAR(camera->Distance(), 10, 0.1);
    camera->SetDistance(10);
    // This wall fills z from -4.5 to -3.5. With a distance of 10 and angles 0, 0 the camera would
    // stand beyond it, so it must stop on the hero's side.
    make("position: [0, 1, -4], BoxCollider.size: [20, 20, 1]");
    camera->SetAngles(0, 0);
    run(2);
    EXPECT_GT(eye->position().z, -3.5f) << "before the wall";
}

TEST_F(SpareTest, LaddersShowTheirHeightByColours) {
    std::string parts = "Enviroment.Ladder.ladderContainer: /Parts\n/Parts: {\n";
    // 45 parts make four full groups of ten, 0 to 9, 10 to 19, 20 to 29 and 30 to 39, and a half
    // one, 40 to 44, which takes the first colour again.
    for (int i = 0; i < 45; i++) parts += "/P" + std::to_string(i) + ".ModelRenderer: {}\n";
    const Ref<SceneObject> object = make(parts + "}");
    const auto ladder = object->get<Enviroment::Ladder>();
    // Reads the tint through the described fields, written as JSON, so that colours can be
    // compared as texts.
    const auto tint = [&](size_t part) {
        const auto segment = object->find("Parts")->child(part)->get<ModelRenderer>();
        return writeJson(writeFields(ModelRenderer::classInfo(), segment.get())["tint"]);
    };
    run(0.1);
    EXPECT_EQ(ladder->TotalSegments(), 45);
    EXPECT_EQ(tint(0), tint(9));
    EXPECT_EQ(tint(0), tint(44)) << "four colours, and the first again";
    EXPECT_EQ(tint(10), tint(19));
    for (size_t part : {10, 20, 30}) EXPECT_NE(tint(0), tint(part)) << part;
    const std::string green = tint(30);
    // The four colours have the indices 0 to 3, so removing 4 changes nothing. Zero parts for a
    // colour count as one, which gives part 3 the fourth colour, the one that part 30 had.
    ladder->RemoveColorAt(4);
    ladder->SetSegmentsPerColor(0);
    EXPECT_EQ(tint(3), green) << "each has its own now";
    // This undoes the group size too, so parts 0 and 3 share a colour again.
    ladder->ResetColors();
    EXPECT_EQ(tint(3), tint(0));
}

TEST_F(SpareTest, LandingsAreAsLoudAsTheyAreHigh) {
    const Ref<SceneObject> hero =
        make(climber + ", /Figure.Character_Vfx: null, Character_Sfx.sfxLandings: [{ clip: sounds/land }] }")
            ->find("Climber");
    const Ref<ClimbController> ladder = hero->get<ClimbController>();
    const auto knocks = [](Haptic kind) { return services().haptics.played[size_t(kind)]; };
    run(0.5);
    // He is lifted while climbing and then jumps off, so the height decides the knock: medium from
    // 20, heavy from 490. Comparing with the count from before shows that it came exactly once.
    for (auto [height, kind] : {std::pair(20.f, Haptic::MediumImpact), {490.f, Haptic::HeavyImpact}}) {
        const int before = knocks(kind);
        ladder->SetInLadderZone(true, axisForward);
        ladder->TryStartClimb();
        hero->setPosition({0, height, 0});
        run(0.1);
        ladder->JumpOff();
        ladder->SetInLadderZone(false, vec3(0));
        run(7);
        EXPECT_EQ(knocks(kind), before + 1) << height;
    }
}

TEST_F(SpareTest, TheEyeGoesToSeeAndComesBack) {
    const Ref<SceneObject> object =
        make("CameraTutorial: { camera: /Eye, objDeactiveWhenPlay: /Buttons }\n/Eye: {}\n/Buttons: {}");
    const Ref<SceneObject> eye = object->find("Eye"), buttons = object->find("Buttons");
    object->get<CameraTutorial>()->Play({0, 5, 0}, {0, 90, 0});
    // At 2.5 s the eye is at its goal and the buttons are hidden; by 4.5 s both are as before.
    run(2.5);
    EXPECT_NEAR(eye->position().y, 5, 0.01);
    EXPECT_FALSE(buttons->activeSelf());
    run(2);
    EXPECT_NEAR(eye->position().y, 0, 0.01);
    EXPECT_TRUE(buttons->activeSelf());
}

TEST_F(SpareTest, SignsFaceTheEyeAndStayUpright) {
    const Ref<SceneObject> object = make("/Sign.BillboardText: {}\n/Eye: { position: [5, 3, 0], Camera: {} }");
    object->find("Sign")->get<BillboardText>()->SetTargetCamera(object->find("Eye")->get<Camera>());
    run(0.1);
    // The eye is at +5 on x and forward gives -1, so the sign's forward points away from the eye.
    // The eye's height of 3 doesn't tilt it: y stays 0.
    const vec3 front = object->find("Sign")->forward();
    EXPECT_NEAR(front.x, -1, 1e-3);
    EXPECT_NEAR(front.y, 0, 1e-3);
}
