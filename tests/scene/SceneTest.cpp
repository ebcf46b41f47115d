/*
 * Checks how scenes, templates, hooks, tasks and events of the engine behave, mostly by the order
 * in which things happen. Small components append a word to one shared string from their hooks,
 * and a test compares that string after each deed and empties it. Time moves only when a test runs
 * a frame with a length it chooses, so waits and timed calls can be counted exactly. Scenes and
 * templates are given as text under an address, and what the engine complains about is caught in a
 * log and compared word for word.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/Application.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/SceneEvent.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "tests/Logged.h"

namespace {
std::string story; // what the hooks below did, in order

// Each hook writes its name and the word, so "enableB" says what ran and on whom.
class Teller : public Component {
    COMPONENT(Teller, Component)
public:
    std::string _word;
    Ref<Teller> _friend;
    SceneEvent _onCall;
    void call() { story += "call" + _word + " "; }
    void say(int number) { story += std::to_string(number) + " "; }

protected:
    void onCreate() override { story += "create" + _word + " "; }
    void onEnable() override { story += "enable" + _word + " "; }
    void onFirstFrame() override { story += "first" + _word + " "; }
    void onFrame() override { story += "frame" + _word + " "; }
    void onDisable() override { story += "disable" + _word + " "; }
    // Adds the friend's word if the reference still holds, which shows whether others can be
    // reached during a goodbye.
    void onDestroy() override { story += "destroy" + _word + (_friend ? "+" + _friend->_word : "") + " "; }
};
DESCRIBE(Teller) {
    FIELDS(_word, _friend, _onCall)
    OPERATIONS(call, say)
}

class Thrower : public Component {
    COMPONENT(Thrower, Component)
    void onFrame() override { throw std::runtime_error("ouch"); }
};
DESCRIBE(Thrower) { d.order(-5); }

class Ender : public Component {
    COMPONENT(Ender, Component)
public:
    // Destroyed in the first frame of this component, before the victim had its own.
    Ref<SceneObject> victim;

protected:
    void onFirstFrame() override { World::destroy(victim); }
};
DESCRIBE(Ender) {}

// Two classes of one name, each in a game of its own.
namespace DigGame {
class Lantern : public Component {
    COMPONENT(Lantern, Component)
public:
    int power = 0;
    std::map<std::string, int> prices;
};
DESCRIBE(Lantern) { FIELDS(power, prices) }
} // namespace DigGame
namespace BombGame {
class Lantern : public Component {
    COMPONENT(Lantern, Component)
public:
    Ref<Teller> keeper, owner;
    // Starts with an empty reference; together with the plain one and the set it covers three ways
    // of holding a reference.
    CValue<Ref<Teller>> guest{{}};
    std::set<Ref<Teller>> friends;
};
DESCRIBE(Lantern) {
    NEEDED(keeper)
    FIELDS(owner, guest, friends)
}
} // namespace BombGame

// Returns the story and empties it in one go, so the next comparison sees nothing but what came
// after.
std::string took() { return std::exchange(story, {}); }

struct SceneTest : testing::Test {
    // Drops what earlier tests' components may have written.
    void SetUp() override { story.clear(); }
};

TEST_F(SceneTest, HooksRunInTwoPhasesAndTheFirstFrameComesLater) {
    // The friend "/" is the root of the template, so B refers to A in the same copy.
    auto pair = Template::fromText("pair", "Teller.word: A\n/Inner: { Teller: { word: B, friend: / } }");
    Ref<SceneObject> copy = World::instantiate(pair);
    // Both are created before either is enabled, so onEnable can count on its neighbours being
    // ready.
    EXPECT_EQ(took(), "createA createB enableA enableB ");
    // With two running, the one enabled last is expected, here B.
    EXPECT_EQ(World::running<Teller>()->_word, "B");
    Frame::run(0.01);
    EXPECT_EQ(took(), "firstA firstB frameA frameB ");
    copy->setActive(false);
    EXPECT_EQ(took(), "disableA disableB ");
    EXPECT_FALSE(World::running<Teller>());
    copy->setActive(true);
    Frame::run(0.01);
    // Switching back on repeats neither create nor first; these come once in a life.
    EXPECT_EQ(took(), "enableA enableB frameA frameB ");
    copy->find("Inner")->setActive(false);
    EXPECT_EQ(World::running<Teller>()->_word, "A"); // the one that still does
    copy->find("Inner")->setActive(true);
    EXPECT_EQ(took(), "disableB enableB ");

    Ref<Teller> inner = copy->getBelow<Teller>();
    World::destroy(copy);
    // References turn false right at destroy, though the hooks run later, in the frame.
    EXPECT_FALSE(inner || World::running<Teller>());
    EXPECT_EQ(inner->_word, "A"); // memory lasts until the frame ends
    Frame::run(0.01);
    // At B's goodbye its friend A can still be reached, although A has said its own before.
    EXPECT_EQ(took(), "disableA disableB destroyA destroyB+A ");
    // Once the memory is gone, using the reference throws instead of reading freed memory.
    EXPECT_THROW(inner->call(), DeadReference);
}

TEST_F(SceneTest, AnExceptionInOneHookLeavesTheOthersAlone) {
    Logged logged;
    Ref<SceneObject> object = SceneObject::create("Yard");
    object->add<Thrower>();
    object->add<Teller>();
    Frame::run(0.01);
    // Teller gets its whole first frame although the hook of the Thrower beside it failed.
    EXPECT_EQ(took(), "create enable first frame ");
    EXPECT_EQ(logged.errors(), "[/Yard.Thrower] onFrame failed: ouch\n");
}

// Notes what the scene is called while the hooks of its change run.
class Resident : public Component {
    COMPONENT(Resident, Component)
public:
    std::string _word;

protected:
    // The scene's name is noted at the moment of the hook, which tells on which side of the change
    // it ran.
    void onCreate() override { story += "create" + _word + "@" + Scenes::active().name + " "; }
    void onFirstFrame() override { story += "first" + _word + " "; }
    void onDisable() override { story += "disable" + _word + " "; }
    void onDestroy() override { story += "destroy" + _word + "@" + Scenes::active().name + " "; }
};
DESCRIBE(Resident) { FIELDS(_word) }

TEST_F(SceneTest, ASceneEndsBeforeTheNextBegins) {
    Logged logged;
    Content::provide("scenes/dawn", "/A.Resident.word: A\n/B.Resident.word: B");
    Content::provide("scenes/dusk", "/C.Resident.word: C");
    auto changed = Scenes::activeChanged.add([](const SceneInfo& before, const SceneInfo& now) {
        story += before.name + ">" + now.name + " ";
        // A listener that throws must keep neither the loaded event nor the first frames from
        // coming.
        throw std::runtime_error("ouch");
    });
    auto loaded = Scenes::loaded.add([](const SceneInfo& now) {
        story += "loaded ";
        // Asked for in the middle of a change, dusk must wait for the next frame.
        if (now.name == "dawn") Scenes::load("dusk"); // has its turn after this change
    });
    std::string previous = Scenes::active().name;
    // No content exists for the second one, so it ends as failed without holding up dawn.
    SceneLoad dawn = Scenes::load("dawn"), none = Scenes::load("three");
    EXPECT_FALSE(dawn.done());
    Frame::run(0.01);
    EXPECT_TRUE(dawn.succeeded());
    EXPECT_TRUE(none.done() && !none.succeeded());
    // The new scene's name already holds while its objects are created, but the change is
    // announced after that.
    EXPECT_EQ(took(), "createA@dawn createB@dawn " + previous + ">dawn loaded firstA firstB ");
    Frame::run(0.01);
    // A and B are gone, still under the name of dawn, before C is created.
    EXPECT_EQ(took(), "disableA disableB destroyA@dawn destroyB@dawn createC@dusk dawn>dusk loaded firstC ");
    EXPECT_NE(logged.errors().find("there is no scene 'three'"), std::string::npos);
    // Both events outlive the test, so its listeners have to be taken off.
    Scenes::activeChanged.remove(changed);
    Scenes::loaded.remove(loaded);
}

TEST_F(SceneTest, APreparedSceneWaitsToBeAskedIn) {
    Content::provide("scenes/noon", "/A.Resident.word: A");
    // The handle is thrown away at once, so this load can never be activated; it must not block
    // those behind it.
    Scenes::prepare("noon"); // nobody can ask for it any more
    SceneLoad noon = Scenes::prepare("noon"), beside = Scenes::load("noon", SceneMode::Additive);
    const std::string before = Scenes::active().name;
    Frame::run(0.01);
    EXPECT_TRUE(beside.succeeded() && !noon.done());
    // An additive scene leaves the active name as it was, and comes in while the prepared one
    // still waits.
    EXPECT_EQ(took(), "createA@" + before + " firstA ");
    noon.activate();
    Frame::run(0.01);
    EXPECT_TRUE(noon.succeeded());
    // Entering noon ends what was there, including the A that was added beside.
    EXPECT_EQ(took(), "disableA destroyA@" + before + " createA@noon firstA ");
}

class Sleeper : public Component {
    COMPONENT(Sleeper, Component)
public:
    // Takes the word by value, so the coroutine owns it across the wait and no dangling reference
    // can arise.
    Task<> wait(std::string word) {
        co_await seconds(1);
        story += word + " ";
    }
    void tick() {
        // Throws the first time alone, to show that a timed call goes on after a failure.
        if (++ticks == 1) throw std::runtime_error("ouch");
    }
    int ticks = 0;
    std::vector<double> steps;

protected:
    // Notes the game time of each step, so that the gaps between them can be measured.
    void onStep(float) override { steps.push_back(gameClock.time); }
};
DESCRIBE(Sleeper) {}

TEST_F(SceneTest, AnInactiveObjectLosesItsRoutinesOnly) {
    Logged logged;
    Ref<Sleeper> sleeper = SceneObject::create("Bed")->add<Sleeper>();
    // Three ways to do something later: a routine, a task and a timed call. Just the first depends
    // on the object being active.
    routine(sleeper->wait("routine"));
    sleeper->wait("task").forget();
    sleeper->callEvery(0.25f, &Sleeper::tick);
    sleeper->object().setActive(false);
    // 610 frames of 1/60 s make about 10.17 s. At one call each 0.25 s that is 40 calls, with the
    // 41st not yet due.
    for (int i = 0; i < 610; i++) Frame::run(1 / 60.0);
    EXPECT_EQ(took(), "task ");
    EXPECT_EQ(sleeper->ticks, 40); // ten seconds, and none is lost between the frames
    EXPECT_EQ(logged.errors(), "[/Bed.Sleeper] a timed call failed: ouch\n");
    // Destroys the component alone, not its object; its timed call must end with it, leaving no
    // task.
    World::destroy(Ref<Component>(sleeper));
    Frame::run(1);
    EXPECT_EQ(Tasks::count(), 0u);
}

TEST_F(SceneTest, CallsThatComeQuickerThanFramesDontPileUp) {
    Ref<Sleeper> sleeper = SceneObject::create("Bed")->add<Sleeper>();
    // Skips the throw, which comes when the count reaches 1.
    sleeper->ticks = 1;
    sleeper->callEvery(0.02f, &Sleeper::tick);
    // Each frame of 0.1 s is as long as five intervals of 0.02 s, so calls fall due faster than
    // frames come.
    for (int i = 0; i < 50; i++) Frame::run(0.1);
    int before = sleeper->ticks;
    for (int i = 0; i < 100; i++) Frame::run(0.005);
    // 100 frames of 0.005 s are 0.5 s, which makes 25 calls. Calls saved up from the slow frames
    // would push this far higher.
    EXPECT_NEAR(sleeper->ticks - before, 25, 2);
}

TEST_F(SceneTest, NothingHappensWhileThePlayerIsElsewhere) {
    Ref<Sleeper> sleeper = SceneObject::create("Bed")->add<Sleeper>();
    // Paused, even running frames must not bring a step.
    Application::setPaused(true);
    for (int i = 0; i < 10; i++) Frame::run(0.1);
    EXPECT_TRUE(sleeper->steps.empty());
    // The pause belongs to the whole application, so it is lifted before the test ends.
    Application::setPaused(false);
    Frame::run(0.1);
    EXPECT_FALSE(sleeper->steps.empty());
}

TEST_F(SceneTest, ARoutineMaySwitchItsObjectOffBeforeItsFirstWait) {
    struct Steps {
        static Task<> run(Sleeper& self) {
            // Runs inside the call to routine, before that has returned a handle; the routine must
            // still be ended like any other.
            self.object().setActive(false);
            co_await nextFrame();
            story += "never ";
        }
    };
    Ref<Sleeper> sleeper = SceneObject::create("Bed")->add<Sleeper>();
    // Already over when the handle arrives, so the line after the wait is never reached.
    EXPECT_FALSE(routine(Steps::run(*sleeper)).running());
    Frame::run(0.01);
    EXPECT_EQ(took(), "");
}

// Its task is called by whoever says goodbye after it.
class Parent : public Component {
    COMPONENT(Parent, Component)
public:
    // Runs up to its first wait at once, hence "heard"; what follows the wait must not come, as
    // the component is gone by then.
    Task<> hear() {
        story += "heard ";
        co_await nextFrame();
        story += "never ";
    }
};
DESCRIBE(Parent) {}
class Child : public Component {
    COMPONENT(Child, Component)
    void onDestroy() override {
        // Calls a task of the parent, whose own goodbye has already been said.
        object().getAbove<Parent>()->hear().forget();
        object().keepAcrossScenes(); // too late
    }
};
DESCRIBE(Child) {}

TEST_F(SceneTest, TasksEndWithTheirComponentEvenWhenBegunInGoodbyes) {
    auto family = Template::fromText("goodbyes", "Parent: {}\n/Child.Child: {}");
    Ref<SceneObject> copy = World::instantiate(family);
    World::destroy(copy);
    copy->keepAcrossScenes();
    // Counted after the late call to keep the copy. Had that call worked, the number would fall
    // when the copy ends, and the last check would fail.
    size_t kept = Lifecycle::keptRoots().size();
    Frame::run(0.01);
    // A second frame gives the task a chance to go on after its wait, if it wrongly still lived.
    Frame::run(0.01);
    EXPECT_EQ(took(), "heard ");
    EXPECT_EQ(Tasks::count(), 0u);
    EXPECT_EQ(Lifecycle::keptRoots().size(), kept);
}

// Hooks run whatever else has their name and whatever they promise.
class Odd : public Component {
    COMPONENT(Odd, Component)
public:
    // An overload with the hook's name that is no hook; the engine must pick the right one.
    void onFrame(int) {}

protected:
    void onFrame() override { story += "frame "; }
    // noexcept is part of a function's type, so a lookup by exact type could miss this hook.
    void onAfterFrame() noexcept override { story += "after "; }
};
DESCRIBE(Odd) {}
// Has no description of its own and would pass for its base.
class Undescribed : public Odd {};
static_assert(Described<Odd> && !Described<Undescribed>); // add<Undescribed>() would make an Odd

TEST_F(SceneTest, HooksAreFoundWhateverStandsBesideThem) {
    SceneObject::create("Odd")->add<Odd>();
    Frame::run(0.01);
    EXPECT_EQ(took(), "frame after ");
}

class Rabbit : public Component {
    // Each rabbit makes another while it is being created, so without a limit this would never
    // return.
    COMPONENT(Rabbit, Component)
    void onCreate() override { SceneObject::create("Young")->add<Rabbit>(); }
};
DESCRIBE(Rabbit) {}

TEST_F(SceneTest, AHookThatMakesItsOwnKindComesToAnEnd) {
    Logged logged;
    SceneObject::create("Old")->add<Rabbit>();
    // One line is logged, for the rabbit at which the chain is cut.
    EXPECT_EQ(logged.errors(), "[/Young.Rabbit] is left out: hooks go on making new things\n");
}

class Faulty : public Asset {
    ASSET(Faulty, Asset)
    void OnInitialize() override { throw std::runtime_error("ouch"); }
};
DESCRIBE(Faulty) {}

class Shelf : public Component {
    COMPONENT(Shelf, Component)
public:
    Ref<Faulty> _asset;
    // Stands for a component that can't even be built, so the scene fails on the way and not in a
    // hook.
    Shelf() {
        if (broken) throw std::runtime_error("broken");
    }
    static inline bool broken = false;
};
DESCRIBE(Shelf) { FIELDS(_asset) }

TEST_F(SceneTest, WhatFailsOnTheWayToASceneBlocksNoOther) {
    Logged logged;
    Content::provide("config/faulty", "Faulty: {}");
    Content::provide("scenes/faulty", "/A.Shelf.asset: config/faulty");
    SceneLoad load = Scenes::load("faulty");
    Frame::run(0.01);
    // An asset whose OnInitialize throws is logged, but the scene still comes.
    EXPECT_TRUE(load.succeeded());
    Shelf::broken = true;
    SceneLoad broken = Scenes::load("faulty");
    Frame::run(0.01);
    // Set back before anything is checked, since the flag is static and would break later loads.
    Shelf::broken = false;
    EXPECT_TRUE(broken.done() && !broken.succeeded());
    load = Scenes::load("faulty");
    Frame::run(0.01);
    EXPECT_TRUE(load.succeeded() && World::find<Shelf>()->_asset);
    // The asset's failure is logged once although three loads ask for it, so it isn't initialized
    // anew each time.
    EXPECT_EQ(logged.errors(), "[config/faulty] OnInitialize failed: ouch\nthe change to 'faulty' failed: broken\n");
}

// Makes something beside itself while it says goodbye, and posts what others hear.
class Leaver : public Component {
    COMPONENT(Leaver, Component)
public:
    static inline Event<> left;

protected:
    void onCreate() override {
        // The listener is tied to this component, so it should fall silent when the component has
        // said goodbye.
        left.add(this, [this] { story += "heard by " + object().name() + " "; });
    }
    void onDestroy() override {
        left();
        // Hangs a new child below an object that is ending; it must end along with it and not stay
        // behind.
        SceneObject::create("below", &object());
    }
};
DESCRIBE(Leaver) {}

TEST_F(SceneTest, WhoHasSaidGoodbyeHearsNothing) {
    auto pair = World::instantiate(Template::fromText("leavers", "/A.Leaver: {}\n/B.Leaver: {}"));
    World::destroy(pair);
    // Destroyed but not yet flushed, neither hears the post.
    Leaver::left(); // both wait for their end
    EXPECT_EQ(took(), "");
    Lifecycle::flush();
    // B goes first, and its post reaches A and B. Then A posts, and hears it alone because B is
    // gone.
    EXPECT_EQ(took(), "heard by A heard by B heard by A "); // the last child goes first
    // Also counts the children made during the goodbyes.
    EXPECT_EQ(Lifecycle::liveObjects(), 0u);
}

TEST_F(SceneTest, ACopyBelowAParentThatIsGoneEndsAtOnce) {
    auto parent = SceneObject::create("parent");
    World::destroy(parent);
    Lifecycle::flush();
    // The result is empty and no hook has run, not even create, so nothing needs cleaning up.
    EXPECT_FALSE(World::instantiate(Template::fromText("late", "Teller.word: late"), parent));
    EXPECT_TRUE(Lifecycle::sceneRoots().empty());
    EXPECT_EQ(took(), "");
}

class Inviter : public Component {
    COMPONENT(Inviter, Component)
    void invite() {
        // Adds a listener while the event is being posted, which changes the list the post is
        // walking through.
        get<Teller>()->_onCall.add([] { story += "guest "; });
    }
};
DESCRIBE(Inviter) { OPERATIONS(invite) }

TEST_F(SceneTest, ListenersThatContentAddsHearTheNextPost) {
    auto party = Template::fromText("party", "Teller.onCall: Inviter.invite\nInviter: {}");
    Ref<Teller> teller = World::instantiate(party)->get<Teller>();
    // Throws away what creating the teller wrote.
    took();
    teller->_onCall();
    // The first post adds the guest but doesn't call it yet; the second one does.
    EXPECT_EQ(took(), "");
    teller->_onCall();
    EXPECT_EQ(took(), "guest ");
}

// Tells what it knows to whoever content names.
class Herald : public Component {
    COMPONENT(Herald, Component)
public:
    // Three shapes of event: one plain value, two values of which one is a reference, and a
    // reference to a component.
    SceneEventWith<int> _onCount;
    SceneEventWith<const std::string&, vec2> _onPlace;
    SceneEventWith<Ref<Teller>> _onGuest;
    void mark(const std::string& name, vec2 at) { story += format("{}@{},{} ", name, at.x, at.y); }
    void greet(Ref<Teller> guest) { story += "hello" + guest->_word + " "; }
};
DESCRIBE(Herald) {
    FIELDS(_onCount, _onPlace, _onGuest)
    OPERATIONS(mark, greet)
}

TEST_F(SceneTest, EventsPassTheirValuesToOperationsOfContent) {
    Logged logged;
    // An operation without brackets gets what the event tells; one with brackets gets its own
    // fixed value; one without parameters gets nothing.
    Ref<Herald> herald = World::instantiate(Template::fromText("square", R"(
        Teller.word: A
        Herald: {
            onCount: [Teller.say, Teller.say(7), Teller.call]
            onPlace: [Herald.mark, Teller.call]
            onGuest: [Herald.greet, Herald.greet(/Inn)]
        }
        /Inn.Teller.word: B)"))
                             ->get<Herald>();
    herald->_onCount.add([](int count) { story += format("code{} ", count); });
    took();
    herald->_onCount(3);
    // say gets the 3 of the event, say(7) keeps its 7, call ignores both. What code added comes
    // after what content named.
    EXPECT_EQ(took(), "3 7 callA code3 ");
    herald->_onPlace("well", {1, 2});
    EXPECT_EQ(took(), "well@1,2 callA ");
    herald->_onGuest(herald->get<Teller>());
    // The first greeting gets the teller that was posted, the second the one found at /Inn.
    EXPECT_EQ(took(), "helloA helloB ");
    EXPECT_EQ(logged.errors(), "");

    Template::fromText("wrong", "Herald: { onCount: Herald.mark, onPlace: Teller.say }\nTeller: {}");
    // Values that don't fit are found when the text is read, before any copy exists or event is
    // posted.
    EXPECT_EQ(logged.errors(), "wrong:1:11: /wrong.Herald: 'mark' doesn't take what this event tells\n"
                               "wrong:1:33: /wrong.Herald: 'say' doesn't take what this event tells\n");
}

TEST_F(SceneTest, StepsAreTheSameHoweverTheFramesFall) {
    Ref<Sleeper> sleeper = SceneObject::create("Bed")->add<Sleeper>();
    // Frames from 0.001 to 0.1 s, together 0.206 s, have room for ten steps of 0.02 s.
    for (double length : {0.1, 0.001, 0.03, 0.07, 0.005}) Frame::run(length);
    // Stops here if there are too few, since the loop below would then prove little or nothing.
    ASSERT_GE(sleeper->steps.size(), 10u);
    for (size_t i = 1; i < sleeper->steps.size(); i++)
        EXPECT_NEAR(sleeper->steps[i] - sleeper->steps[i - 1], 0.02, 1e-6);
}

TEST_F(SceneTest, WhatIsDestroyedBeforeItsFirstFrameGetsNone) {
    Ref<SceneObject> first = SceneObject::create("First"), second = SceneObject::create("Second");
    // First is made before Second, so its first frame comes earlier and can take the other's away.
    first->add<Ender>()->victim = second;
    second->add<Teller>();
    took();
    Frame::run(0.01);
    // Neither first nor frame is in the story, though Second was enabled.
    EXPECT_EQ(took(), "disable destroy ");
}

TEST_F(SceneTest, TemplatesBuildOnTemplates) {
    // The base has a reference and an object that the users below can redirect, change or leave
    // out.
    Content::provide("templates/base", "Teller: { word: base, friend: /Low }\n/Low.Teller.word: low\n/Old.tag: Old");
    auto both = Template::fromText("both", R"(
        position: [1, 2, 3]
        /Left: { extends: base, Teller.word: left }
        /Right: { extends: base, /Low.Teller: { word: deep, onCall: [Teller.call, /Left/Low.say(7)] }, /Old: null })");
    Ref<SceneObject> copy = World::instantiate(both);
    EXPECT_EQ(copy->localPosition(), vec3(1, 2, 3));
    // Paths of the base start where the base was laid, and lead into this copy.
    EXPECT_EQ(copy->find("Left")->get<Teller>()->_friend, copy->find("Left/Low")->get<Teller>());
    // The right copy changed the word of its own Low, and its friend leads there and not to the
    // left one.
    EXPECT_EQ(copy->find("Right")->get<Teller>()->_friend->_word, "deep");
    // Setting an object to null takes it out of what the base gave.
    EXPECT_FALSE(copy->find("Right/Old"));
    took();
    copy->find("Right/Low")->get<Teller>()->_onCall();
    // Listeners run in the order of the list, and the path into Left reaches an object outside the
    // base laid at Right.
    EXPECT_EQ(took(), "calldeep 7 ");
}

// Adds nothing to its base, so whatever it knows must have come from the settings of Teller.
class Shouter : public Teller {
    COMPONENT(Shouter, Teller)
};
DESCRIBE(Shouter) {}

TEST_F(SceneTest, AComponentTakesThePlaceOfTheOneItIsBuiltOn) {
    Content::provide("templates/quiet", "Teller: { word: hello }\nResident: {}");
    Ref<SceneObject> loud = World::instantiate(Template::fromText("loud", "extends: quiet\nShouter: {}"));
    // Shouter replaced Teller instead of joining it, so with Resident there are two.
    ASSERT_EQ(loud->components().size(), 2u);
    // It also stands where Teller stood, which keeps the order of the components.
    EXPECT_EQ(loud->components()[0], loud->get<Shouter>().get());
    EXPECT_EQ(loud->get<Shouter>()->_word, "hello");
    // Side by side in one file, both are meant.
    EXPECT_EQ(World::instantiate(Template::fromText("both", "Teller: {}\nShouter: {}"))->components().size(), 2u);
}

class Prompter : public Component {
    COMPONENT(Prompter, Component)
    int volume = 1;
};
// loudness is a second name for volume, while line hands its value on to the word of the Teller on
// the same object.
DESCRIBE(Prompter) {
    FIELDS(volume)
    d.also("loudness", "volume");
    d.also("line", "Teller.word");
}

TEST_F(SceneTest, SettingsMeetUnderAllTheirNamesAndWithWhoKeepsThem) {
    Content::provide("templates/stage", "Prompter: { loudness: 2, _line: Hush }\nTeller.word: Boo");
    auto both = Template::fromText("both", "extends: stage\nPrompter._volume: 3");
    Ref<SceneObject> object = World::instantiate(both);
    // The line given to Prompter wins over the word that Teller has in the same file.
    EXPECT_EQ(object->get<Teller>()->_word, "Hush");
    // The base says loudness 2 and the user says volume 3. Both names must meet in one setting, or
    // the old 2 could remain.
    EXPECT_EQ(writeFields(Prompter::classInfo(), object->get<Prompter>().get())["volume"].asWhole(), 3);
}

TEST_F(SceneTest, ContentMeansTheClassesOfItsOwnGameFirst) {
    // Content under "mine" looks for classes in DigGame first, so it can leave out the namespace.
    defineNamespaces("mine", {"DigGame"});
    Content::provide("templates/lamp", "DigGame.Lantern: { power: 3 }");
    // The quoted key keeps its dot, which would otherwise lead into a path.
    Content::provide("templates/mine/lamp", "extends: lamp\nLantern.prices: { \"com.lamp\": 7 }");
    Logged logged;
    Ref<SceneObject> copy = World::instantiate(Template::load("templates/mine/lamp"));
    // Lantern and DigGame.Lantern are understood as one class, so their settings merge into one
    // component.
    EXPECT_EQ(copy->components().size(), 1u);
    EXPECT_EQ(copy->get<DigGame::Lantern>()->power, 3);
    EXPECT_EQ(copy->get<DigGame::Lantern>()->prices["com.lamp"], 7);
    EXPECT_EQ(logged.errors(), "");
    // Outside that game the short name could mean either class, so it is refused and both are
    // named.
    Template::fromText("scenes/tower_lamp", "Lantern: {}");
    EXPECT_EQ(logged.errors(),
              "scenes/tower_lamp:1:1: /tower_lamp: unknown component 'Lantern'; there are BombGame.Lantern and "
              "DigGame.Lantern\n");
}

TEST_F(SceneTest, ReferencesLeadIntoTheCopy) {
    auto lamp = Template::fromText(
        "lamp", "Teller: {}\nBombGame.Lantern: { keeper: Teller, owner: Teller, guest: Teller, friends: [Teller] }");
    Ref<SceneObject> copy = World::instantiate(lamp);
    auto own = copy->get<Teller>();
    auto found = copy->get<BombGame::Lantern>();
    // The references must lead to the copy's teller, not to the one in the template, whether held
    // plainly, in a value or in a set.
    EXPECT_EQ(found->owner, own);
    EXPECT_EQ(found->guest.value(), own);
    EXPECT_EQ(found->friends, std::set{own});
}

TEST_F(SceneTest, TemplatesThatGrowWithoutEndAreRefused) {
    Logged logged;
    // Builds on itself twice, and each place is reported.
    Content::provide("templates/twins", "/A: { extends: twins }\n/B: { extends: twins }");
    Template::load("templates/twins");
    EXPECT_EQ(logged.errors(), "templates/twins:1:7: 'templates/twins' builds on itself\n"
                               "templates/twins:2:7: 'templates/twins' builds on itself\n");

    Content::provide("templates/double0", "tag: Leaf");
    // Each level holds the one before twice, so level 25 would have 2^25 leaves, over 33 million.
    // No level builds on itself, so size alone can stop it.
    for (int i = 1; i <= 25; i++) {
        std::string half = std::to_string(i - 1);
        Content::provide("templates/double" + std::to_string(i),
                         "/A: { extends: double" + half + " }\n/B: { extends: double" + half + " }");
    }
    Logged doubled;
    Template::load("templates/double25");
    // One message for the whole thing, not one for each branch; on failure just the start of the
    // log is printed.
    EXPECT_EQ(std::ranges::count(doubled.errors(), '\n'), 1) << doubled.errors().substr(0, 1000);
    EXPECT_NE(doubled.errors().find("templates/double25 is too large"), std::string::npos);

    Logged deep;
    std::string path;
    // A path 100,000 names deep must be refused by its depth, not by running out of stack.
    for (int i = 0; i < 100'000; i++) path += "/a";
    Template::fromText("deep", path + ".tag: Leaf");
    EXPECT_EQ(deep.errors(), "deep:1:1: over 32 objects below each other\n");
}

TEST_F(SceneTest, MistakesInContentAreNamedWithTheirPlace) {
    Logged logged;
    Template::fromText(
        "bad", "Teler: {}\nTeller: { wrod: x, friend: /Paneel }\n/Panel: { Teller.onCall: Teller.cal, pos: 3 }");
    // The messages don't follow the file: unknown components and object fields come first, as at
    // 3:38, and then the fields of components, whose references may lead to objects further down.
    EXPECT_EQ(logged.errors(), "bad:1:1: /bad: unknown component 'Teler'; did you mean 'Teller'?\n"
                               "bad:3:38: /bad/Panel: unknown field 'pos' of SceneObject\n"
                               "bad:2:11: /bad.Teller: unknown field 'wrod' of Teller; did you mean 'word'?\n"
                               "bad:2:20: /bad.Teller: no object 'Paneel' below /bad; did you mean 'Panel'?\n"
                               "bad:3:11: /bad/Panel.Teller: Teller has no operation 'cal'; did you mean 'call'?\n");
    Logged again;
    auto dead = Template::fromText("dead", "Teller: {}\n\nBombGame.Lantern: { owner: Teller }");
    EXPECT_EQ(again.errors(), "dead:3:1: /dead.Lantern: 'keeper' is missing\n");
    const Ref<SceneObject> copy = World::instantiate(dead);
    // Without its keeper the lantern exists but doesn't run, while the teller beside it does.
    EXPECT_TRUE(copy->get<Teller>()->running() && !copy->get<BombGame::Lantern>()->running());
}

// A record inside a list, to show that needed fields are checked there too.
struct Hour {
    RECORD(Hour)
    std::string look;
};
DESCRIBE(Hour) { NEEDED(look) }
class Calendar : public Asset {
    ASSET(Calendar, Asset)
public:
    std::vector<Hour> hours;
};
DESCRIBE(Calendar) { NEEDED(hours) }

TEST_F(SceneTest, ListsThatAreNeededHaveAnEntry) {
    Logged logged;
    // Three ways to lack something: no list at all, an empty list, and an entry without its needed
    // field.
    const std::pair<const char*, const char*> files[] = {{"config/none", "Calendar: {}"},
                                                         {"config/empty", "Calendar: {\n  hours: []\n}"},
                                                         {"config/half", "Calendar: { hours: [{}] }"}};
    for (auto& [address, text] : files) {
        Content::provide(address, text);
        Asset::load(address);
    }
    // A missing field is reported at the start of the record it belongs to, an empty list at its
    // own name.
    EXPECT_EQ(logged.errors(), "config/none:1:1: 'hours' is missing\n"
                               "config/empty:2:3: 'hours' is empty\n"
                               "config/half:1:21: 'look' is missing\n");
}

TEST_F(SceneTest, ACheckNamesWhatItStumblesOverAndGoesOn) {
    // Calls through an empty reference, so the check throws for each file it is given. Static,
    // because a registered checker has to stay alive after the test.
    static const Content::Checker stumbles("things", [](const std::string&) { Ref<Teller>()->call(); });
    // Points the check at a small folder of test content and sets the root back before anything is
    // compared.
    Content::setRoot("tests/content/models");
    const std::vector<std::string> problems = Content::check();
    Content::setRoot("content");
    // Looks for one matching problem, as the check may name others too. That it is there shows the
    // exception became a message with its file instead of ending the check.
    EXPECT_TRUE(std::ranges::any_of(problems, [](const std::string& problem) {
        return problem.starts_with("things/shelf.model:1:1: used a reference to");
    }));
}
} // namespace
