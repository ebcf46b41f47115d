/*
 * Drives tweens on one object with frames of chosen length and checks positions, callbacks and
 * lifetimes. Steps such as moveX become a playing Tween through tween() or sequence(), Frame::run
 * carries them on, and the handle steers them. The fixture destroys the object after a test and
 * then expects that no tween is left, so a tween that isn't bound to the object has to finish, be
 * killed or be tied to it with endWith.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "tests/Logged.h"

namespace {
struct TweenTest : testing::Test {
    Ref<SceneObject> object = SceneObject::create("Toy");
    void TearDown() override {
        World::destroy(object);
        // Two frames without time let the destruction, and the tweens that end with it, take
        // effect before the count.
        Frame::run(0);
        Frame::run(0);
        EXPECT_EQ(Tween::count(), 0u);
    }
    float x() { return object->localPosition().x; }
    TweenStep moveX(float to, float duration) { return moveAxisTo(object, Axis::X, to, duration).ease(Ease::Linear); }
};

// However the frames fall, and wherever a tween is sent in between, a position always shows the same.
TEST_F(TweenTest, ThePositionAloneDecides) {
    Random random(3);
    for (int round = 0; round < 300; round++) {
        object->setLocalPosition({5, 0, 0});
        object->setLocalScale(vec3(2));
        // One pass lasts 0.5 + 0.25 + 0 + 0.1 + 0.3 = 1.15 seconds; the joined scaling runs from
        // 0.1 to 0.3 beside the first move. Six rounds go through each pairing of 1 to 3 loops
        // with the two loop kinds.
        auto build = [&] {
            return sequence()
                .append(moveX(1, 0.5f))
                .join(scaleTo(object, 3, 0.2f).delay(0.1f))
                .append(moveX(-4, 0.25f))
                .append(moveX(7, 0))
                .interval(0.1f)
                .append(moveX(2, 0.3f))
                .loops(1 + round % 3, LoopKind(round % 2))
                .keep();
        };
        Tween t = build();
        t.pause();
        float goal = 0;
        for (int i = 0; i < 8; i++) t.goTo(goal = random.range(0.0f, t.length() * float(1 + round % 3)));
        vec3 wandered = object->localPosition(), size = object->localScale();
        // Going back to 0 has to restore the start exactly, since the second tween begins from
        // whatever the object shows then.
        t.goTo(0);
        EXPECT_EQ(object->localPosition(), vec3(5, 0, 0));
        EXPECT_EQ(object->localScale(), vec3(2));
        t.kill();
        Tween direct = build();
        direct.goTo(goal);
        EXPECT_EQ(object->localPosition(), wandered) << "round " << round << " at " << goal;
        EXPECT_EQ(object->localScale(), size);
        direct.kill();
    }
}

TEST_F(TweenTest, RewoundComesOnlyFromPlayingBackwards) {
    int rewound = 0, completed = 0;
    Tween t = tween(moveX(10, 0.2f)).keep();
    t.onRewound([&] { rewound++; }).onComplete([&] { completed++; });
    for (int i = 0; i < 4; i++) Frame::run(0.1);
    EXPECT_EQ(x(), 10);
    EXPECT_FALSE(t.playing());
    t.rewind();
    t.restart();
    Frame::run(0.1);
    EXPECT_EQ(rewound, 0);
    // Turned round halfway, after 0.1 of 0.2 seconds, so this run doesn't complete and that count
    // stays at 1.
    t.backwards();
    Frame::run(0.1);
    Frame::run(0.1);
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(rewound, 1);
    EXPECT_EQ(completed, 1);
    EXPECT_TRUE(t.active());
    t.kill();
}

TEST_F(TweenTest, LoopsDelaysAndCallbacks) {
    std::string story;
    // Each incremental loop starts where the last one ended, so three moves to 1 end at 3. The
    // last loop reports itself too, before the completion.
    tween(moveX(1, 0.1f)).loops(3, LoopKind::Incremental).onLoop([&] { story += "loop "; }).onComplete([&] {
        story += "done ";
    });
    for (int i = 0; i < 5; i++) Frame::run(0.1);
    EXPECT_FLOAT_EQ(x(), 3);
    EXPECT_EQ(story, "loop loop loop done ");
    story.clear();
    sequence()
        .append(moveX(0, 0))
        .call([&] { story += "first "; })
        .interval(0.1f)
        .call([&] { story += "second "; })
        .delay(0.05f);
    Frame::run(0.04);
    EXPECT_EQ(story, "");
    // 0.06 seconds have passed, 0.01 beyond the delay: the first call is due, the second only at
    // 0.15.
    Frame::run(0.02);
    EXPECT_EQ(story, "first ");
    EXPECT_EQ(x(), 0);
    Frame::run(0.1);
    EXPECT_EQ(story, "first second ");
    tween(moveX(9, 0)).complete(); // no length, and yet an end
    EXPECT_EQ(x(), 9);
}

TEST_F(TweenTest, ACallbackMayDoAnythingToItsOwnTween) {
    std::string story;
    Tween t;
    std::function<void()> order;
    // Plays to 0.15 of 0.2 seconds, with one action run from inside the call at 0.1. The action is
    // taken out of order before it runs, so a restart that comes by the call again doesn't repeat
    // it.
    auto start = [&](std::function<void()> once) {
        t.kill();
        story.clear();
        object->setLocalPosition({});
        order = std::move(once);
        t = sequence().append(moveX(1, 0.1f)).call([&] {
            story += "call ";
            if (auto now = std::exchange(order, nullptr)) now();
        });
        t.call([&] { story += "beside "; }).append(moveX(2, 0.1f)).call([&] { story += "last "; });
        t.onComplete([&] { story += "done"; });
        Frame::run(0.1); // exactly where the call stands
        Frame::run(0.05);
    };
    start({});
    EXPECT_EQ(story, "call beside ");
    EXPECT_EQ(x(), 1.5f);

    // A pause holds back even what stands at the same moment: beside waits for play.
    start([&] { t.pause(); });
    Frame::run(0.1);
    EXPECT_EQ(x(), 1);
    t.play();
    Frame::run(0.1);
    EXPECT_EQ(story, "call beside last done");

    // Restart goes back to 0 and the second frame adds 0.05, hence half of the first move; the
    // call is then passed a second time.
    start([&] { t.restart(); });
    EXPECT_EQ(x(), 0.5f);
    Frame::run(0.1);
    Frame::run(0.1);
    EXPECT_EQ(story, "call call beside last done");

    start([&] { t.kill(); });
    EXPECT_EQ(x(), 1);
    EXPECT_EQ(story, "call ");

    t = tween(moveX(5, 0.1f)).onLoop([&] { t.kill(); }).onComplete([] { FAIL(); });
    Frame::run(0.1);
    t = tween(moveX(7, 0.1f)).onStart([&] { t.pause(); });
    Frame::run(0.1);
    EXPECT_EQ(x(), 5);
    t.kill();
}

TEST_F(TweenTest, WhatTakesNoTimeHappensWhileTimeStandsStill) {
    std::string story;
    const float scale = std::exchange(gameClock.timeScale, 0.0f);
    tween(moveX(9, 0)).loops(2).onComplete([&] { story += "there "; });
    delayedCall(0, [&] { story += "called "; });
    tween(moveAxisTo(object, Axis::Y, 1, 0.1f)).onComplete([&] { story += "too early "; });
    Frame::run(0.1);
    Frame::run(0.1);
    gameClock.timeScale = scale;
    EXPECT_EQ(x(), 9);
    EXPECT_EQ(story, "there called ");
    // Time runs again, and the last tween finishes while the story it writes to still exists.
    Frame::run(0.1);
}

TEST_F(TweenTest, EachGoesByItsOwnClock) {
    struct {
        TweenUpdate update;
        float afterFrame, afterAdvance; // seconds
    } cases[] = {{TweenUpdate::Normal, 0.05f, 0.05f},
                 {TweenUpdate::Late, 0.05f, 0.05f},
                 {TweenUpdate::Fixed, 0.04f, 0.04f},
                 {TweenUpdate::Manual, 0, 0.3f}};
    while (Frame::betweenSteps() > 0.01f) Frame::run(0.005); // the next step is a whole one away
    std::vector<Tween> tweens;
    for (auto& each : cases) tweens.push_back(sequence().interval(1).update(each.update).endWith(object));
    // Fixed tweens go by whole steps, so of these 0.05 seconds they see 0.04; the short frames
    // above keep an earlier remainder from adding a step.
    Frame::run(0.05);
    for (size_t i = 0; i < tweens.size(); i++) EXPECT_NEAR(tweens[i].position(), cases[i].afterFrame, 1e-5f);
    Tween::advance(0.3f, 9);
    for (size_t i = 0; i < tweens.size(); i++) EXPECT_NEAR(tweens[i].position(), cases[i].afterAdvance, 1e-5f);
}

TEST_F(TweenTest, AnEndlessStepKeepsItsSequenceGoing) {
    Tween t = sequence().append(moveX(1, 0.1f)).append(moveX(2, 0.1f).loops(-1, LoopKind::BackAndForth));
    t.call([] { FAIL(); }).complete();
    // After the first 0.1 seconds, 99 whole swings fit into these ten seconds, so 0.05 more is the
    // middle of a swing, whichever way it goes.
    for (int i = 0; i < 100; i++) Frame::run(0.1);
    Frame::run(0.05);
    EXPECT_NEAR(x(), 1.5f, 0.001f);
    t.kill();
}

TEST_F(TweenTest, AHandleWithoutATweenIgnoresEverything) {
    Tween ended = tween(moveX(1, 1));
    ended.kill();
    for (Tween t : {Tween(), ended}) {
        t.append(valueFrom<float>(object, [] { return 0.0f; }, [](float) { FAIL(); }, 1, 1)).join(moveX(1, 0));
        t.interval(1).call([] { FAIL(); }).delay(1).loops(2).keep().speed(2).endWith(object);
        t.onComplete([] { FAIL(); }).complete();
        t.restart();
        EXPECT_FALSE(t.playing());
    }
    EXPECT_TRUE(Tween::of(object).empty());
}

TEST_F(TweenTest, ATargetThatGoesEndsItsTweenSilently) {
    tween(moveX(1, 1)).onComplete([] { FAIL(); });
    tween(shakePosition(object, vec3(1), 0.3f));
    sequence().append(moveX(1, 0.01f)).append(moveX(2, 0.01f)).call([] { FAIL(); });
    World::destroyNow(object);
    Frame::run(0.1);
    Frame::run(0.1);
    EXPECT_EQ(Tween::count(), 0u);
}

TEST_F(TweenTest, ATweenThatItsOwnCallbackHoldsIsFreedAllTheSame) {
    auto held = std::make_shared<int>();
    auto hold = [&](Tween t) { t.onComplete([t, held] {}); };
    hold(tween(moveX(1, 0.1f)));
    Tween lost = tween(moveX(1, 0.1f)).keep();
    hold(lost.onComplete({}));
    hold(tween(scaleTo(object, 2, 5)).keep());
    Frame::run(0.2);
    // The three are held itself, the finished but kept tween, and the one that still scales; the
    // first tween let its callback go when it ended.
    EXPECT_EQ(held.use_count(), 3);
    World::destroy(object);
    Frame::run(0.1);
    Frame::run(0.1);
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(TweenTest, WhatGoesWrongInOneLeavesTheOthersAlone) {
    Logged logged;
    Ref<SceneObject> other = SceneObject::create("Other"), lost;
    tween(numberTo(nullptr, 0, 1, 1, [lost](float) { lost->setActive(true); }));
    bool ended = false;
    // A step whose target is gone is passed over, and the sequence still reaches its call.
    sequence().append(moveX(1, 0.1f)).append(scaleTo(other, 2, 0.1f)).call([&] { ended = true; });
    World::destroyNow(other); // before its step begins
    Tween after = tween(moveAxisTo(object, Axis::Y, 1, 0.2f)).keep();
    for (int i = 0; i < 5; i++) Frame::run(0.05);
    EXPECT_TRUE(ended);
    EXPECT_EQ(object->localPosition(), vec3(1, 1, 0));
    // One report, not one for each frame: the failing tween is ended at its first error.
    EXPECT_EQ(logged.errors(), "a tween failed and ends: used a reference to a SceneObject that is gone or was never "
                               "set\n");
    EXPECT_TRUE(after.active()); // kept for as long as somebody can play it
    after = {};
}
} // namespace
