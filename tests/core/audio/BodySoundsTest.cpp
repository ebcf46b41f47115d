/*
 * Sets a pace and a fall speed by hand and checks how often BodySounds asks for a step and how
 * loud its wind grows. Wanderer hands these numbers to the base class through its overrides while
 * frames of 0.01 s run, and the tests read back the counted steps or the volume of the playing
 * source.
 */
#include "game/core/audio/BodySounds.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "game/core/audio/AudioManager.h"
#include "tests/core/CoreTest.h"

namespace {
class Wanderer : public BodySounds {
    COMPONENT(Wanderer, BodySounds)
public:
    float pace = 0, fall = 0;
    int steps = 0;
    void Hear(std::shared_ptr<AudioClip> clip) {
        sound.Construct(std::move(clip));
        // Points at a member, so the sound lives as long as the component that uses it.
        windFallSound = &sound;
    }

private:
    float Pace() const override { return pace; }
    float FallSpeed() const override { return fall; }
    // Counts the request and hands back null, so steps can be counted without a clip.
    Ref<AudioConfig> NextStep() override { return steps++, nullptr; }
    AudioConfig sound;
};
DESCRIBE(Wanderer) {}

struct BodySoundsTest : CoreTest {
    Ref<Wanderer> wanderer = SceneObject::create("Wanderer")->add<Wanderer>();
    void run(double seconds) {
        for (double t = 0; t < seconds; t += 0.01) Frame::run(0.01);
    }
    int stepsAt(float pace) {
        wanderer->pace = pace;
        run(1); // into its rhythm
        wanderer->steps = 0;
        run(9);
        return wanderer->steps;
    }
};

TEST_F(BodySoundsTest, StepsFollowThePace) {
    EXPECT_EQ(stepsAt(0.05f), 0);
    EXPECT_NEAR(stepsAt(0.5f), 20, 1);
    EXPECT_NEAR(stepsAt(1), 30, 1);
    wanderer->SetFootstepInterval(0, 0);
    // With both intervals at 0 the steps still keep about 0.1 s apart: 90 in 9 s, not one for each
    // of the 900 frames.
    EXPECT_NEAR(stepsAt(1), 90, 9);
}

TEST_F(BodySoundsTest, TheWindGrowsWithTheFallAndEndsWithIt) {
    Content::setRoot(applicationFolder() + "/content");
    SceneObject::create("AudioManager")->add<AudioManager>();
    wanderer->Hear(AudioClip::load("sounds/wind"));
    const auto heard = [this](float speed) {
        wanderer->fall = speed;
        run(5);
        Ref<AudioSource> wind = World::find<AudioSource>();
        // The -1 tells a wind that has ended from one that still plays at volume 0, as it does at
        // a fall speed of 8.
        return wind && wind->isPlaying() ? wind->volume : -1;
    };
    EXPECT_EQ(heard(8), 0);
    EXPECT_NEAR(heard(18), 0.5f, 0.01f);
    EXPECT_NEAR(heard(60), 1, 0.01f);
    EXPECT_EQ(heard(0), -1);
}
} // namespace
