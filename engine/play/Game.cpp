/*
 * Strings the engine's parts together into a game that begins, runs frame by frame and ends.
 * beginGame chooses the data folder, takes the lock inside it, opens a screen if one is wanted and
 * starts the first scene; runGameFrame moves the game on without drawing; endGame keeps the last
 * changes and closes what was opened. playInWindow puts sound, drawing and the real clock around
 * these three and hands its frame to Device::run. The seconds of a frame come from the caller, so
 * the same steps can also run on another clock.
 */
#include "engine/play/Game.h"

#include <cerrno>
#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <unistd.h>

#include "engine/audio/AudioMixer.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Format.h"
#include "engine/base/Helper.h"
#include "engine/base/Log.h"
#include "engine/describe/Reader.h"
#include "engine/net/Http.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/passes/GroundTile.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Interface.h"

// For the soft shadows under figures in the air.
static bool groundBelow(vec3 from, vec3& point, vec3& normal) {
    static const LayerMask ground = Layers::mask({"Ground", "Terrain"});
    // The ray reaches 12 units down and meets nothing but the two ground layers, so whatever lies
    // on other layers is passed through.
    CastHit hit = Physics::castRay(from, -axisUp, 12, ground);
    // Filled in without a hit too: the return value tells whether they count.
    point = hit.point, normal = hit.normal;
    return bool(hit);
}

static void readModel(const std::string& name, std::vector<vec3>& corners, std::vector<uint32_t>& indices) {
    const std::shared_ptr<const ModelMesh> mesh = ModelRenderer::waitFor(name)->mesh;
    // Corners are appended while the indices are replaced, so the indices fit only if `corners`
    // comes in empty.
    for (const ModelVertex& vertex : mesh->vertices) corners.push_back(vertex.position);
    indices.assign(mesh->indices.begin(), mesh->indices.end());
}

void playAlone() {
    constexpr int patience = 5000, pause = 10; // milliseconds; a game that hangs for longer has kept what it could
    std::error_code ignored;                   // opening the file tells more
    std::filesystem::create_directories(dataFolder(), ignored);
    const std::string path = dataFolder() + "/playing";
    // If the file can't be opened, fcntl fails with EBADF, which isn't counted as taken, and the
    // game starts without waiting.
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600); // until this process ends
    struct flock whole{.l_type = F_WRLCK, .l_whence = SEEK_SET};
    // Asking also takes the lock if it is free, so the loop ends as soon as this process holds it.
    const auto isTaken = [&] { return fcntl(file, F_SETLK, &whole) != 0 && (errno == EAGAIN || errno == EACCES); };
    pid_t asked = 0;
    // At most 500 tries, 10 ms apart; after that the game goes on without the lock.
    for (int waited = 0; isTaken() && waited < patience; waited += pause) {
        struct flock other = whole;
        fcntl(file, F_GETLK, &other);
        // F_GETLK has written the holder into `other`, or F_UNLCK if it let go in between. `asked`
        // keeps the same process from getting a signal in every round. The number must be above 0,
        // because kill takes 0 and negative ones for groups of processes.
        if (other.l_type != F_UNLCK && other.l_pid > 0 && other.l_pid != asked) kill(asked = other.l_pid, SIGTERM);
        usleep(pause * 1000);
    }
}

void beginGame(const GameOptions& options) {
    // Comes first, because playAlone puts its lock file into the folder chosen here.
    chooseDataFolder("wobbleyard", options.dataFolder);
    playAlone();
    if (options.screen != GameOptions::None) {
        beginGroundTile(); // while the window opens
        Screen::Options screen;
        screen.title = Application::name;
        screen.size = options.size;
        screen.hidden = options.screen == GameOptions::Hidden;
        if (!Screen::open(screen)) logWarning("nothing can be drawn on this machine; the game runs without pictures");
    }
    ModelRenderer::groundBelow = groundBelow;
    MeshCollider::readModel = readModel;
    // Whoever leaves the game may not come back: no file waits for the end of a frame.
    Application::paused.add([](bool paused) { paused ? preferences().flush() : void(); });
    Application::focused.add([](bool focused) { focused ? void() : preferences().flush(); });
    Application::begin(options.firstScene);
}

void runGameFrame(double seconds) {
    const int visit = Scenes::active().visit;
    http().deliver();
    Frame::run(seconds);
    preferences().flushAfterFrame();
    // The visit was noted before the frame: if it differs now, the scene changed within this
    // frame.
    if (Scenes::active().visit != visit) Device::giveMemoryBack(); // a curtain hides the wait
}

std::string giveSave(const std::string& block, const std::string& content) {
    const ClassInfo* type = ClassInfo::find(block);
    if (!type || !type->shared) return format("'{}' is no save block", block);
    Problems problems;
    PlainReading reading;
    readFields(*type, type->shared(), readContent(content, block, problems), reading);
    // Only the first problem is told, one of the text before one of the fields; an empty string
    // means that none was found.
    return !problems.empty() ? problems[0].line() : !reading.problems.empty() ? reading.problems[0] : "";
}

void endGame() {
    Application::end();
    // After Application::end, so that whatever changes during the ending is still written.
    preferences().flush();
    ModelRenderer::closeLibrary();
    Screen::close();
}

bool playInWindow(const GameOptions& options) {
    AudioMixer::instance().open(AudioOutput::Speakers);
    Files::writesBesideFrames = Helper::hasThreads();
    Application::setOpener(Device::openAddress);
    Ahead::begin();
    beginGame(options);
    auto end = [] {
        endGame();
        AudioMixer::instance().close();
    };
    // The game has begun by now even without a window, so it is ended in full before the answer is
    // false.
    if (!Screen::isOpen() || Screen::hidden()) return end(), false;
    // What a new scene takes to be built and first drawn isn't time that passes in it: its first movements would jump.
    auto isNew = std::make_shared<bool>(true);
    // The listener and the frame share one flag through the pointer, since the frame is moved into
    // Device::run and outlives this line's scope there.
    auto token = Scenes::activeChanged.add([isNew](const SceneInfo&, const SceneInfo&) { *isNew = true; });
    auto frame = [isNew, last = realTime()]() mutable {
        const double now = realTime();
        Interface::setSafeInsets(Device::safeInsets());
        runGameFrame(now - last);
        if (Application::isPaused()) { // nobody sees a minimised window
            Device::rest(0.1);
        } else {
            Frame::draw();
            Screen::present();
        }
        // If a frame starts at 10.0 s and building a new scene lasts until 12.0 s, `last` becomes
        // 12.0 and the next step leaves those two seconds out. Otherwise it is the frame's start,
        // so drawing time counts.
        last = std::exchange(*isNew, false) ? realTime() : now;
        return !Application::quitAsked();
    };
    Device::run(frame, [token, end] {
        Scenes::activeChanged.remove(token);
        end();
    });
    return true;
}
