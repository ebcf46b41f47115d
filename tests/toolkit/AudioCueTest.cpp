/*
 * Plays audio cues in simulated frames and looks at which SoundEmitters sound. The fixture sets up
 * the sounds template and starts its music, so music runs beneath the tests and heard() leaves it
 * out. Further cues are built from template text by cue(), and run() must pass the time for
 * delays, fades and clip ends to happen.
 */
#include "game/toolkit/audio/AudioCue.h"

#include "engine/audio/AudioMixer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/storage/Preferences.h"
#include "game/core/audio/AudioManager.h"
#include "game/toolkit/audio/GumAudioManager.h"
#include "tests/Logged.h"
#include "tests/core/CoreTest.h"

using namespace Jorrin::JorrinFramework::Audio;

namespace {
struct AudioCueTest : CoreTest {
    void SetUp() override {
        CoreTest::SetUp();
        // Volumes are kept in the preferences: muting in one test would otherwise silence the
        // next.
        preferences().deleteAll();
        sounds = World::instantiate(Template::load("templates/gum/sounds"));
        sounds->find("Music")->get<AudioCue>()->PlayAudioCue();
        run(0.1);
    }
    // volumeSound is static and outlives the scene, so it is set back by hand.
    void TearDown() override {
        ::AudioManager::volumeSound.setValue(1);
        CoreTest::TearDown();
    }
    // Sounds once for each of the clips, all at the same time.
    static Ref<AudioCue> cue(const std::vector<std::string>& clips, const std::string& more = {}) {
        // A group sounds one clip at a time, so clips that are to sound together need a group
        // each.
        std::string groups;
        for (auto& clip : clips) groups += "{ audioClips: [sounds/" + clip + "] }\n";
        return World::instantiate(Template::fromText("templates/gum/test", R"(
            extends: gum/cue
            AudioCue.audioCue: { )" + more + "\naudioClipGroups: [" + groups + "] }"))
            ->get<AudioCue>();
    }
    static void run(double seconds) {
        // Rounding keeps a product just below a whole number from losing a frame; 0.1 s are 6
        // frames.
        for (int i = 0; i < int(std::lround(seconds * 60)); i++) Frame::run(1 / 60.0);
    }
    // Needs the music to be playing. With no emitter sounding at all, the unsigned result would
    // wrap to a huge number.
    static size_t heard() { return size_t(std::ranges::count_if(emitters(), &SoundEmitter::IsPlaying)) - 1; } // + music
    static std::vector<Ref<SoundEmitter>> emitters() { return World::findAll<SoundEmitter>(true); }

    Ref<SceneObject> sounds;
};
} // namespace

TEST_F(AudioCueTest, ClipsOfAGroupTakeTurns) {
    AudioClipsGroup group;
    for (const char* clip : {"sounds/coin", "sounds/gem", "sounds/cup"})
        group.audioClips.push_back(AudioClip::load(clip));
    group.sequenceMode = SequenceMode::Sequential;
    // The fourth call starts again at the first clip.
    for (size_t i : {0, 1, 2, 0}) EXPECT_EQ(group.GetNextClip(), group.audioClips[i]);
    group.sequenceMode = SequenceMode::RandomNoImmediateRepeat;
    // Empty at first, so the first clip is free to be whichever comes.
    Clip last;
    for (int i = 0; i < 50; i++) {
        Clip next = group.GetNextClip();
        EXPECT_NE(next, last) << i;
        last = next;
    }
}

// No earlier play may end a later one on the same emitter, nor leave any behind.
TEST_F(AudioCueTest, EmittersServeManyPlays) {
    auto chord = cue({"portal", "sell", "reward"}, "fadeOut: true, fadeOutDuration: 0.3");
    for (int i = 0; i < 20; i++) {
        chord->PlayAudioCue();
        run(0.1);
        ASSERT_EQ(heard(), 3u);
        chord->StopAudioCue();
        // Longer than the fade of 0.3 s, so the emitters are free again for the next round.
        run(0.4);
        ASSERT_EQ(heard(), 0u);
    }
    chord->PlayAudioCue();
    // Stops just before the portal clip ends. A fade or clip end left over from the 20 rounds
    // would have silenced it sooner.
    run(AudioClip::load("sounds/portal")->length() - 0.1);
    EXPECT_GE(heard(), 1u);
    run(3);
    EXPECT_EQ(heard(), 0u);
    // Three for the chord and one for the music: over 60 sounds have been served by the same
    // emitters.
    EXPECT_EQ(emitters().size(), 4u);
}

TEST_F(AudioCueTest, AnEmitterThatWentWithWhatItFollowedIsReplaced) {
    auto moving = cue({"coin"});
    auto stepping = World::instantiate(Template::fromText("templates/gum/test", R"(
        extends: gum/cue
        AudioCue.followParent: true
    )"));
    stepping->get<AudioCue>()->PlayAudioCue();
    // The emitter follows this cue and is destroyed with it, so the next play can't rely on
    // getting it back.
    World::destroy(stepping);
    run(0.1);
    moving->PlayAudioCue();
    EXPECT_EQ(heard(), 1u);
}

TEST_F(AudioCueTest, ACueWaitsBeforeItSoundsAgainAndALoopEndsWithItsClip) {
    auto coin = cue({"coin"}, "replayDelay: 5");
    coin->PlayAudioCue();
    run(4);
    // Only 4 of the 5 seconds have passed, so this play is dropped, not postponed. After 1.1 more
    // it is 5.1 and the cue sounds.
    coin->PlayAudioCue();
    EXPECT_EQ(heard(), 0u);
    run(1.1);
    coin->PlayAudioCue();
    EXPECT_EQ(heard(), 1u);

    auto loop = cue({"wind"}, "looping: true");
    loop->PlayAudioCue();
    run(20);
    EXPECT_EQ(heard(), 1u);
    // Finishing lets the current turn of the loop play out, which takes one clip length at most;
    // StopAudioCue() wouldn't wait for that.
    loop->FinishAudioCue();
    run(AudioClip::load("sounds/wind")->length() + 0.1);
    EXPECT_EQ(heard(), 0u);
}

TEST_F(AudioCueTest, OneTrackOfMusicMakesRoomForTheNext) {
    auto emitter = sounds->find("Emitter")->get<SoundEmitter>();
    auto music = sounds->find("Music")->get<AudioCue>(), moon = sounds->find("MoonMusic")->get<AudioCue>();
    EXPECT_EQ(emitter->GetClip()->name(), "music/gum");
    run(1);
    float place = emitter->get<AudioSource>()->time();
    music->PlayAudioCue(); // plays already
    run(0.5);
    // Had the track started over, its time would be about 0.5, below place.
    EXPECT_GT(emitter->get<AudioSource>()->time(), place);
    moon->PlayAudioCue();
    run(1);
    // After one second the old track is still fading out on the one emitter; the new one follows
    // when that is over.
    EXPECT_EQ(emitter->GetClip()->name(), "music/gum");
    run(5);
    EXPECT_EQ(emitter->GetClip()->name(), "music/gum_moon");
    // The fade must not leave the emitter quiet for the next track.
    EXPECT_FLOAT_EQ(emitter->get<AudioSource>()->volume, 1);
}

TEST_F(AudioCueTest, StoppedMusicIsSilentUntilSomebodyAsksForIt) {
    auto channel = Asset::load<AudioCueEventChannelSO>("config/gum/channels/music");
    auto emitter = sounds->find("Emitter")->get<SoundEmitter>();
    sounds->find("MoonMusic")->get<AudioCue>()->PlayAudioCue(); // waits for the other to fade
    run(1);
    // The stop comes in the middle of the fade and has to drop the waiting track as well. It
    // returns true as there was something to stop; the second call finds nothing.
    EXPECT_TRUE(channel->RaiseStopEvent({}, nullptr));
    run(3);
    EXPECT_FALSE(emitter->IsPlaying());
    EXPECT_FALSE(channel->RaiseStopEvent({}, nullptr));
    sounds->find("MoonMusic")->get<AudioCue>()->PlayAudioCue();
    EXPECT_EQ(emitter->GetClip()->name(), "music/gum_moon");
    // With nothing left to fade, the track starts inside the call, before a frame runs.
    EXPECT_TRUE(emitter->IsPlaying());
}

TEST_F(AudioCueTest, OwnVolumesEndWithThePlaceAndThoseOfTheYardHoldHere) {
    auto& groups = AudioMixer::instance().groupVolumes;
    sounds->get<Jorrin::JorrinFramework::Audio::AudioManager>()->ToggleSfxVolume(false);
    EXPECT_EQ(groups[size_t(AudioGroup::Gameplay)], 0);
    // Turning off effects leaves the music's group alone.
    EXPECT_EQ(groups[size_t(AudioGroup::Music)], 1);
    EXPECT_EQ(preferences().getFloat("SFXVolume", 1), 0);

    auto wind = cue({"wind"}, "looping: true");
    wind->PlayAudioCue();
    ::AudioManager::volumeSound.setValue(0);
    for (auto source : World::findAll<AudioSource>())
        EXPECT_EQ(source->mute, source->group != AudioGroup::Music) << source->label();

    World::destroy(sounds);
    run(0.1);
    // The volumes set by the destroyed sounds go with them, while the saved preference isn't
    // looked at here.
    EXPECT_EQ(groups[size_t(AudioGroup::Gameplay)], 1);
    Logged logged;
    wind->PlayAudioCue(); // nobody is there to play it, which isn't an error
    EXPECT_EQ(logged.errors(), "");
}
