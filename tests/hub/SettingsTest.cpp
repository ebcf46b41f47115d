/*
 * Covers the settings window and the sounds it governs. Opening the window stops the game clock
 * and the listener, and both must resume however it goes away. The music is watched from outside,
 * through the players found in the world, and the volume switch through the saved values and the
 * pictures on the button.
 */
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/elements/Button.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/hub/settings/DataSettings.h"
#include "game/hub/shared/FactoryAudio.h"
#include "tests/hub/HubTest.h"

using SettingsTest = HubTest;

TEST_F(SettingsTest, ThePauseEndsHoweverTheyClose) {
    Content::provide("scenes/room", "/Page.Canvas: {}");
    // Closing, destroying the object and leaving the scene are different ways out, and the last
    // two don't go through Close.
    std::function<void(Ref<Popup>)> ways[] = {
        [](Ref<Popup> popup) { popup->Close(); },
        [](Ref<Popup> popup) { World::destroy(&popup->object()); },
        [](Ref<Popup>) { Scenes::load("room"); },
    };
    for (auto& close : ways) {
        Scenes::load("room");
        run(1);
        Ref<Popup> popup = PopupManager::Create(Template::load("templates/hub/settings"));
        // Frames go on while timeScale is 0, so run still moves the window along.
        run(1);
        EXPECT_EQ(gameClock.timeScale, 0);
        EXPECT_TRUE(AudioListener::paused);
        close(popup);
        run(1);
        EXPECT_EQ(gameClock.timeScale, 1);
        EXPECT_FALSE(AudioListener::paused);
        EXPECT_EQ(PopupManager::Count(), 0);
    }
}

TEST_F(SettingsTest, OneTrackPlaysAtATime) {
    SceneObject::create("AudioManager")->add<AudioManager>();
    // Any two different configs serve as tracks here.
    Ref<AudioConfig> yard = FactoryAudio::SfxCoinClaim(), fight = FactoryAudio::SfxCupClaim();
    auto heard = [](Ref<AudioConfig> config) { // its pitch
        // Zero means that the track is silent. Pitches are added up, so a track playing twice at
        // pitch 1 would give 2 and fail the checks.
        float pitch = 0;
        for (const Ref<AudioScript>& player : World::findAll<AudioScript>())
            if (player->audioSource()->isPlaying() && player->config() == config) pitch += player->audioSource()->pitch;
        return pitch;
    };
    BGMHelper::PlayBGM(yard);
    BGMHelper::SetPitch(1.5f);
    EXPECT_EQ(heard(yard), 1.5f);
    BGMHelper::FallbackBGM();
    EXPECT_EQ(heard(yard), 1);
    BGMHelper::StopTemporarily();
    EXPECT_EQ(heard(yard), 0);
    BGMHelper::Continue();
    EXPECT_EQ(heard(yard), 1);
    // Playing another track has to silence the first, or two would sound together.
    BGMHelper::Play(fight);
    EXPECT_EQ(heard(yard), 0);
    BGMHelper::SetPitch(0.5f);
    EXPECT_EQ(heard(fight), 0.5f);
    BGMHelper::FallbackBGM();
    // A sum of 1 means that one track plays at its normal pitch, so the 0.5 set before is gone.
    EXPECT_EQ(heard(yard) + heard(fight), 1);
    BGMHelper::Stop();
    EXPECT_EQ(heard(yard), 0);
}

TEST_F(SettingsTest, ASwitchTurnsAnyVolumeOff) {
    using Game::DataSettings;
    DataSettings::musicVolume().setValue(0.4f);
    Ref<SceneObject> popup = World::instantiate(Template::load("templates/hub/settings"));
    Ref<Button> music = popup->find("Music/Toggle")->get<Button>();
    EXPECT_TRUE(popup->find("Music/Toggle/On")->activeSelf());
    music->_onClick();
    EXPECT_EQ(DataSettings::musicVolume().value(), 0);
    EXPECT_TRUE(popup->find("Music/Toggle/Off")->activeSelf());
    music->_onClick();
    // Switching on again gives full volume; the 0.4 from before isn't brought back.
    EXPECT_EQ(DataSettings::musicVolume().value(), 1);
    EXPECT_TRUE(DataSettings::vibration().value());
}
