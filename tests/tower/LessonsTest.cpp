#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/lessons/DataTutorial.h"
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
