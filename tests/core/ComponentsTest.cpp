/*
 * Tries out the parts that the game is built on: components that exist once, ticks, application
 * events, assets that are read once, state machines, event buses and chains of handlers. The
 * little classes and callbacks here write a word into the shared story when they are called.
 * took() returns that text and empties it, so a single comparison proves which calls came, how
 * often and in which order. Words that a test left unread would turn up in the next comparison.
 */
#include <filesystem>
#include <fstream>

#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "game/core/components/AppCallback.h"
#include "game/core/components/AssetSingleton.h"
#include "game/core/events/ChainManager.h"
#include "game/core/events/EventBus.h"
#include "game/core/events/StateMachine.h"
#include "tests/core/CoreTest.h"

namespace {
std::string story; // what happened, in order
std::string took() { return std::exchange(story, {}); }

// Keeps the usual behaviour: it is made when first asked for, on an object with its name, and
// stays when the scene changes.
class Keeper : public SingletonComponent<Keeper> {
    COMPONENT(Keeper, SingletonComponent<Keeper>)
};
DESCRIBE(Keeper) {}

// Belongs to its scene and goes with it; after that, asking for it does not make a new one.
class Local : public SingletonComponent<Local> {
    COMPONENT(Local, SingletonComponent<Local>)
    bool keepAcrossScenes() const override { return false; }
};
DESCRIBE(Local) {}

// Marks the moment of an ordinary component in the frame, against which the ticks are measured.
class Plain : public Component {
    COMPONENT(Plain, Component)
    void onFrame() override { story += "plain "; }
};
DESCRIBE(Plain) {}

class Ticker : public ComponentBase {
    COMPONENT(Ticker, ComponentBase)
    void Tick() override { story += "tick "; }
    void LateTick() override { story += "late "; }
    void FixedTick() override { story += "fixed "; }
};
DESCRIBE(Ticker) {}

class Table : public AssetSingleton<Table> {
    ASSET(Table, Asset)
public:
    int rows() const { return _rows; }

private:
    void OnInitialize() override { story += "read "; }
    void OnRelease() override { story += "bye "; }
    int _rows = 0;
};
// The field appears in the file as rows, without the underscore.
DESCRIBE(Table) { FIELDS(_rows) }

using ComponentsTest = CoreTest;

void change(const std::string& scene) {
    Scenes::load(scene);
    // A scene has changed only once a frame has run, so checks come after this.
    Frame::run(0.02);
}

TEST_F(ComponentsTest, ASingletonIsMadeOnceAndOutlivesItsScene) {
    Ref<Keeper> keeper = Keeper::Instance();
    EXPECT_EQ(keeper->object().name(), "Keeper");
    Content::provide("scenes/with", "/Room: { Keeper: {}, /Low: {} }\n/Local: { Local: {} }");
    Content::provide("scenes/without", "/Room: {}");
    change("with"); // its own one gives way, with its object
    EXPECT_EQ(Keeper::Instance(), keeper);
    // The second Keeper sat on /Room, so that object goes too, together with its child Low.
    EXPECT_FALSE(World::find("/Room"));

    EXPECT_TRUE(Local::Instance());
    change("without");
    EXPECT_FALSE(Local::Instance()); // once gone, only a scene brings it back
    EXPECT_FALSE(World::find("/Local"));
    change("with");
    EXPECT_TRUE(Local::Instance());

    World::destroy(&Local::Instance()->object());
    // Instance() turns empty with the call itself, before the frame has cleared anything away.
    EXPECT_FALSE(Local::Instance());
    Frame::run(0.02);
    EXPECT_TRUE(Local::IsDestroyed());
}

TEST_F(ComponentsTest, TicksComeAfterOrdinaryComponentsWhileEnabled) {
    Ref<SceneObject> object = SceneObject::create("Yard");
    Ref<Ticker> ticker = object->add<Ticker>();
    object->add<Plain>();
    // Gets the first frame out of the way, and took() drops whatever it wrote.
    Frame::run(0.001);
    took();
    Frame::run(0.02);
    // The Ticker was added before Plain and still ticks after it, so the order does not come from
    // adding.
    EXPECT_EQ(took(), "fixed plain tick late ");
    ticker->setEnabled(false);
    Frame::run(0.02);
    EXPECT_EQ(took(), "plain ");
}

TEST_F(ComponentsTest, ApplicationEventsReachPlainObjects) {
    AppCallback::Instance()->EventApplicationPause.add([](bool on) { story += on ? "pause " : "resume "; });
    AppCallback::Instance()->EventActiveSceneChanged.add(
        [](const SceneInfo&, const SceneInfo& now) { story += "to " + now.name + " "; });
    Application::setPaused(true);
    Application::setPaused(false);
    Content::provide("scenes/yard", "/Yard: {}");
    change("yard");
    EXPECT_EQ(took(), "pause resume to yard ");
}

TEST_F(ComponentsTest, AnAssetIsReadOnceAndAgainAfterItsRelease) {
    // There is no file yet. This miss must not be remembered, or the file written below would not
    // be found.
    EXPECT_FALSE(Table::Instance());
    std::filesystem::create_directories(folder + "/content/config/core");
    std::ofstream(folder + "/content/config/core/Table") << "Table: { rows: 4 }";
    Content::addRoot(folder + "/content");
    EXPECT_EQ(Table::Instance()->rows(), 4);
    EXPECT_EQ(Table::Instance(), Table::Instance());
    Table::Release();
    EXPECT_TRUE(Table::Instance());
    // Four calls of Instance() that find the table make two readings: one for the three before
    // Release() and one after it.
    EXPECT_EQ(took(), "read bye read ");
}

ENUM(Mode, None, Walk, Run)

TEST(StateMachineTest, EachChangeEndsOneStateAndBeginsTheOther) {
    auto tell = [](std::string word) { return [word] { story += word + " "; }; };
    {
        StateMachine<Mode> machine;
        // The actions are, in this order, for entering, each frame, each fixed step, leaving and
        // the end of the machine. The fixed one is empty here, and FixedUpdate() has to put up
        // with that.
        machine.AddState(Mode::Walk, tell("walk"), tell("step"), {}, tell("stop"), tell("bye"));
        machine.AddState(Mode::Run, tell("run"));
        machine.OnStateChanged.add([](Mode from, Mode to) { story += nameOf(from) + ">" + nameOf(to) + " "; });
        // Before the first state this does nothing.
        machine.Update();
        EXPECT_EQ(machine.ToString(), "None");

        machine.SetCurrentState(Mode::Walk);
        machine.Update();
        machine.FixedUpdate();
        // The state is entered first, and listeners hear of the change after that.
        EXPECT_EQ(took(), "walk None>Walk step ");
        EXPECT_EQ(machine.PreviousState(), Mode::Walk); // none was left yet
        machine.SetCurrentState(Mode::Run);
        machine.SetCurrentState(Mode::Run);
        // Setting the state it is already in counts as a full change. Run has no action for
        // leaving, so just its entering and the event show up the second time.
        EXPECT_EQ(took(), "stop run Walk>Run run Run>Run ");
        // None was not added, so it is no state to go to. The refusal leaves the machine in Run.
        EXPECT_THROW(machine.SetCurrentState(Mode::None), std::out_of_range);
        EXPECT_EQ(machine.CurrentState(), Mode::Run);
    }
    // Comes from the destruction of the machine at the brace above, although Walk was not the
    // current state then.
    EXPECT_EQ(took(), "bye ");
}

TEST(StateMachineTest, AMachineCanBeAStateOfAnother) {
    StateMachine<Mode> inner, outer;
    inner.AddState(Mode::Walk, [] { story += "in "; }, [] { story += "frame "; });
    // Entering Run puts the inner machine into Walk, and each Update() of the outer one is passed
    // on to it.
    outer.AddState(Mode::Run, inner, Mode::Walk);
    outer.SetCurrentState(Mode::Run);
    outer.Update();
    EXPECT_EQ(took(), "in frame ");
}

struct Event_Call {
    int number = 0;
};
struct Hearer {
    void hear(Event_Call& event) { story += std::to_string(event.number++) + " "; }
};

TEST(EventBusTest, EachBusHasItsOwnSubscribers) {
    EventBus one, other;
    Hearer a, b;
    one.Subscribe<Event_Call>(&a, &Hearer::hear);
    one.Subscribe<Event_Call>(&b, &Hearer::hear);
    other.Post<Event_Call>({5});
    one.Post<Event_Call>({7}); // the second sees what the first did to the event
    one.Unsubscribe<Event_Call>(&a, &Hearer::hear);
    one.Post<Event_Call>();
    // The 5 went to a bus that nobody listens to. The 7 became 8 between the two hearers, and the
    // 0 is a fresh event that reached b alone.
    EXPECT_EQ(took(), "7 8 0 ");
}

struct Digit : HandlerBase<int> {
    explicit Digit(int own) : own(own) {}
    bool CanHandle(int request) override { return request == own; }
    void ProcessRequest(int request) override { story += "took" + std::to_string(request) + " "; }
    void PostProcessRequest(int) override {}
    int own;
};

TEST(ChainManagerTest, TheFirstThatCanTakesTheRequest) {
    ChainManager<int> chain;
    // An empty chain lets a request pass without complaint.
    chain.Process(1);
    for (int i : {1, 2, 3}) chain.AddHandler(std::make_shared<Digit>(i));
    for (int request : {3, 1, 9}) chain.Process(request);
    // The 3 went past two handlers that refused it, and the 9 found none and left no trace.
    EXPECT_EQ(took(), "took3 took1 ");
}
} // namespace
