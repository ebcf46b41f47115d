/*
 * Builds small figures from text, runs them through frames of a hundredth of a second and checks
 * what their Animator makes of its machine. Nearly all tests provide the machine as content and
 * instantiate a template that names it; then they set parameters, let frames pass, and read the
 * states and what the clips did to the figure. A component of the tests' own is both a thing that
 * clips move and the listener that their events call. Assets, templates and the scene outlive a
 * test, so they are cleared after each one.
 */
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "tests/Logged.h"

namespace {
class Signal : public Component {
    COMPONENT(Signal, Component)
public:
    float _light = 0.25f;
    // Collects the texts in the order of the calls, each with a space after it, so one comparison
    // checks order and number alike.
    std::string heard;
    void hear(std::string text) {
        heard += text + " ";
        // The figure goes away at once, while the Animator that made this call is still in the
        // middle of it.
        if (text == "end") World::destroyNow(&object());
    }
};
// Makes the names known that content uses: _light answers to Signal.light in the keys of clips,
// hear to Signal.hear(...) in events.
DESCRIBE(Signal) {
    FIELDS(_light)
    OPERATIONS(hear)
}

struct AnimatorTest : testing::Test {
    // Every machine gets the same address, so what was loaded from there before must be forgotten,
    // or a second call within a test could get the first machine again. more holds further lines
    // of the template: components, children such as /Hat, and events.
    Ref<Animator> make(std::string_view machine, std::string_view more = "") {
        Content::provide("animations/test", machine);
        Asset::forgetAll();
        auto original = Template::fromText("actor", "Animator.machine: animations/test\n" + std::string(more));
        return World::instantiate(original)->get<Animator>();
    }
    static void run(float seconds) {
        // Rounds, since a product such as 0.29f * 100 may fall just below the whole number and
        // would lose a frame if it were cut off.
        for (int frames = int(std::round(seconds * 100)); frames > 0; frames--) Frame::run(0.01);
    }
    void TearDown() override {
        // The objects go first, while the templates and assets they were made from are still
        // there.
        Lifecycle::endAll(Lifecycle::sceneRoots());
        Template::forgetAll();
        Asset::forgetAll();
    }
};

// In the first layer a row without from isn't tied to a state, and the one without when waits for
// the end of the clip. after counts plays of the clip, so Run, which plays a clip of 1 second at
// double speed, lasts 2 * 0.5 = 1 second at least. Times of keys are shares of the clip: 0.5 in
// Jump would be 0.25 seconds. The second layer follows IsUp alone.
constexpr std::string_view jumper = R"(AnimationMachine: {
    parameters: { Speed: 0, IsUp: false, Jump: trigger }
    layers: [
        {
            states: { Stand: { clip: Stand }, Run: { clip: Stand, speed: 2 }, Jump: { clip: Jump }, Up: {} }
            transitions: [
                | from  | to    | when                 | after | seconds |
                |       | Jump  | Jump                 |       | 0.1     |
                | Jump  | Stand |                      |       | 0       |
                | Stand | Run   | "Speed>1 and !IsUp"  |       | 0       |
                | Run   | Stand | Speed<1              | 2     | 0       |
            ]
        }
        {
            states: { Low: {}, High: {} }
            transitions: [
                | from | to   | when  | seconds |
                | Low  | High | IsUp  | 0       |
                | High | Low  | !IsUp | 0       |
            ]
        }
    ]
    clips: {
        Stand: { seconds: 1, loops: true, keys: { Signal.light: [[0, 0], [0.5, 1], [1, 0]] } }
        Jump: { seconds: 0.5, keys: { Signal.light: [[0, 2], [1, 4]], /Hat.scale: [[0, 1, 1, 1], [1, 1, 3, 1]] } }
    }
})";

TEST_F(AnimatorTest, StatesFollowEachOtherAsTheMachineSays) {
    Ref<Animator> animator = make(jumper, "Signal: {}\n/Hat: {}");
    auto light = [&] { return animator->get<Signal>()->_light; };
    // Half of the looping clip is over then, and its middle key sets the light to 1.
    run(0.5);
    EXPECT_TRUE(animator->isState("Stand"));
    EXPECT_NEAR(animator->stateTime(), 0.5f, 0.001f);
    EXPECT_NEAR(light(), 1, 0.001f);

    animator->setFloat("Speed", 2);
    run(0.01);
    EXPECT_EQ(animator->stateHash(), AnimationName("Run").hash);
    EXPECT_NEAR(animator->stateLength(), 0.5f, 0.001f); // twice as fast
    // Speed<1 holds from now on, but the row also asks for two plays. After 0.9 seconds about 1.8
    // of them are over, after 1.02 seconds both are.
    animator->setFloat(AnimationName("Speed").hash, 0);
    run(0.9);
    EXPECT_TRUE(animator->isState("Run")); // goes on until its clip has played twice
    run(0.12);
    EXPECT_TRUE(animator->isState("Stand"));

    // The state counts as Jump from the start of the 0.1 seconds of fading. The frames up to the
    // next check of the light add up to 0.05 + 0.06 + 0.39 = 0.5 seconds, the whole clip, so its
    // last keys hold: a light of 4 and a hat 3 high.
    animator->setBool("Jump", true); // a trigger, armed like a switch
    run(0.05);
    EXPECT_TRUE(animator->isState("Jump"));
    EXPECT_TRUE(animator->inTransition());
    run(0.06);
    EXPECT_FALSE(animator->inTransition());
    EXPECT_FALSE(animator->getBool("Jump")); // used
    run(0.39);
    EXPECT_NEAR(light(), 4, 0.001f);
    EXPECT_NEAR(animator->object().find("Hat")->matrix()[1][1], 3, 0.001f);
    run(0.02);
    EXPECT_TRUE(animator->isState("Stand"));

    // A new object with the old name must be moved without a call of rebind. At half speed, 0.5
    // seconds play 0.25 of the clip's 0.5 seconds, and since stateTime is a share of the clip and
    // not a number of seconds, it tells 0.5. The hat is then about halfway from 1 to 3.
    World::destroy(animator->object().find("Hat"));
    Ref<SceneObject> newHat = SceneObject::create("Hat", &animator->object());
    animator->setSpeed(0.5f);
    animator->play("Jump");
    run(0.5);
    EXPECT_NEAR(animator->stateTime(), 0.5f, 0.001f);
    EXPECT_EQ(animator->clipLength("Jump"), 0.5f);
    EXPECT_GT(newHat->localScale().y, 1.5f);
}

TEST_F(AnimatorTest, ClipsCallComponentsAndFadeIntoEachOther) {
    Ref<Animator> animator = make(jumper, R"(Signal: {}
        /Hat: {}
        Animator.events: [
            | clip  | at  | call             |
            | Stand | 0   | Signal.hear(tick)  |
            | Stand | 0.5 | Signal.hear(tock)  |
            | Jump  | 0.9 | Signal.hear(whoop) |
        ])");
    Ref<Signal> lamp = animator->get<Signal>();
    // The times 0, 0.5, 1 and 1.5 have been passed, and the next tick is due at 2. The exchange
    // also empties the record for the second half.
    run(1.85f);
    EXPECT_EQ(std::exchange(lamp->heard, {}), "tick tock tick tock ");
    animator->fadeTo("Jump");
    run(0.1);
    EXPECT_TRUE(animator->inTransition());
    // The same fade isn't begun again: after 0.1 + 0.11 seconds Jump has played 0.21 / 0.5 = 0.42
    // of its clip.
    animator->fadeTo("Jump"); // goes on
    run(0.11);
    EXPECT_FALSE(animator->inTransition());
    EXPECT_NEAR(animator->stateTime(), 0.42f, 0.001f);
    run(0.28);
    animator->fadeTo("Jump");
    // Stand still calls while it fades out: its tick at 2 seconds comes 0.15 seconds into the
    // fade. The whoop is due after 0.9 * 0.5 = 0.45 seconds, and 0.49 have passed.
    EXPECT_EQ(lamp->heard, "tick whoop ");
}

TEST_F(AnimatorTest, ClipsRunAsSmoothlyAfterAWeek) {
    Ref<Animator> animator = make(jumper, "Signal: {}");
    // 604800 seconds are seven days; the quarter puts the clip on its way up from 0 to 1. Floats
    // of this size are 0.0625 apart, so a time kept as a float in seconds would swallow frames of
    // 0.01.
    constexpr float weekAndQuarter = 604'800.25f;
    // At this speed a single frame of 0.01 seconds covers the whole span.
    animator->setSpeed(weekAndQuarter / 0.01f);
    run(0.01);
    animator->setSpeed(1);
    const float before = animator->get<Signal>()->_light;
    run(0.01);
    // A straight line between the keys would rise by 0.02 in a frame. A curve that is flat at both
    // keys is 1.5 times as steep in the middle, hence 0.03.
    EXPECT_NEAR(animator->get<Signal>()->_light - before, 0.03f, 0.002f);
}

TEST_F(AnimatorTest, AClipAloneIsWhereItsParameterSays) {
    Ref<Animator> animator = make(R"(AnimationMachine: {
        parameters: { Rungs: 0 }
        layers: [{ states: { Climb: { clip: Hands, by: Rungs } } }]
        clips: { Hands: { seconds: 3, loops: true, keys: { Signal.light: [[0, 0], [0.5, 1], [1, 0]] } } }
    })",
                                  "Signal: {}\nAnimator.events: [{ clip: Hands, at: 0.5, call: Signal.hear(grip) }]");
    const Ref<Signal> lamp = animator->get<Signal>();
    // Rungs sets the place in the clip as a share, whatever its 3 seconds say: 0.5 is the middle,
    // and since the clip loops, 2.5 is the middle again and 2 the beginning.
    for (auto [rungs, light] : {std::pair(0.f, 0.f), {0.5f, 1}, {2.5f, 1}, {2, 0}}) {
        animator->setFloat("Rungs", rungs);
        run(0.05);
        EXPECT_NEAR(lamp->_light, light, 0.001f) << rungs;
    }
    // Five frames pass at each value, and 2.5 lies two rounds after 0.5, yet the event is heard a
    // single time in all.
    EXPECT_EQ(lamp->heard, "grip ");
}

TEST_F(AnimatorTest, AnEventOfAClipMayEndItsFigure) {
    Ref<Animator> first =
        make(jumper, "Signal: {}\n/Hat: {}\nAnimator.events: [{ clip: Stand, call: Signal.hear(end) }]");
    // Two figures, so that one vanishes while the other is still to be served. The event has no at
    // and comes within the first two frames.
    Ref<Animator> second = World::copy(&first->object())->get<Animator>();
    run(0.02);
    EXPECT_FALSE(first || second);
}

TEST_F(AnimatorTest, AnotherMachineKeepsTheWeightsOfLayers) {
    // Each clip has one key and so holds its value throughout. Layer 1 lies over layer 0 by its
    // weight: 0 * 0.75 + 8 * 0.25 = 2.
    std::string both = R"(AnimationMachine: {
        layers: [{ states: { A: { clip: dark } } }, { states: { A: { clip: bright } } }]
        clips: { dark: { keys: { Signal.light: [[0, 0]] } }, bright: { keys: { Signal.light: [[0, 8]] } } }
    })";
    Ref<Animator> animator = make(both, "Signal: {}");
    animator->setLayerWeight(1, 0.25f);
    run(0.01);
    EXPECT_NEAR(animator->get<Signal>()->_light, 2, 0.001f);
    // The same text at another address is a machine of its own. If it came with a full weight for
    // layer 1, the light would be 8 and not 2.
    Content::provide("animations/other", both);
    auto other = Asset::load<AnimationMachine>("animations/other");
    animator->setMachine(other);
    run(0.01);
    EXPECT_EQ(animator->machine(), other);
    EXPECT_NEAR(animator->get<Signal>()->_light, 2, 0.001f);
}

TEST_F(AnimatorTest, ATriggerReachesEveryLayerOnce) {
    std::string layer = "{ states: { A: {}, B: {} }, transitions: [{ from: A, to: B, when: Go }] }";
    Ref<Animator> animator =
        make("AnimationMachine: { parameters: { Go: trigger }, layers: [" + layer + ", " + layer + "] }", "");
    // Both layers wait for Go, so it may be used up only after the last of them has looked at it.
    animator->setTrigger("Go");
    run(0.01);
    EXPECT_TRUE(animator->isState("B", 0) && animator->isState("B", 1));
    // Layer 0 is back where Go would lead it on to B; it stays in A because the trigger has been
    // used.
    animator->play("A");
    run(0.01);
    EXPECT_TRUE(animator->isState("A"));
}

TEST_F(AnimatorTest, ASwitchThatIsOnForNoTimeStillCountsOnce) {
    Ref<Animator> animator = make(jumper, "Signal: {}\n/Hat: {}");
    // No frame runs between the two calls, yet the first must not be lost: the next frame still
    // goes to High, the one after it follows !IsUp back to Low, and later frames find nothing left
    // to do.
    animator->setBool("IsUp", true);
    animator->setBool("IsUp", false);
    EXPECT_FALSE(animator->getBool("IsUp"));
    run(0.01);
    EXPECT_TRUE(animator->isState("High", 1));
    run(0.01);
    EXPECT_TRUE(animator->isState("Low", 1));
    run(0.1);
    EXPECT_TRUE(animator->isState("Low", 1));
}

TEST_F(AnimatorTest, WhatIsMissingDoesNothing) {
    // The names are misspelt or of another kind, and the sum of the answers must stay 0. Speed is
    // a number, so setBool has to leave it alone, or getFloat would show it in the sum.
    auto useless = [](Ref<Animator> animator, int layer) {
        animator->setFloat("Speeed", 1);
        animator->setBool("Speed", true); // not a switch
        animator->setTrigger("Fly");
        animator->play("Fly", layer);
        animator->setLayerWeight(layer, 0);
        animator->rebind();
        run(0.02);
        return animator->stateLength(layer) + animator->stateTime(layer) + animator->clipLength("fly") +
               animator->getFloat("Speed") + float(animator->isState("", layer) || animator->inTransition(layer));
    };
    // In turn: no machine, a machine with nothing in it, a layer past the two of jumper, and one
    // below 0.
    EXPECT_EQ(useless(World::instantiate(Template::fromText("empty", "Animator: {}"))->get<Animator>(), 0), 0);
    EXPECT_EQ(useless(make("AnimationMachine: {}"), 0), 0);
    EXPECT_EQ(useless(make(jumper, "Signal: {}\n/Hat: {}"), 7), 0);
    EXPECT_EQ(useless(make(jumper, "Signal: {}\n/Hat: {}"), -1), 0);
}

TEST_F(AnimatorTest, MistakesInAMachineAreNamed) {
    Logged logged;
    run(0.01);
    make(R"(AnimationMachine: {
        parameters: { Speed: 0, Odd: sometimes }
        layers: [{
            states: { Stand: { clip: wink }, Walk: { by: Sped, blend: { idle: 0 } } }
            transitions: [
                | from  | to   | when      |
                | Stand | Wlak | Speed>0.1 |
                | Walk  | Stand | "Speed 0" |
            ]
        }]
        clips: { wink: { keys: { /Eye.scale: [[0, 1], [1, 0]], Signal.lihgt: [[0, 1]], Signal.light: [[1, 1], [0, 0]] } } }
    })",
         "Signal: {}");
    run(0.01);
    // The messages come in three groups: mistakes in the text itself, with line and column; then
    // names that don't fit together within the machine; then names that the figure lacks, under
    // the path of the figure. One mistake doesn't keep the later ones from being told.
    EXPECT_EQ(logged.errors(),
              "animations/test:2:33: a parameter begins as a number, as true or false, or is a trigger\n"
              "animations/test:8:35: conditions look like IsFalling, !IsDigging, Speed>0.1, with 'and' between them\n"
              "animations/test:11:111: the times of keys grow from 0 to 1\n"
              "animations/test: there is no parameter 'Sped'; did you mean 'Speed'?\n"
              "animations/test: there is no state 'Wlak'; did you mean 'Walk'?\n"
              "/actor: a clip can't move '/Eye.scale': there is no 'Eye'\n"
              "/actor: a clip can't move 'Signal.lihgt': Signal has no field 'lihgt'\n");
}

TEST_F(AnimatorTest, AnotherFigureGoesOnAndArmsDigWhileLegsRun) {
    auto actor =
        Template::fromText("digger", "Animator.machine: animations/digger\n/Skin.ModelRenderer.model: people/boy");
    Ref<Animator> animator = World::instantiate(actor)->get<Animator>();
    struct Reach {
        // Both start outside the range of a unit axis, -1 to 1, so the first frame replaces them.
        vec3 least{9}, most{-9}; // of a joint's upward axis, during a second
    };
    // Runs a second of frames itself, so each call measures the second after the one before. The
    // pose is fetched anew after every frame.
    auto reach = [&](std::string_view joint) {
        Reach reach;
        for (int i = 0; i < 100; i++) {
            run(0.01);
            ModelPose& pose = *animator->object().getBelow<ModelRenderer>()->pose();
            vec3 axis(pose.frame(pose.joint(joint))[1]);
            reach.least = glm::min(reach.least, axis), reach.most = glm::max(reach.most, axis);
        }
        return reach;
    };
    animator->setFloat("Speed", 1);
    Reach legs = reach("legL");
    EXPECT_GT(legs.most.z - legs.least.z, 1);
    EXPECT_GT(reach("armR").least.y, -0.5f);

    // The figure runs for two frames without this model before the next one comes.
    World::destroy(animator->object().find("Skin"));
    run(0.02);
    World::instantiate(Template::fromText("skin", "ModelRenderer.model: people/miner"), &animator->object());
    animator->rebind();
    // Rebinding twice in a row is allowed, and the parameters survive it.
    animator->rebind();
    EXPECT_EQ(animator->getFloat("Speed"), 1);
    animator->setBool("IsDigging", true);
    run(0.2);
    EXPECT_TRUE(animator->isState("Ground"));
    EXPECT_TRUE(animator->isState("Dig", 2));
    // Digging belongs to layer 2 and must leave the legs alone: they reach as far forward as
    // before, while the arm swings further than it did in the run.
    EXPECT_NEAR(reach("legL").most.z, legs.most.z, 0.05f);
    EXPECT_LT(reach("armR").least.y, -0.7f); // over the shoulder
}
} // namespace
