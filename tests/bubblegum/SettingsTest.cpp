/*
 * Checks the switches of the settings, first alone, then as a group, and then in the real window.
 * State and picture are kept apart: a switch changes its state at once, while its slider may still
 * be moving. The last test follows the values into the preferences and into the settings shared
 * with the yard.
 */
#include "engine/storage/Preferences.h"
#include "game/bubblegum/settings/Setting.h"
#include "game/bubblegum/settings/ToggleSwitchGroupManager.h"
#include "game/hub/settings/DataSettings.h"
#include "tests/bubblegum/GumTest.h"

using Game::DataSettings;
using Game::Pelodrin::Setting::ToggleSwitch;
using GumSettingsTest = GumTest;

// Setting the same state twice is told once, and without animation the slider jumps to its end.
// After Toggle() it needs half a second: in the middle at 0.25, at rest after 0.55. The slide
// itself must tell nothing more.
TEST_F(GumSettingsTest, ASwitchTellsOnceAndSlides) {
    scene = World::instantiate(Template::fromText("switch", "Slider: {}\nToggleSwitch.animationDuration: 0.5\n"));
    Ref<ToggleSwitch> toggle = scene->get<ToggleSwitch>();
    std::vector<bool> told;
    toggle->onValueChanged.add([&](bool on) { told.push_back(on); });
    toggle->SetStateWithoutAnimation(true);
    toggle->SetStateWithoutAnimation(true);
    EXPECT_EQ(scene->get<Slider>()->value(), 1);
    toggle->Toggle();
    run(0.25);
    EXPECT_NEAR(scene->get<Slider>()->value(), 0.5f, 0.05f);
    run(0.3);
    EXPECT_EQ(scene->get<Slider>()->value(), 0);
    EXPECT_EQ(told, (std::vector<bool>{true, false}));
}

TEST_F(GumSettingsTest, OfAGroupOneSwitchIsOn) {
    // If all may be off, the group starts with none on. Otherwise it switches on the first by
    // itself and refuses to switch off the last.
    for (bool canBeOff : {false, true}) {
        scene = World::instantiate(Template::fromText(
            "group", format("ToggleSwitchGroupManager.allCanBeToggledOff: {}\n", canBeOff ? "true" : "false") +
                         "/A: { Slider: {}, ToggleSwitch: {} }\n/B: { Slider: {}, ToggleSwitch: {} }\n"));
        // The group gets a few frames to settle its first state.
        run(0.1);
        auto on = [&] {
            std::string names;
            for (const char* name : {"A", "B"})
                if (scene->find(name)->get<ToggleSwitch>()->IsOn()) names += name;
            return names;
        };
        EXPECT_EQ(on(), canBeOff ? "" : "A");
        scene->find("B")->get<ToggleSwitch>()->Toggle();
        // No frame has run since the press, so A must have gone off together with B going on.
        EXPECT_EQ(on(), "B");
        scene->find("B")->get<ToggleSwitch>()->Toggle();
        EXPECT_EQ(on(), canBeOff ? "" : "B");
        // The next round builds its own group, and this one would stay behind.
        World::destroy(scene);
    }
}

TEST_F(GumSettingsTest, ShowWhatIsReallySwitchedOn) {
    // Not quite zero, but too quiet to count as switched on. The volume of the sounds isn't set
    // and shows as on.
    preferences().setFloat("MusicVolume", 0.005f);
    DataSettings::vibration().setValue(false);
    scene = World::instantiate(
        Template::fromText("settings", "/Canvas: { Canvas: {}, /Settings: { extends: gum/ui/settings } }\n"));
    run(0.1);
    Ref<SceneObject> window = scene->find("/Canvas/Settings");
    window->get<Game::Pelodrin::Setting::Setting>()->UpdateUI();
    auto toggle = [&](const char* name) { return window->find(name)->get<ToggleSwitch>(); };
    EXPECT_FALSE(toggle("Body/Music/Switch")->IsOn());
    EXPECT_TRUE(toggle("Body/Sound/Switch")->IsOn());
    EXPECT_FALSE(toggle("Body/Vibration/Switch")->IsOn()) << "off in the yard";
    // Switching on reaches the yard as well. Switching off below is kept in the gum game's own
    // preference only.
    toggle("Body/Vibration/Switch")->Toggle();
    EXPECT_TRUE(DataSettings::vibration().value());
    toggle("Body/Vibration/Switch")->Toggle();
    // The fallback is 1, so the check fails if nothing was written.
    EXPECT_EQ(preferences().getInt("Vibration", 1), 0);
    EXPECT_TRUE(DataSettings::vibration().value()) << "the yard keeps its own";
}
