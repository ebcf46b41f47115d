// Does everything at random, also from inside hooks, and checks that each component lives its life in order.
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "tests/Logged.h"

namespace {
// Replaced by one seeded with the parameter in each test, so a failing run can be repeated with
// the same choices.
Random chance(11);
// How often an order was checked, and how many creatures are in memory, including those inside
// templates.
int64_t checks = 0, living = 0;
void act(SceneObject& from);

// Four flags record which hooks have run, and each hook checks them before it sets its own. A hook
// that comes twice, too early or after the goodbye fails at once.
class Creature : public Component {
    COMPONENT(Creature, Component)
public:
    ~Creature() override { living--; }
    Creature() { living++; }
    Ref<Creature> _mate;

    // Goes on as long as it can, and begins anew when it is ended.
    Task<> cling(int again) {
        // Its destructor runs however the task ends, be it by return, exception or cancelling. It
        // touches the creature, whose memory must therefore outlast its tasks.
        struct Again {
            Creature* self;
            int again;
            ~Again() {
                self->lives(true);
                // The number falls each time, so this comes to an end: cling(2) is followed by
                // cling(1), then cling(0), then nothing.
                if (again > 0) self->cling(again - 1).forget();
            }
        } onTheWayOut{this, again};
        for (int i = 0; i < 20; i++) {
            try {
                switch (chance.range(0, 6)) {
                case 0: co_await endOfFrame(); break;
                // Waits for a task of its own kind. The number may fall below 0 here, which merely
                // means that nothing begins anew.
                case 1: co_await cling(again - 1); break;
                case 2:
                    co_await until([this] {
                        maybeAct(10);
                        return chance.range(0, 3) == 0;
                    });
                    break;
                case 3: co_await seconds(0.02); break;
                default: co_await nextFrame();
                }
            } catch (Cancelled) {
                // Sometimes swallows the cancelling and goes on to wait again, which the engine
                // must survive.
                if (chance.range(0, 2)) throw;
            }
            lives(true);
            maybeAct(10);
        }
    }
    void tick() {
        // Asks for less than onFrame does, as timed calls go on while the object is inactive.
        lives(!destroyed);
        maybeAct(5);
    }

protected:
    void onCreate() override {
        lives(!created && object().active());
        created = true;
        maybeAct(20);
    }
    void onEnable() override {
        lives(created && !running && !destroyed && enabled());
        running = true;
        if (chance.range(0, 4) == 0) routine(wander());
        maybeAct(20);
    }
    void onFirstFrame() override {
        lives(running && !started);
        started = true;
        maybeAct(20);
    }
    // A fixed step must not reach a creature before its first frame.
    void onStep(float) override { lives(running && started); }
    void onFrame() override {
        lives(running && started && object().active() && alive());
        maybeAct(30);
        // A hook may throw at any time, and neither the others nor this creature's later hooks may
        // get out of order.
        if (chance.range(0, 200) == 0) throw std::runtime_error("on purpose");
    }
    void onDisable() override {
        lives(running && !destroyed);
        running = false;
        maybeAct(20);
    }
    void onDestroy() override {
        // A running creature must be disabled before its goodbye, hence the check that it no
        // longer runs.
        lives(created && !running && !destroyed);
        destroyed = true;
        // Begins a task on a parent that may itself be about to end.
        if (auto parent = object().getAbove<Creature>()) parent->cling(1).forget();
        maybeAct(20);
    }

private:
    // The default argument is evaluated at the call, so a failure names the line of the hook, not
    // this one.
    void lives(bool inOrder, int line = __builtin_LINE()) {
        checks++;
        EXPECT_TRUE(inOrder) << label() << " in line " << line;
    }
    // Acting from inside a hook can create or destroy others, whose hooks act in turn. The throw
    // comes last, so the deed is already done when the hook breaks off.
    void maybeAct(int rarely) {
        if (chance.range(0, rarely) == 0) act(object());
        if (chance.range(0, 10 * rarely) == 0) throw std::runtime_error("on purpose");
    }
    Task<> wander() {
        for (int i = 0; i < 5; i++) {
            co_await seconds(chance.range(0.0f, 0.1f));
            lives(created && !destroyed);
            maybeAct(3);
        }
    }
    bool created = false, running = false, started = false, destroyed = false;
};
DESCRIBE(Creature) { FIELDS(_mate) }

// Keeps references without caring whether their objects still live, so deeds also hit dead ones.
std::vector<Ref<SceneObject>> known;

Ref<SceneObject> any() { return known.empty() ? Ref<SceneObject>() : chance.pick(known); }

void act(SceneObject& from) {
    // Made once and kept. It holds three creatures: the root, Child and Idle, which starts
    // inactive.
    static Ref<Template> family = Template::fromText(
        "family", "Creature.mate: /Child\n/Child: { Creature.mate: / }\n/Idle: { active: false, Creature: {} }");
    // Forgets the 200 oldest, so that later picks mostly hit newer objects.
    if (known.size() > 400) known.erase(known.begin(), known.begin() + 200);
    Ref<SceneObject> other = any();
    switch (chance.range(0, 18)) {
    case 0:
    case 1: known.push_back(World::instantiate(family, chance.range(0, 2) ? other : nullptr)); break;
    case 2:
        // Copies of copies grow quickly, so copying stops at 2000 live objects.
        if (other && Lifecycle::liveObjects() < 2000) known.push_back(World::copy(other));
        break;
    case 3: World::destroy(other); break;
    case 4: World::destroyNow(other); break;
    case 5: World::destroy(&from); break;
    case 6:
        if (other) other->setActive(!other->activeSelf());
        break;
    case 7: from.setActive(false); break;
    case 8:
        // The new parent may be the object itself or something below it, which would close a
        // circle.
        if (other) from.setParent(other, chance.range(0, 2));
        break;
    case 9:
        if (other)
            if (auto creature = other->get<Creature>()) creature->setEnabled(!creature->enabled());
        break;
    case 10: from.add<Creature>(); break;
    case 11:
        if (other) tween(moveTo(other, vec3(1), 0.1f)).onComplete([other] { World::destroy(other); });
        break;
    case 12:
        // The same task begun in two ways: here it belongs to its creature alone, in the next case
        // it runs as a routine.
        if (auto creature = from.get<Creature>()) creature->cling(2).forget();
        break;
    case 13:
        if (auto creature = from.get<Creature>()) routine(creature->cling(2));
        break;
    case 14:
        if (auto creature = from.get<Creature>()) creature->callEvery(0.01f, &Creature::tick);
        break;
    case 15:
        if (chance.range(0, 20) == 0) (other ? *other : from).keepAcrossScenes();
        break;
    case 16:
        if (chance.range(0, 50) == 0) Scenes::load("chaos");
        break;
    case 17:
        if (auto creature = from.get<Creature>()) World::destroyNow(creature);
        break;
    }
}

// Gathers the roots first and ends them together, since the list of roots changes as they end.
void endAllBut(const std::vector<SceneObject*>& kept) {
    std::vector<SceneObject*> ending = Lifecycle::sceneRoots();
    for (SceneObject* root : Lifecycle::keptRoots())
        if (!std::ranges::count(kept, root)) ending.push_back(root);
    Lifecycle::endAll(ending);
}

class ChaosTest : public testing::TestWithParam<int> {};
TEST_P(ChaosTest, EveryLifeKeepsItsOrder) {
    Logged logged;
    chance = Random(uint64_t(GetParam()));
    // Starts from an empty scene, so the count taken next holds nothing but what stays for good.
    Lifecycle::endAll(Lifecycle::sceneRoots());
    size_t before = Lifecycle::liveObjects(); // what other tests have made to stay
    auto kept = Lifecycle::keptRoots();
    Content::provide("scenes/chaos", "/A: { Creature.mate: /B }\n/B: { Creature: {}, /C.Creature: {} }");
    // Loaded ahead, so its three creatures are counted even if chance never picks the scene.
    Template::load("scenes/chaos");
    Ref<SceneObject> root = SceneObject::create("Root");
    for (int frame = 0; frame < 2'000; frame++) {
        // The root may have been destroyed by its own deeds or by a change of scene.
        if (!root) root = SceneObject::create("Root");
        act(*root);
        Frame::run(1 / 60.0);
        if (Lifecycle::liveObjects() > 3000) endAllBut(kept);
    }
    // Goodbyes make new objects, so one round isn't enough; the limit keeps a failure from running
    // forever.
    for (int round = 0; round < 100 && Lifecycle::liveObjects() > before; round++) endAllBut(kept);
    EXPECT_EQ(Lifecycle::liveObjects(), before);
    // Three in the family template and three in the scene: A, B and C below B.
    EXPECT_EQ(living, 6); // those of the templates
    // Proves that the hooks really ran, and sets the number back for the next seed.
    EXPECT_GT(std::exchange(checks, 0), 20'000);
    Frame::run(1);
    known.clear();
}
// Range leaves out its end, so the seeds are 1 to 5.
INSTANTIATE_TEST_SUITE_P(Seeds, ChaosTest, testing::Range(1, 6));
} // namespace
