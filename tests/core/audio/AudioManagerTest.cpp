/*
 * Plays sounds through the AudioManager and counts the AudioScript players to see when they are
 * busy, idle or gone. Time passes only through `run`, so sounds end and pauses pass at known
 * moments. Active players are those being heard, while idle ones wait to be used again. Volumes
 * and the time scale are shared by the whole program and are put back after each test.
 */
#include "game/core/audio/AudioManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "game/core/audio/AmbientSound.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/audio/Bystander.h"
#include "tests/core/CoreTest.h"

namespace {
class AudioManagerTest : public CoreTest {
protected:
    void SetUp() override {
        CoreTest::SetUp();
        // The clips are loaded from the real content folder, which therefore has to be set before
        // `sound` gets its clip.
        Content::setRoot(applicationFolder() + "/content");
        SceneObject::create("AudioManager")->add<AudioManager>();
        sound.Construct(AudioClip::load("sounds/coin"));
    }
    void TearDown() override {
        // Done before the base class, and also after a failed check, so that a stopped clock or a
        // muted volume does not reach the next test.
        gameClock.timeScale = 1;
        AudioManager::volumeSound.setValue(1);
        CoreTest::TearDown();
    }
    void run(double seconds) {
        for (double t = 0; t < seconds; t += 0.05) Frame::run(0.05);
    }
    // Without idle ones only active players count; with them, those waiting for reuse count too.
    size_t players(bool withIdle) { return World::findAll<AudioScript>(withIdle).size(); }
    AudioConfig sound;
};

TEST_F(AudioManagerTest, PlayersComeBackWhenTheirSoundIsOver) {
    for (int i = 0; i < 60; i++) EXPECT_TRUE(AudioManager::Play(&sound, false));
    gameClock.timeScale = 0;
    run(sound.clip()->length() + 0.1);
    // With the time scale at 0 no sound gets on, so no player may be taken back, though more than
    // a clip's length of frames has run.
    EXPECT_EQ(players(false), 60u);
    gameClock.timeScale = 1;
    run(sound.clip()->length() + 0.1);
    EXPECT_EQ(players(false), 0u);
    // All 60 could play together, but only 50 are kept for later. The other ten are destroyed.
    EXPECT_EQ(players(true), 50u);
}

TEST_F(AudioManagerTest, ALoopPlaysUntilItIsStoppedAndItsPlayerStartsAfresh) {
    Ref<AudioScript> loop = AudioManager::Play(&sound, vec3(1, 2, 3), true);
    EXPECT_EQ(loop->object().position(), vec3(1, 2, 3));
    // Leaves the player changed on purpose: the next sound that gets it must find the usual pitch
    // and a source that runs.
    loop->audioSource()->pitch = 2;
    loop->audioSource()->setEnabled(false);
    run(sound.clip()->length() * 3);
    EXPECT_TRUE(loop->object().active());
    EXPECT_TRUE(AudioScriptExtensions::IsClip(loop, &sound));
    AudioScriptExtensions::StopIfClip(loop, &sound);
    loop->Stop(); // once more does no harm
    Ref<AudioScript> next = AudioManager::Play(&sound, true), other = AudioManager::Play(&sound, true);
    // Were the player put back twice by the second stop, `next` and `other` would be the same one.
    EXPECT_EQ(next, loop);
    EXPECT_NE(next, other);
    EXPECT_EQ(next->audioSource()->pitch, 1);
    EXPECT_TRUE(next->audioSource()->running());

    AudioConfig silent;
    // A config without a clip, or no config, gives an empty reference, and the helper takes such a
    // reference as well.
    EXPECT_FALSE(AudioManager::Play(&silent, false));
    EXPECT_FALSE(AudioManager::Play(nullptr, false));
    EXPECT_FALSE(AudioScriptExtensions::IsClip(nullptr, &sound));
}

TEST_F(AudioManagerTest, ThePlayersVolumesHoldForAllThatPlays) {
    Content::provide("config/tune", "AudioConfig: { clip: sounds/gem, type: Music, volumeScale: 0.5, group: BGM }");
    Ref<AudioSource> coin = AudioManager::Play(&sound, true)->audioSource();
    Ref<AudioSource> tune = AudioManager::Play(Asset::load<AudioConfig>("config/tune"), true)->audioSource();
    // No frame runs between the change and the checks: a volume reaches the sources that already
    // play at once. Sounds and music have separate volumes, so the tune keeps its own scale of
    // 0.5.
    AudioManager::volumeSound.setValue(0);
    EXPECT_TRUE(coin->mute);
    EXPECT_FALSE(tune->mute);
    EXPECT_EQ(tune->volume, 0.5f);
    EXPECT_EQ(tune->group, AudioGroup::Music);
    AudioManager::volumeSound.setValue(0.25f);
    EXPECT_FALSE(coin->mute);
    EXPECT_EQ(coin->volume, 0.25f);
}

TEST_F(AudioManagerTest, APlaceIsHeardForAsLongAsItIsThere) {
    const std::string coin = "sound: { clip: sounds/coin }";
    Ref<SceneObject> wind = World::instantiate(Template::fromText("wind", "AmbientSound: { " + coin + " }"));
    Ref<SceneObject> drops =
        World::instantiate(Template::fromText("drops", "AmbientSound: { pause: [3, 4], " + coin + " }"));
    run(2.9);
    EXPECT_EQ(players(false), 1u);
    // Now 4.1 s have passed, more than the longest pause of 4, so the drops have sounded once.
    // Idle players are counted too, since the coin may be over already.
    run(1.2);
    EXPECT_EQ(players(true), 2u);
    World::destroy(wind);
    World::destroy(drops);
    // Longer than any pause, so drops that went on after their end would be heard.
    run(5);
    EXPECT_EQ(players(false), 0u);
}

TEST_F(AudioManagerTest, OnlyTheNearestBystandersAreHeard) {
    SceneObject::create("Ears")->add<AudioListener>();
    std::vector<Ref<SceneObject>> crowd;
    // Three bots are nearer than the one at 9, which is therefore silent and does not even take a
    // player.
    for (float distance : {9, 2, 5, 7}) {
        crowd.push_back(SceneObject::create("Bot"));
        crowd.back()->setPosition({distance, 0, 0});
        crowd.back()->add<Bystander>();
    }
    AudioManager::PlayOf(*crowd[0], &sound);
    EXPECT_EQ(players(false), 0u);
    // The foot has no Bystander of its own and takes the loudness of the bot above it, at distance
    // 7.
    Ref<SceneObject> foot = SceneObject::create("Foot", crowd[3]);
    AudioManager::PlayOf(*foot, &sound);
    EXPECT_FLOAT_EQ(World::find<AudioSource>()->volume, 0.3f);
    crowd[1]->setActive(false); // he has gone
    // With one of the nearer bots inactive, the farthest moves up among those that are heard.
    EXPECT_GT(Bystander::LoudnessOf(*crowd[0]), 0);
    // What belongs to no bystander, such as the player, is heard in full.
    EXPECT_EQ(Bystander::LoudnessOf(*SceneObject::create("Player")), 1);
}
} // namespace
