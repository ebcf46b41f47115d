// A climber as another eye sees him, and as he lands.
#include "engine/render/world/Camera.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/services/Services.h"
#include "game/tower/climber/CharacterAudioController.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/Character_Sfx.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/OrbitCamera.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

namespace Character = RiridAzaDuvu::Character;
using Character::Movement::ClimbController;

namespace {
struct SeenAndHeardTest : HubTest {
    Ref<SceneObject> make(const std::string& text) { return World::instantiate(Template::fromText("yard", text)); }
    Logged log;
};
// A climber on the ground before a ladder, as he stands in a tower.
constexpr const char* ground = "/Ground: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [80, 2, 80] } }\n";
// The braces of Climber stay open, so that a test can add its own fields; the test has to close
// them.
const std::string climber =
    std::string(ground) + "/Climber: { extends: tower/climber, JoystickInputProvider: null, DefaultInputProvider: {}, "
                          "/Figure.CharacterSkin_Container: null";
} // namespace

TEST_F(SeenAndHeardTest, TheOrbitCameraKeepsItsDistance) {
    Ref<SceneObject> yard = make(climber + " }\n/Eye.OrbitCameraController.returnToOriginalAfterClimb: true");
    const Ref<SceneObject> hero = yard->find("Climber"), eye = yard->find("Eye");
    const auto camera = eye->get<RiridAzaDuvu::CameraView::OrbitCameraController>();
    // The distance is measured to a point one unit above the hero's position, not to the position
    // itself.
    const auto away = [&] { return distance(eye->position(), hero->position() + axisUp); };
    run(1.5);
    EXPECT_NEAR(away(), 5, 0.1);
    const Ref<ClimbController> ladder = hero->get<ClimbController>();
    // While he climbs, the distance grows from 5 to 8. Leaving the zone brings it back to 5, as
    // returnToOriginalAfterClimb asks.
    ladder->SetInLadderZone(true, axisForward);
    ladder->TryStartClimb();
    run(3);
    EXPECT_NEAR(away(), 8, 0.2);
    ladder->SetInLadderZone(false, vec3(0));
    run(3);
    EXPECT_NEAR(away(), 5, 0.2);
    EXPECT_EQ(camera->ZoomOut(3, 1), 0) << "nearer is no way out";
    // A wish for 100 is accepted but ends at a distance of 10, and two seconds later the camera is
    // back at 5 by itself.
    EXPECT_EQ(camera->ZoomOut(100, 1), 1);
    run(1);
    EXPECT_NEAR(camera->Distance(), 10, 0.1);
    run(2);
    EXPECT_NEAR(camera->Distance(), 5, 0.1) << "where it belongs";
    camera->SetDistance(10);
    // The wall is 1 thick round z = -4, so its near face is at -3.5. At angles 0, 0 a camera 10
    // away would be behind it and has to be drawn in.
    make("position: [0, 1, -4], BoxCollider.size: [20, 20, 1]");
    camera->SetAngles(0, 0);
    run(2);
    EXPECT_GT(eye->position().z, -3.5f) << "before the wall";
}

TEST_F(SeenAndHeardTest, EachClimbMeetsOthersAtTheSamePlace) {
    Ref<SceneObject> yard = make(climber + R"( }
        /Top.position: [0, 500, 0]
        /House: { position: [0, 50, 0], Residents: { places: [1, 11], top: /Top }, /A: {}, /B: {}, /C: {}, /D: {}, /E: {}, /F: {} }
    )");
    const Ref<SceneObject> hero = yard->find("Climber"), house = yard->find("House");
    // Puts the hero at a height, gives the house one frame to react and names the first active
    // resident within 1 of that height.
    const auto metAt = [&](float height) {
        hero->setPosition({0, height, 0});
        run(1 / 60.0);
        for (const Ref<SceneObject>& who : house->children())
            if (who->active() && std::abs(who->position().y - height) < 1) return who->name();
        return std::string("nobody");
    };
    // The house is at 50 and one of its places at 11, so the meeting is at 61. Staying there keeps
    // the same resident; going down to 0 ends the climb, and the next one brings somebody else.
    const std::string first = metAt(61);
    EXPECT_NE(first, "nobody");
    EXPECT_EQ(metAt(61), first);
    EXPECT_EQ(metAt(0), "nobody");
    EXPECT_NE(metAt(61), "nobody");
    EXPECT_NE(metAt(61), first);
}

TEST_F(SeenAndHeardTest, LandingsAreAsLoudAsTheyAreHigh) {
    const Ref<SceneObject> hero =
        make(climber + ", /Figure.Character_Vfx: null, Character_Sfx.sfxLandings: [{ clip: sounds/land }] }")
            ->find("Climber");
    const Ref<ClimbController> ladder = hero->get<ClimbController>();
    const auto knocks = [](Haptic kind) { return services().haptics.played[size_t(kind)]; };
    run(0.5);
    // A drop from 20 gives a medium knock and one from 490 a heavy one. The hero is set at the
    // height while he climbs and then let go; 7 s are enough for both falls.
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

TEST_F(SeenAndHeardTest, GroundsSoundAsTheySayOrAreCalled) {
    using namespace Character::Audio;
    Content::provide("config/plank", "Material: { name: old_wooden_planks, shader: plain }");
    // Each row lacks what won in the row before: the component goes before the tag, the tag before
    // the name of the material, and with none of them the ground is Concrete.
    const std::pair<std::string, SurfaceType> grounds[]{
        {"SurfaceTypeComponent.surfaceType: Metal, tag: Grass", SurfaceType::Metal},
        {"tag: Grass, Billboard.material: config/plank", SurfaceType::Grass},
        {"Billboard.material: config/plank", SurfaceType::Wood},
        {"", SurfaceType::Concrete},
    };
    for (auto& [ground, surface] : grounds) {
        const Ref<SceneObject> yard =
            make("/Feet: { position: [0, 0.2, 0], SurfaceDetector: {} }\n/Ground: { BoxCollider: "
                 "{ center: [0, -1, 0], size: [4, 2, 4] }, " +
                 ground + " }");
        run(0.2);
        EXPECT_EQ(yard->getBelow<SurfaceDetector>()->CurrentSurfaceType(), surface) << ground;
        // The old ground has to be gone before the next one is made at the same place, or the feet
        // could still find it.
        World::destroy(yard);
        run(0.1);
    }
}
