/*
 * Tests sources, groups, the listener and the mixer in two ways. Without an open output the time
 * of a source moves on with the frames, and the tests read time() and isPlaying(). With an output
 * into memory they render samples and compare their strength, after asking prepare until it says
 * that the clip is ready; before that, silence could be measured. The mixer and the pause of the
 * listener are shared by the whole program, so the fixture resets them after each test.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/music/Score.h"
#include "engine/audio/recipe/SoundRecipe.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "tests/Logged.h"

namespace {

// Matches the rate / 60 samples that hear() renders for each frame, so sound and game time go
// forward together.
constexpr double frame = 1 / 60.0;

struct AudioSourceTest : testing::Test {
    AudioMixer& mixer = AudioMixer::instance();

    void TearDown() override {
        Lifecycle::endAll(Lifecycle::sceneRoots());
        mixer.close();
        mixer.groupVolumes.fill(1);
        AudioListener::paused = false;
    }

    static Ref<AudioSource> create(const char* clip, bool loop) {
        Ref<AudioSource> source = SceneObject::create("Source")->add<AudioSource>();
        // Clip and loop are set before play; whatever a test changes on the returned source, it
        // changes after the start.
        source->clip = AudioClip::load(clip);
        source->loop = loop;
        source->play();
        return source;
    }
    static void pass(double seconds) {
        // Half a frame less gives the nearest number of frames, however the sum in t is rounded:
        // 0.1 seconds are 6 frames.
        for (double t = 0; t < seconds - frame / 2; t += frame) Frame::run(frame);
    }

    // Mixes into memory for half a second, and tells how strong the last part of it is on both sides.
    vec2 hear() {
        constexpr int frames = AudioOutput::rate / 60;
        std::vector<float> samples(frames * 2);
        vec2 energy(0);
        for (int i = 0; i < 30; i++) {
            Frame::run(frame);
            mixer.output()->render(samples.data(), frames);
            // Samples alternate between left and right. The first 10 of the 30 frames are left
            // out, so that a change can settle; the mean square of the other 20 gives, after the
            // root, the strength of each side, x for left and y for right.
            for (size_t k = 0; k < samples.size() && i >= 10; k += 2)
                energy += vec2(samples[k] * samples[k], samples[k + 1] * samples[k + 1]) / float(20 * frames);
        }
        return {std::sqrt(energy.x), std::sqrt(energy.y)};
    }
};

TEST_F(AudioSourceTest, PlaysByTheTimeOfTheFramesWithoutSpeakers) {
    auto once = create("sounds/refused", false), endless = create("sounds/jetpack", true);
    float length = once->clip->length();
    pass(length / 2);
    EXPECT_NEAR(once->time(), length / 2, 0.02f);
    AudioListener::paused = true;
    pass(10);
    EXPECT_NEAR(once->time(), length / 2, 0.02f);
    AudioListener::paused = false;
    once->mute = true; // silent, but it goes on; twice as fast from here
    once->pitch = 2;
    // Half the clip is left, which takes a quarter of its length at pitch 2: 0.05 seconds before
    // that moment it still plays, 0.05 after it has ended.
    pass(length / 4 - 0.05f);
    EXPECT_TRUE(once->isPlaying());
    pass(0.1f);
    EXPECT_FALSE(once->isPlaying());
    EXPECT_TRUE(endless->isPlaying());
    endless->setTime(0.5f);
    EXPECT_FLOAT_EQ(endless->time(), 0.5f);
    endless->loop = false; // goes on to its end
    // Starting at 0.5, this leaves 0.1 seconds to play, and the next 0.2 go past the end.
    pass(endless->clip->length() - 0.6f);
    EXPECT_TRUE(endless->isPlaying());
    pass(0.2f);
    EXPECT_FALSE(endless->isPlaying());

    once->clip = nullptr;
    once->play();
    EXPECT_FALSE(once->isPlaying());
}

TEST_F(AudioSourceTest, IsHeardAsItIsSet) {
    mixer.open(AudioOutput::Memory);
    auto source = create("sounds/jetpack", true);
    source->group = AudioGroup::Gameplay;
    while (!mixer.output()->prepare(source->clip)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    float full = hear().x;
    EXPECT_GT(full, 0.02f);
    EXPECT_NEAR(hear().y / full, 1, 0.05f);

    // The changes add up from row to row, and level is the share of full that the left side must
    // then have. Volume and group multiply, 0.5 * 0.5 = 0.25; None passes by both the group and
    // the master, so 0.5 is left; 6.02 dB double that to 1. With pan at 1 everything goes to the
    // right, so the left is silent.
    struct Case {
        const char* what;
        std::function<void()> change;
        float level;
    } cases[] = {
        {"half the volume", [&] { source->volume = 0.5f; }, 0.5f},
        {"half the group as well", [&] { mixer.groupVolumes[size_t(AudioGroup::Gameplay)] = 0.5f; }, 0.25f},
        {"no master volume", [&] { mixer.groupVolumes[size_t(AudioGroup::Master)] = 0; }, 0},
        {"past the master volume", [&] { source->group = AudioGroup::None; }, 0.5f},
        {"muted", [&] { source->mute = true; }, 0},
        {"not any more", [&] { source->mute = false; }, 0.5f},
        {"disabled", [&] { source->setEnabled(false); }, 0},
        {"enabled", [&] { source->setEnabled(true); }, 0.5f},
        {"everything paused", [&] { AudioListener::paused = true; }, 0},
        {"and not", [&] { AudioListener::paused = false; }, 0.5f},
        {"louder", [&] { mixer.setDecibels(AudioGroup::None, 6.02f); }, 1},
        {"silenced", [&] { mixer.setDecibels(AudioGroup::None, -80); }, 0},
        {"as it was", [&] { mixer.setDecibels(AudioGroup::None, 0); }, 0.5f},
        {"on the other side", [&] { source->pan = 1; }, 0},
        {"from the middle", [&] { source->pan = 0; }, 0.5f},
        {"stopped", [&] { source->stop(); }, 0},
    };
    for (const Case& c : cases) {
        c.change();
        EXPECT_NEAR(hear().x / full, c.level, 0.05f) << c.what;
    }
}

TEST_F(AudioSourceTest, ComesFromItsPlaceInTheWorld) {
    mixer.open(AudioOutput::Memory);
    auto source = create("sounds/jetpack", true);
    while (!mixer.output()->prepare(source->clip)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // Measures both sides together, as a place in the world will spread the sound between them.
    float full = glm::length(hear());

    // The listener looks along x, so what lies behind the world's middle (-z) is on its right.
    Ref<SceneObject> ears = SceneObject::create("Ears");
    ears->add<AudioListener>();
    ears->setPose({10, 0, 0}, fromEuler(0, 90, 0));
    source->spatialBlend = 1;
    source->minDistance = 2;
    source->maxDistance = 10;
    // The distance is 6, between 2 and 10, which leaves (10 - 6) / (10 - 2) = 0.5 of the strength.
    source->object().setPosition({10, 0, -6});
    vec2 right = hear();
    EXPECT_GT(right.y, 3 * right.x);
    EXPECT_NEAR(glm::length(right) / full, 0.5f, 0.12f); // high tones are a little louder at the side
    // As far away as before, but straight ahead, so both sides must be even.
    source->object().setPosition({16, 0, 0});
    vec2 ahead = hear();
    EXPECT_NEAR(ahead.x / ahead.y, 1, 0.05f);
    // A distance of 11 is past maxDistance, where exactly nothing is left.
    source->object().setPosition({10, 11, 0});
    EXPECT_EQ(hear(), vec2(0));
}

TEST_F(AudioSourceTest, AFullHouseMakesRoomForWhatMatters) {
    mixer.open(AudioOutput::Memory);
    // These are more than the mixer plays at once. Even all together and in step they would reach
    // only 140 * 0.002 = 0.28 of one at full volume, so a sound at 0.5 stands out as soon as it
    // gets a place.
    for (int i = 0; i < 140; i++) create("sounds/jetpack", true)->volume = 0.002f;
    auto important = create("sounds/jetpack", true);
    important->volume = 0.5f;
    while (!mixer.output()->prepare(important->clip)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    float crowd = hear().x;
    // The same sound is played again with another priority and must now push its way into the
    // crowd.
    important->priority = 64;
    important->play();
    EXPECT_GT(hear().x, crowd * 2);
}

TEST_F(AudioSourceTest, ContentNamesItsClip) {
    Logged logged;
    auto good = Template::fromText("good", "AudioSource: { clip: sounds/coin, group: Gameplay, loop: true }");
    // Loading an address again gives the very same clip, so the pointers can be compared.
    EXPECT_EQ(World::instantiate(good)->get<AudioSource>()->clip, AudioClip::load("sounds/coin"));
    World::instantiate(Template::fromText("bad", "AudioSource: { clip: sounds/coins }"));
    EXPECT_EQ(AudioClip::load("sounds/../coin"), nullptr);
    EXPECT_EQ(logged.errors(),
              "bad:1:16: /bad.AudioSource: there is no sound 'sounds/coins'; did you mean 'sounds/coin'?\n"
              "There is no sound 'sounds/../coin'; did you mean 'sounds/coin'?\n");
}

TEST_F(AudioSourceTest, MusicGoesOnByItselfAndAnswers) {
    mixer.open(AudioOutput::Memory);
    auto music = create("music/yard", true);
    music->group = AudioGroup::Music;
    while (!mixer.output()->prepare(music->clip)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    const float alone = hear().x;
    EXPECT_GT(alone, 0.01f);
    constexpr int frames = AudioOutput::rate / 60;
    std::vector<float> samples(frames * 2);
    // These 60 renders are 1 second without a frame; with the half second of hear() before them
    // the offset comes to 1.5.
    for (int i = 0; i < 60; i++) mixer.output()->render(samples.data(), frames); // no frames: a scene loads
    EXPECT_NEAR(mixer.output()->offset(0), 1.5f, 0.2f);
    mixer.sting("triumph");
    float most = 0;
    // The loudest of six half seconds counts, so it doesn't matter when exactly the sting comes
    // in.
    for (int i = 0; i < 6; i++) most = std::max(most, hear().x);
    EXPECT_GT(most, alone * 1.5f);
    music->stop(); // it leaves gently
    // Measures from 0.17 to 0.5 seconds after the stop, where something must be left. The last
    // call begins to measure after 1.67 seconds, when all must be gone.
    EXPECT_GT(hear().x, alone * 0.05f);
    hear();
    hear();
    EXPECT_EQ(hear().x, 0);
}

TEST_F(AudioSourceTest, TellsTheRunningChord) {
    EXPECT_EQ(mixer.harmony().fit(60), 60);
    // That chord on 61 is 61, 65, 68, so two steps up lead to 68.
    EXPECT_EQ(mixer.harmony().fit(61, 2), 68); // climbs a major chord of its own
    auto music = create("music/yard", true);
    const Score& score = *music->clip->score();
    const ScoreChord& third = score.chords[2]; // somewhere inside the piece
    // A little after the beginning of the chord, so that rounding can't land in the one before it.
    music->setTime(score.timeOf(third.at) + 0.1f);
    const Harmony heard = mixer.harmony();
    EXPECT_EQ(heard.root, third.harmony.root);
    // One octave covers all twelve pitch classes, and chord holds a bit for each: a fitted note of
    // 64 asks for bit 64 % 12 = 4. Fitting moves a note by 6 half tones at most, and a step of 1
    // must lead higher.
    for (int note = 60; note < 72; note++) {
        EXPECT_TRUE(heard.chord >> heard.fit(note) % 12 & 1);
        EXPECT_LE(std::abs(heard.fit(note) - note), 6);
        EXPECT_GT(heard.fit(note, 1), heard.fit(note));
    }
    music->mute = true;
    EXPECT_EQ(mixer.harmony().chord, 0);
}

TEST_F(AudioSourceTest, CoinsOfAFlightClimb) {
    // No output is open, so time() after 0.1 seconds tells the pitch: 0.1 at the normal one, more
    // at a higher one. From the second coin to the sixth each runs over 5 % faster than the last;
    // the seventh begins at the bottom again.
    float last = 0;
    for (int i = 0; i < 7; i++) {
        auto coin = create("sounds/coin", false);
        auto another = create("sounds/coin", false); // at the same time: it isn't heard, and doesn't count
        pass(0.1);
        if (i == 0 || i == 6)
            EXPECT_NEAR(coin->time(), 0.1f, 0.001f);
        else
            EXPECT_GT(coin->time(), last * 1.05f);
        EXPECT_NEAR(another->time(), 0.1f, 0.001f);
        last = coin->time();
    }
}

TEST_F(AudioSourceTest, WhatIsLouderNeedNotWait) {
    create("sounds/coin", false)->volume = 0.3f;
    pass(frame);
    // The softer coin started a frame earlier, yet this one takes the next step of the climb: 0.1
    // seconds at about 1.12 times the speed make 0.112.
    auto nearer = create("sounds/coin", false);
    pass(0.1);
    EXPECT_GT(nearer->time(), 0.11f); // it sounds one tone higher
}

TEST_F(AudioSourceTest, MusicStepsBackForGreatMoments) {
    mixer.open(AudioOutput::Memory);
    auto music = create("sounds/jetpack", true);
    music->group = AudioGroup::Music;
    // Music on the left and the fanfare on the right, so the left side measures the music alone.
    music->pan = -1;
    while (!mixer.output()->prepare(music->clip)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    const float full = hear().x;
    auto fanfare = create("sounds/level_done", false);
    fanfare->pan = 1;
    while (!mixer.output()->prepare(fanfare->clip)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // ducks is in dB, and decibels() makes a factor of it: 6, for example, would leave about half
    // of the music.
    EXPECT_NEAR(hear().x / full, decibels(-fanfare->clip->recipe()->ducks), 0.1f);
    pass(fanfare->clip->length());
    EXPECT_NEAR(hear().x / full, 1, 0.1f);
}
} // namespace
