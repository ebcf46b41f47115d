// What each scene of the game and of the tests costs, drawn in memory.
#include <GLES3/gl3.h>
#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

#include <atomic>
#include <new>
#include <numeric>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/WorkDone.h"
#include "engine/play/Game.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/bubblegum/chewing/ChewingGumGameLogic.h"
#include "game/dig/player/AutoDigController.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/bench/Bench.h"

using DiggerMode::Character::Management::AutoDigController;
using DiggerMode::Character::Movement::IDigController;

static std::atomic<int64_t> allocations{0};
void* operator new(size_t bytes) {
    allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(std::max(bytes, size_t(1)))) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {
void begin(ivec2 size = {1920, 1080}) {
    static bool begun = false;
    if (std::exchange(begun, true)) return;
    GameOptions options;
    options.dataFolder = playerFiles;
    options.firstScene = "splash";
    options.screen = GameOptions::Hidden;
    options.size = size;
    beginGame(options);
}

// As in a window, which shows a picture before the next is drawn: processors would keep all that is to be drawn.
void drawPicture() {
    Frame::draw();
    glFinish();
}

GpuStats dearest; // of the pictures of the open scene
void findDearest() {
    drawPicture(); // the next ones know what it has cost
    dearest = {};
    for (int i = 0; i < 8; i++) { // each redraws another part of the far shadows
        gpuStats() = {};
        drawPicture();
        dearest.draws = std::max(dearest.draws, gpuStats().draws);
        dearest.triangles = std::max(dearest.triangles, gpuStats().triangles);
    }
}

// Opens a scene and lets it come to rest.
double open(const std::string& scene) {
    begin();
    if (Scenes::active().name == scene) return 0;
    double before = realTime();
    Scenes::load(scene);
    runGameFrame(1 / 60.0);
    double took = realTime() - before;
    for (int i = 0; i < 60; i++) runGameFrame(1 / 60.0);
    findDearest();
    return took;
}

// Without a graphics chip the processor colours every pixel: small pictures keep that out of the figures.
constexpr ivec2 small{320, 180};

double toFirstPicture() {
    double before = realTime();
    begin(small);
    runGameFrame(1 / 60.0);
    drawPicture();
    return realTime() - before;
}

// What else the machine does only ever adds.
double quickestOfFive(const std::function<double()>& start) {
    double quickest = INFINITY;
    for (int i = 0; i < 5; i++) quickest = std::min(quickest, inOwnProcess(start));
    return quickest;
}

FIGURE("game: start to the first picture", 0.3, "s") { return quickestOfFive(toFirstPicture); }
// The same without what the graphics driver does, which takes longest where there is no graphics chip.
FIGURE("game: start to the first frame, undrawn", 0.1, "s") {
    return quickestOfFive([] {
        double before = realTime();
        GameOptions options;
        options.dataFolder = playerFiles;
        options.firstScene = "splash";
        options.screen = GameOptions::None;
        beginGame(options);
        runGameFrame(1 / 60.0);
        return realTime() - before;
    });
}
FIGURE("game: from the splash to the yard's first picture", 0.3, "s") {
    return quickestOfFive([] {
        begin(small);
        double last = 0;
        while (Scenes::active().name != "hub" && gameClock.unscaledTime < 20) {
            if (gameClock.frame % 10 == 0) Frame::draw(); // players have seen the splash by then
            last = realTime();
            runGameFrame(1 / 60.0);
        }
        drawPicture();
        return realTime() - last;
    });
}
FIGURE("game: memory in play", 250, "MB") {
    return inOwnProcess([] {
        begin({1280, 720});
        for (const char* scene : {"hub", "dig_1", "hub", "tower_1", "hub"}) open(scene);
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        return double(usage.ru_maxrss) / 1024;
    });
}

double heapInUse() { // megabytes
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}
FIGURE("game: memory that ten rounds through all minigames leave behind", 1, "MB") {
    return inOwnProcess([] {
        GameOptions options;
        options.dataFolder = playerFiles;
        options.firstScene = "splash";
        options.screen = GameOptions::None; // drivers keep what they like
        beginGame(options);
        const auto after = [](int rounds) {
            for (; rounds > 0; rounds--)
                for (const char* scene : {"bomb_1", "tower_1", "rocket_1", "gum_1", "dig_1"})
                    for (const char* next : {scene, "hub"}) {
                        Scenes::load(next);
                        for (int i = 0; i < 40; i++) runGameFrame(1 / 60.0);
                    }
            return heapInUse();
        };
        const double before = after(5); // whatever is made once is there
        return after(10) - before;
    });
}

// A dig world at its busiest: five people and everybody's pets round the player, and deep shafts full of treasures.
double inBusyDigWorld(const std::function<double()>& measure) {
    return inOwnProcess([&] {
        setenv("GALLIUM_NOOP", "true", 1);                        // pictures are asked for, but nobody paints them
        Content::addRoot(applicationFolder() + "/tests/content"); // before threads read any
        begin();
        open("dig_1");
        World::instantiate(Template::load("templates/dig_busy/pets"));
        Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
        for (vec3 shaft : {vec3(-16, 0, -15), vec3(-14, 0, -21), vec3(-21, 0, -13)})
            for (; shaft.y > -60; shaft.y -= 2) ground->modify({.position = shaft, .size = 3});
        for (int i = 0; i < 60; i++) runGameFrame(1 / 60.0), Frame::draw();
        return measure();
    });
}
FIGURE("game: busiest dig world, frame with its draws", 2, "ms") {
    return inBusyDigWorld([] { return milliseconds([] { runGameFrame(1 / 60.0), Frame::draw(); }); });
}
FIGURE("game: busiest dig world, draws", 120, "") {
    return inBusyDigWorld([] { return (gpuStats() = {}, Frame::draw(), double(gpuStats().draws)); });
}
FIGURE("game: busiest dig world, triangles", 200'000, "") {
    return inBusyDigWorld([] { return (gpuStats() = {}, Frame::draw(), double(gpuStats().triangles)); });
}

void goToBusyPlace(const char* scene) {
    setenv("GALLIUM_NOOP", "true", 1);
    gameRandom = Random(7);
    begin();
    open(scene);
    // On the sweet islands bubbles fly up all the time.
    if (auto gum = World::find<Game::Pelodrin::Chewing::ChewingGumGameLogic>()) gum->StartContinuousChew();
    for (int i = 0; i < 180; i++) runGameFrame(1 / 60.0), Frame::draw();
}
double atBusyPlace(const char* scene, const std::function<double()>& measure) {
    return inOwnProcess([&] { return (goToBusyPlace(scene), measure()); });
}
// A tower from its foot to the clouds, with ten people who climb and three pets for each of them.
double atBusyTower(const std::function<double()>& measure) { return atBusyPlace("tower_1", measure); }
FIGURE("game: busiest tower, frame with its draws", 2, "ms") {
    return atBusyTower([] { return milliseconds([] { runGameFrame(1 / 60.0), Frame::draw(); }); });
}
// The dearest picture of a tower's foot for somebody who has come far, with pets, wings and another skin.
double dearestAtTower(int tower, int GpuStats::* what) {
    return inOwnProcess([&] {
        setenv("GALLIUM_NOOP", "true", 1);
        gameRandom = Random(7);
        begin();
        const std::pair<const char*, std::string> saves[] = {
            {"DataWorld", format("worldIndex: {}, bestWorld: {}", tower, tower)},
            {"DataWing", "current: wing_3, data: { wing_3: { isUnlocked: true } }"},
            {"DataCharacterSkin", "current: skin_9, data: { skin_9: { isUnlocked: true } }"},
            {"Game.Pet.DataPet", "equipPets: [a, b, c], petDataSingle: [{ UUID: a, ID: pet_1a1 }, "
                                 "{ UUID: b, ID: pet_1a2 }, { UUID: c, ID: pet_1a3 }]"}};
        for (const auto& [block, content] : saves)
            if (!giveSave(block, content).empty()) return double(INFINITY);
        open(format("tower_{}", tower));
        int most = dearest.*what;
        for (int i = 0; i < 600; i++) {
            runGameFrame(1 / 60.0);
            if (i % 20) continue;
            gpuStats() = {};
            Frame::draw();
            most = std::max(most, gpuStats().*what);
        }
        return double(most);
    });
}
const FigureMaker towers([] {
    for (int tower = 1; tower <= 4; tower++) {
        const std::string name = format("game: busiest foot of a tower, tower_{}, ", tower);
        Figure(name + "draws", 120, "", false, [tower] { return dearestAtTower(tower, &GpuStats::draws); });
        Figure(name + "triangles", 200'000, "", false, [tower] { return dearestAtTower(tower, &GpuStats::triangles); });
    }
});
FIGURE("game: busiest sweet island, frame with its draws", 2, "ms") {
    return atBusyPlace("gum_1", [] { return milliseconds([] { runGameFrame(1 / 60.0), Frame::draw(); }); });
}
FIGURE("game: busiest sweet island, draws", 120, "") {
    return atBusyPlace("gum_1", [] { return (findDearest(), double(dearest.draws)); });
}
FIGURE("game: busiest sweet island, triangles", 200'000, "") {
    return atBusyPlace("gum_1", [] { return (findDearest(), double(dearest.triangles)); });
}

// On phones it costs more than anything else.
const FigureMaker traffic([] {
    for (const char* scene : {"hub", "dig_1", "tower_1", "rocket_1", "gum_1"})
        Figure(format("game: memory traffic of a frame at 2400 x 1080, {}", scene), 25, "MB", false, [scene] {
            return inOwnProcess([scene] {
                setenv("GALLIUM_NOOP", "true", 1);
                begin({2400, 1080});
                open(scene);
                if (auto digger = World::find<AutoDigController>()) digger->EnableAutoDig();
                constexpr int frames = 130; // far shadows are drawn anew now and then
                int64_t sum = 0;
                for (int i = 0; i < frames; i++) {
                    runGameFrame(1 / 60.0), Frame::draw();
                    sum += gpuStats().bytesMoved;
                }
                return double(sum) / frames / 1e6;
            });
        });
});

// What a frame of each minigame does at its busiest place.
double workAt(const char* scene, size_t what) {
    static std::map<std::string, std::vector<double>> known;
    std::vector<double>& work = known[scene];
    if (work.empty())
        work = listFromOwnProcess([scene] {
            startVirtualClock(DateTime::of(2026, 6, 1, 9));
            goToBusyPlace(scene);
            const WorkDone before = workDone;
            const int64_t allocated = allocations;
            constexpr int frames = 300;
            for (int i = 0; i < frames; i++) runGameFrame(1 / 60.0);
            std::vector<double> done;
            for (int64_t sum : {workDone.casts - before.casts, workDone.poses - before.poses,
                                workDone.placed - before.placed, allocations - allocated})
                done.push_back(double(sum) / frames);
            return done;
        });
    return what < work.size() ? work[what] : INFINITY;
}
const FigureMaker work([] {
    for (const char* scene : {"dig_1", "bomb_1", "tower_1", "rocket_1", "gum_1"}) {
        const std::pair<const char*, double> limits[] = {
            {"casts", 35}, {"figures posed", 40}, {"elements placed", 180}, {"allocations", 170}};
        for (size_t i = 0; i < std::size(limits); i++)
            Figure(format("game: work of a frame in {}, {}", scene, limits[i].first), limits[i].second, "", false,
                   [scene, i] { return workAt(scene, i); });
    }
});

// Seconds that this thread has worked: one frame alone can't be repeated, and a busy machine lets it wait.
double workTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// A bomb world with all its rivals and pets, where a bomb is thrown in each twelfth frame: the milliseconds of all
// frames of ten seconds, with their draws.
std::vector<double> blastFrames() {
    setenv("GALLIUM_NOOP", "true", 1);
    startVirtualClock(DateTime::of(2026, 6, 1, 9));
    gameRandom = Random(7); // from the start, so that each run is the same
    Content::addRoot(applicationFolder() + "/tests/content");
    begin();
    open("bomb_1");
    World::instantiate(Template::load("templates/dig_busy/pets"));
    std::vector<Ref<IDigController>> throwers;
    for (SceneObject* root : Lifecycle::sceneRoots())
        for (const auto& thrower : root->getAllBelow<IDigController>()) throwers.push_back(thrower);
    std::vector<double> frames;
    for (int i = 0; i < 900; i++) {
        if (i % 12 == 0) throwers[size_t(i / 12) % throwers.size()]->ExecuteDigSequence();
        const double before = workTime();
        runGameFrame(1 / 60.0);
        Frame::draw();
        if (i >= 300) frames.push_back((workTime() - before) * 1e3);
    }
    return frames;
}
// The least that each frame took in several runs of the same play: what else the machine does only adds.
std::vector<double> leastFrames(const std::function<std::vector<double>()>& play) {
    std::vector<double> least;
    for (int run = 0; run < 5; run++) {
        const std::vector<double> frames = listFromOwnProcess(play);
        if (frames.empty()) return {INFINITY}; // it broke down
        if (least.empty()) least = frames;
        for (size_t i = 0; i < frames.size(); i++) least[i] = std::min(least[i], frames[i]);
    }
    return least;
}
const std::vector<double>& leastBlastFrames() {
    static const std::vector<double> least = leastFrames(blastFrames);
    return least;
}
FIGURE("game: five blasts a second, frame on average", 2, "ms") {
    const std::vector<double>& frames = leastBlastFrames();
    return std::reduce(frames.begin(), frames.end()) / double(frames.size());
}
FIGURE("game: five blasts a second, longest frame", 6, "ms") { return std::ranges::max(leastBlastFrames()); }

// Ten people throw together, again and again, and so their bombs burst in one frame.
FIGURE("game: ten bombs burst at once, longest frame with its draws", 6, "ms") {
    return inOwnProcess([] {
        setenv("GALLIUM_NOOP", "true", 1);
        Content::addRoot(applicationFolder() + "/tests/content");
        begin();
        open("bomb_1");
        World::instantiate(Template::load("templates/bomb_busy/throwers"));
        runGameFrame(1 / 60.0);  // they take their bombs
        double least = INFINITY; // of several rounds: what else the machine does only adds
        for (int round = 0; round < 8; round++) {
            double longest = 0;
            for (const auto& thrower : World::findAll<IDigController>()) thrower->ExecuteDigSequence();
            for (int frame = 0; frame < 180; frame++) {
                const double before = workTime();
                runGameFrame(1 / 60.0), Frame::draw();
                longest = std::max(longest, workTime() - before);
            }
            least = std::min(least, longest);
        }
        return least * 1e3;
    });
}

// Digs without a finger, and goes back to where it began whenever the bottom has sent the player home.
class EndlessDigging {
public:
    explicit EndlessDigging(const std::string& scene) {
        startVirtualClock(DateTime::of(2026, 6, 1, 9));
        gameRandom = Random(1);
        Content::addRoot(applicationFolder() + "/tests/content");
        begin(small);
        open(scene);
        digger = World::find<AutoDigController>();
        start = digger->object().position();
    }
    void frame() {
        const int64_t before = cups();
        if (!digger->IsAutoDigEnabled()) digger->EnableAutoDig();
        runGameFrame(1 / 60.0);
        if (cups() > before) completions++, atHome = 180;
        if (atHome > 0 && --atHome == 0) digger->object().setPosition(start);
    }
    int completions = 0;

private:
    static int64_t cups() { return int64_t(Game::DataCurrency::Get(CurrencyType::Cup).value()); }
    Ref<AutoDigController> digger;
    vec3 start{0};
    int atHome = 0; // frames until the next way down
};

FIGURE("game: ten minutes of digging, longest frame", 4, "ms") {
    return std::ranges::max(leastFrames([] {
        EndlessDigging life("dig_1");
        std::vector<double> frames;
        for (int i = 0; i < 10 * 60 * 60; i++) {
            const double before = workTime();
            life.frame();
            frames.push_back((workTime() - before) * 1e3);
        }
        return frames;
    }));
}
FIGURE("game: memory that ten ways to the bottom leave behind", 1, "MB") {
    return inOwnProcess([] {
        EndlessDigging life("dig_shallow");
        const auto inUse = [&](int completions) {
            for (int i = 0; i < 60 * 600 && life.completions < completions; i++) life.frame();
            for (int i = 0; i < 170; i++) life.frame(); // the ground closes
            return life.completions < completions ? INFINITY : heapInUse();
        };
        const double before = inUse(2); // whatever is made once is there
        return inUse(12) - before;
    });
}

const FigureMaker scenes([] {
    Content::setRoot(applicationFolder() + "/content");
    Content::addRoot(applicationFolder() + "/tests/content");
    for (const std::string& address : Content::list("scenes")) {
        std::string scene = address.substr(address.find('/') + 1), name = "scene " + scene;
        Figure(name + ", change", 250, "ms", false, [scene] { return open(scene) * 1e3; });
        Figure(name + ", draws", 120, "", false, [scene] { return (open(scene), double(dearest.draws)); });
        Figure(name + ", triangles", 200'000, "", false, [scene] { return (open(scene), double(dearest.triangles)); });
        Figure(name + ", frame without drawing", 2, "ms", false, [scene] {
            open(scene);
            return milliseconds([] { runGameFrame(1 / 60.0); });
        });
    }
});
} // namespace
