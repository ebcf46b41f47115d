#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/lessons/DataTutorial.h"
#include "game/tower/lessons/TutorialExtras.h"
#include "tests/hub/HubTest.h"

using Game::DataTutorial;

struct LessonsTest : HubTest {
    static void restart() {
        DataTutorial::Save();
        CDataBlockHelper::eventDelete();
    }
};

TEST_F(LessonsTest, ARestartGoesOnFromTheSameStep) {
    EXPECT_TRUE(DataTutorial::IsType(Tutorial_Type::Climb));
    EXPECT_FALSE(DataTutorial::IsConditionAllowed(Tutorial_Type::HatchSecondTimes));
    DataTutorial::Next();
    DataTutorial::NextPhase(Tutorial_Type::Wing);
    DataTutorial::NextPhase(Tutorial_Type::BagFull);
    restart();
    EXPECT_TRUE(DataTutorial::IsType(Tutorial_Type::Wing));
    EXPECT_FALSE(DataTutorial::IsConditionAllowed(Tutorial_Type::Climb));
    EXPECT_EQ(DataTutorial::Phase(Tutorial_Type::Wing).value(), 2);
    EXPECT_EQ(DataTutorial::Phase(Tutorial_Type::BagFull).value(), 1) << "this one begins anew";
    DataTutorial::Next();
    DataTutorial::Next();
    EXPECT_TRUE(DataTutorial::IsConditionAllowed(Tutorial_Type::HatchSecondTimes));
    RemoteConfig::CONFIG().TutorialRemoteConfig.HatchSecondTimes = false;
    EXPECT_FALSE(DataTutorial::IsConditionAllowed(Tutorial_Type::HatchSecondTimes));
    RemoteConfig::CONFIG().TutorialRemoteConfig.HatchSecondTimes = true;
}

TEST_F(LessonsTest, TheEyeGoesToSeeAndComesBack) {
    const Ref<SceneObject> object = World::instantiate(Template::fromText(
        "guide", "CameraTutorial: { camera: /Eye, objDeactiveWhenPlay: /Buttons }\n/Eye: {}\n/Buttons: {}"));
    const Ref<SceneObject> eye = object->find("Eye"), buttons = object->find("Buttons");
    object->get<CameraTutorial>()->Play({0, 5, 0}, {0, 90, 0});
    run(2.5);
    EXPECT_NEAR(eye->position().y, 5, 0.01);
    EXPECT_FALSE(buttons->activeSelf());
    run(2);
    EXPECT_NEAR(eye->position().y, 0, 0.01);
    EXPECT_TRUE(buttons->activeSelf());
}
