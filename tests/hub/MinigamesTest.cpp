/*
 * Exercises the choice of minigames, the change of scenes and the layers of the interface. Scenes
 * and templates are provided as text before anything loads them. A change through SceneLoaderPlus
 * draws a curtain, runs the caller's callback beneath it and lifts the curtain again, even when
 * the callback or the scene fails.
 */
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/ui/UiProbe.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/views/ViewContainer.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/shared/GameStatic.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using Game::DataMinigame;
using enum MinigameType;

using MinigamesTest = HubTest;

TEST_F(MinigamesTest, TheOrderFromAfarCounts) {
    using Names = std::vector<std::string>;
    // Spaces and case don't matter when a name is matched, though actives keeps the case as
    // written. Numbers work too, 0 for Dremlock and 2 for Cavrosk. Unknown names drop out, so Foo
    // alone gives an empty list, while a blank order falls back on the table.
    struct {
        const char* order;
        Names actives;
        std::vector<MinigameType> types;
    } cases[] = {
        {"  ", {"Cavrosk", "Dremlock"}, {Cavrosk, Dremlock}}, // the table's own
        {" cavrosk ,Dremlock,Foo", {"cavrosk", "Dremlock"}, {Cavrosk, Dremlock}},
        {"0,2", {"0", "2"}, {Dremlock, Cavrosk}},
        {"Dremlock", {"Dremlock"}, {Dremlock}},
        {"Foo", {}, {}},
    };
    for (auto& [order, actives, types] : cases) {
        DataMinigame::TrySaved(order);
        EXPECT_EQ(DataMinigame::instance().Actives(), actives) << order;
        EXPECT_EQ(DataMinigame::AllActived(), types) << order;
    }
    // The last case left the list empty, so the order found below comes from TryBuild.
    DataMinigame::TryBuild();
    EXPECT_EQ(DataMinigame::AllActived(), (std::vector{Cavrosk, Dremlock}));
}

TEST_F(MinigamesTest, EverybodyHearsOfTheNextOne) {
    std::vector<MinigameType> heard;
    // Noting the current minigame beside the next one proves that listeners are called before the
    // switch. The second, equal setValue adds nothing, so heard stays at two entries.
    auto token = GameStatic::OnMinigamePreSwitching.add(
        [&](MinigameType next) { heard.insert(heard.end(), {GameStatic::CurrentMinigame(), next}); });
    DataMinigame::Type().setValue(Cavrosk);
    DataMinigame::Type().setValue(Cavrosk);
    EXPECT_EQ(heard, (std::vector{Dremlock, Cavrosk}));
    // The listener refers to the local heard, so it has to go before heard does.
    GameStatic::OnMinigamePreSwitching.remove(token);
}

TEST_F(MinigamesTest, TheScreenComesBackWhateverTheSceneIs) {
    Content::provide("scenes/one", "/Loader: { extends: hub/scene_loader }");
    Content::provide("scenes/two", "/Loader: { extends: hub/scene_loader }");
    Scenes::load("one");
    Frame::run(0.1);
    auto cover = [] { return World::find<ScreenTransition>()->find("Curtain")->activeSelf(); };
    EXPECT_FALSE(cover());

    bool dark = false;
    SceneLoaderPlus::Load("two", [&] { dark = cover(); });
    // After 0.1 seconds the curtain is there but the old scene is too: loading waits until the
    // screen is covered.
    run(0.1);
    EXPECT_EQ(Scenes::active().name, "one");
    EXPECT_TRUE(cover());
    run(1);
    EXPECT_EQ(Scenes::active().name, "two");
    EXPECT_TRUE(dark);
    EXPECT_FALSE(cover());
    // Both scenes bring a loader of their own, yet one is left after the change.
    EXPECT_EQ(World::findAll<SceneLoaderPlus>(true).size(), 1u);

    Logged log;
    SceneLoaderPlus::Load("one", [] { throw std::runtime_error("expected by the test"); });
    run(1.3);
    EXPECT_NE(log.errors().find("expected by the test"), std::string::npos);
    EXPECT_FALSE(cover());
    // Starts from a known scene, so that the check at the end shows that a failed load leaves it
    // in place.
    Scenes::load("two");
    run(0.1);

    SceneLoaderPlus::Load("nowhere", [] { ADD_FAILURE() << "there is no such scene"; });
    run(1.3);
    EXPECT_NE(log.errors().find("nowhere"), std::string::npos);
    EXPECT_EQ(Scenes::active().name, "two");
    EXPECT_FALSE(cover());
}

TEST_F(MinigamesTest, ViewsLieBelowPopupsInEveryPlace) {
    Content::provide("templates/gameplay", "Rect: { anchor: Fill, size: 0 }\nTouchArea: {}\nView: {}");
    Ref<Template> dialog = Template::fromText("dialog", "Rect: { size: 500 }\nTouchArea: {}\nPopup: {}");
    for (const char* scene : {"hub", "dig_1"}) {
        Scenes::load(scene);
        run(0.2);
        // The popup opens before the view, so its place on top can't come from being the newer
        // one.
        Ref<Popup> popup = PopupManager::Create(dialog);
        []() -> Task<> { co_await ViewHelper::PushAsync({"templates/gameplay"}); }().forget();
        run(0.2);
        EXPECT_TRUE(ViewContainer::Instance()->GetTopView());
        EXPECT_EQ(Interface::elementAt(Interface::screenSize() * 0.5f), Ref<SceneObject>(&popup->object())) << scene;
    }
}
