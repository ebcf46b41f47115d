/*
 * Times the ground that a game stands on: components and templates, events, dictionaries, JSON,
 * saved records, tweens and waiting tasks. A figure prepares its objects first and times only the
 * lambda it passes on, unless the making itself is what counts. The figures put their objects into
 * one scene, so those that fill it also empty it again, or the next would pay for what is left.
 */
#include "engine/base/Event.h"
#include "engine/describe/Reader.h"
#include "engine/describe/Record.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "tests/bench/Bench.h"

namespace {
class Ticker : public Component {
    COMPONENT(Ticker, Component)
public:
    int _count = 0;
    // Filled by "Ticker.friend: /" in the template below, which gives each part a reference to
    // resolve.
    Ref<SceneObject> _friend;
    void hear(int by) { _count += by; }
    void onFrame() override { _count++; }
};
DESCRIBE(Ticker) { FIELDS(_count, _friend) }

// Has a first frame coming, which the figures with new objects never let it reach. The hook is
// empty, so that only the keeping of such components costs time.
class Newcomer : public Component {
    COMPONENT(Newcomer, Component)
    void onFirstFrame() override {}
};
DESCRIBE(Newcomer) {}

ENUM(Size, Small, Big)
struct Pet {
    RECORD(Pet)
    int level = 3;
    double power = 1.25;
    std::string name = "Biscuit";
    Size size = Size::Big;
};
DESCRIBE(Pet) { FIELDS(level, power, name, size) }
struct Save { // about as much as a player of a year has
    RECORD(Save)
    std::vector<Pet> pets{200};
    Dictionary<int, CValue<double>> wallet;
};
DESCRIBE(Save) { FIELDS(pets, wallet) }

void clearScene() { Lifecycle::endAll(Lifecycle::sceneRoots()); }

FIGURE("10,000 components with a frame hook", 60, "us") {
    for (int i = 0; i < 10'000; i++) SceneObject::create("Ticker")->add<Ticker>();
    // The first frame comes before the timing, so that only the steady cost of the hooks is
    // measured.
    Lifecycle::frame();
    double time = microseconds([] { Lifecycle::frame(); });
    clearScene();
    return time;
}

FIGURE("a template of 30 objects, create and destroy", 15, "us") {
    std::string text = "Ticker: {}\n";
    // The first line stands for the root, and the 29 parts below it make 30 objects.
    for (int i = 0; i < 29; i++) text += "/Part" + std::to_string(i) + ": { position: [1, 2, 3], Ticker.friend: / }\n";
    Ref<Template> original = Template::fromText("thirty", text);
    double time = microseconds([&] {
        World::destroy(World::instantiate(original));
        // Within the timed call, so that the destroying is carried through each time and nothing
        // piles up over the repeats.
        Lifecycle::flush();
    });
    clearScene();
    return time;
}

// Made and gone again before their first frame, in the order of making.
double newcomers(void (*end)(Ref<SceneObject>)) {
    // Making, ending and clearing are all timed: clearScene also takes away the objects that were
    // merely switched off.
    return milliseconds([&] {
        std::vector<Ref<SceneObject>> all;
        for (int i = 0; i < 20'000; i++) {
            all.push_back(SceneObject::create("New"));
            all.back()->add<Newcomer>();
        }
        for (auto& object : all) end(object);
        clearScene();
    });
}
FIGURE("20,000 new objects, destroyed at once", 150, "ms") {
    return newcomers([](Ref<SceneObject> object) { World::destroy(object); });
}
FIGURE("20,000 new objects, switched off at once", 150, "ms") {
    return newcomers([](Ref<SceneObject> object) { object->setActive(false); });
}

FIGURE("20,000 subscribers come and go, in order", 40, "ms") {
    struct Ear : Object {
        void hear() {}
    };
    // Made at full size at once: the event is given the addresses of the ears, which a growing
    // vector would move.
    std::vector<Ear> ears(20'000);
    return milliseconds([&] {
        Event<> event;
        for (Ear& ear : ears) event.add(&ear, &Ear::hear);
        // The oldest goes first each time, which is dear for a list that is searched from its end
        // or closes up after each removal.
        for (Ear& ear : ears) event.remove(&ear, &Ear::hear);
    });
}

FIGURE("a dictionary of 100,000 texts filled and searched", 150, "ms") {
    std::vector<std::string> words;
    for (int i = 0; i < 100'000; i++) words.push_back("word" + std::to_string(i));
    return milliseconds([&] {
        Dictionary<std::string, int> numbers;
        for (auto& word : words) numbers[word]++;
        // The first round puts the words in, this one finds them all again and brings each number
        // to 2.
        for (auto& word : words) numbers[word]++;
    });
}
FIGURE("JSON with 100,000 names read", 500, "ms") {
    Value map = Value::map();
    for (int i = 0; i < 100'000; i++) map.add("name" + std::to_string(i), i);
    std::string text = writeJson(map);
    return milliseconds([&] {
        Value read;
        readJson(text, read);
    });
}

FIGURE("an event with 10 subscribers", 100, "ns") {
    Event<int> event;
    Ref<SceneObject> object = SceneObject::create("Ears");
    // All ten sit on one object and add 1 to their own count with each call.
    for (int i = 0; i < 10; i++) event.add(object->add<Ticker>().get(), &Ticker::hear);
    double time = nanoseconds([&] { event(1); });
    clearScene();
    return time;
}

FIGURE("37 save blocks written", 5, "ms") {
    Save save;
    // One block is written per call and the time multiplied: 0.1 ms for one would give 3.7 ms.
    return 37 * milliseconds([&] { saveRecord(save); });
}
FIGURE("37 save blocks read", 3, "ms") {
    std::string bytes = saveRecord(Save());
    // Each call fills a fresh Save, so making its 200 pets is part of the time.
    return 37 * milliseconds([&] {
               Save save;
               loadRecord(save, bytes);
           });
}

FIGURE("1,000 tweens, a frame", 60, "us") {
    Ref<SceneObject> object = SceneObject::create("Toy");
    // A length of 1e6 seconds against steps of 0.001 keeps all tweens running, however often the
    // frame is repeated.
    for (int i = 0; i < 1000; i++) tween(moveTo(object, vec3(1), 1e6f));
    double time = microseconds([] { Frame::run(0.001); });
    clearScene();
    Frame::run(0);
    return time;
}

FIGURE("20,000 tweens made, and killed one target after the other", 20, "ms") {
    std::vector<Ref<SceneObject>> targets(20'000);
    for (auto& target : targets) target = SceneObject::create("Toy");
    double time = milliseconds([&] {
        for (auto& target : targets) tween(moveTo(target, vec3(1), 1));
        // One call per target: if each of them looked through all tweens, 20,000 targets would
        // mean up to 400 million looks.
        for (auto& target : targets) Tween::killAll(target);
        Frame::run(0);
    });
    clearScene();
    return time;
}

FIGURE("1,000 tasks waiting for the next frame", 40, "us") {
    struct Waiter {
        static Task<> wait(CancelToken) {
            // Without an end of its own, so every timed frame finds the same 1,000 tasks waiting
            // again.
            for (;;) co_await nextFrame();
        }
    };
    CancelSource source;
    for (int i = 0; i < 1000; i++) Waiter::wait(source.token()).forget();
    double time = microseconds([] { Frame::run(0.001); });
    // The tasks were let go with forget, so the source is what is left to stop them by.
    source.cancel();
    return time;
}
} // namespace
