#include "engine/base/Event.h"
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
    Ref<SceneObject> _friend;
    void hear(int by) { _count += by; }
    void onFrame() override { _count++; }
};
DESCRIBE(Ticker) { FIELDS(_count, _friend) }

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
    Lifecycle::frame();
    double time = microseconds([] { Lifecycle::frame(); });
    clearScene();
    return time;
}

FIGURE("a template of 30 objects, create and destroy", 15, "us") {
    std::string text = "Ticker: {}\n";
    for (int i = 0; i < 29; i++) text += "/Part" + std::to_string(i) + ": { position: [1, 2, 3], Ticker.friend: / }\n";
    Ref<Template> original = Template::fromText("thirty", text);
    double time = microseconds([&] {
        World::destroy(World::instantiate(original));
        Lifecycle::flush();
    });
    clearScene();
    return time;
}

FIGURE("an event with 10 subscribers", 100, "ns") {
    Event<int> event;
    Ref<SceneObject> object = SceneObject::create("Ears");
    for (int i = 0; i < 10; i++) event.add(object->add<Ticker>().get(), &Ticker::hear);
    double time = nanoseconds([&] { event(1); });
    clearScene();
    return time;
}

FIGURE("37 save blocks written", 5, "ms") {
    Save save;
    return 37 * milliseconds([&] { saveRecord(save); });
}
FIGURE("37 save blocks read", 3, "ms") {
    std::string bytes = saveRecord(Save());
    return 37 * milliseconds([&] {
               Save save;
               loadRecord(save, bytes);
           });
}

FIGURE("1,000 tweens, a frame", 60, "us") {
    Ref<SceneObject> object = SceneObject::create("Toy");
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
        for (auto& target : targets) Tween::killAll(target);
        Frame::run(0);
    });
    clearScene();
    return time;
}

FIGURE("1,000 tasks waiting for the next frame", 40, "us") {
    struct Waiter {
        static Task<> wait(CancelToken) {
            for (;;) co_await nextFrame();
        }
    };
    CancelSource source;
    for (int i = 0; i < 1000; i++) Waiter::wait(source.token()).forget();
    double time = microseconds([] { Frame::run(0.001); });
    source.cancel();
    return time;
}
} // namespace
