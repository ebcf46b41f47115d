/*
 * Keeps the running canvases sorted by order, lays them out, draws them and finds what lies under
 * a pixel. Placing fills their items and planes in the layout phase; after that the world renderer
 * gets the planes in the world through signsIn(), and the overlays are painted over the world.
 * Both ways share one painter, with begin() and end() around each use. hits() reads the items of
 * the last layout, backwards.
 */
#include "engine/ui/Interface.h"

#include <cstdlib>

#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Groups.h"
#include "engine/ui/SignRoom.h"
#include "engine/ui/Theme.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/paint/Painter.h"

namespace {
vec4 insets{0};
std::vector<Canvas*> running;
int fadedBelow = 0;  // order of canvases
float fadedPart = 1; // that is seen of them

// Made with the first picture, so that runs without a screen never pay for it, and anew for another screen.
Painter& painter() {
    static std::unique_ptr<Painter> painter;
    static int session = 0;
    if (!painter || session != Screen::session())
        painter = std::make_unique<Painter>(Theme::stickers(), Application::cacheFolder());
    session = Screen::session();
    return *painter;
}

struct Sign {
    float distance, part; // metres; of it that is shown
    Bounds reach;
    const Canvas* canvas;
    int plane;
    Box shown; // in pixels
};

void draw(const Sign& sign, const View& view) {
    mat4 fromEye = sign.canvas->planes()[size_t(sign.plane)].object->matrix();
    float unit = glm::length(vec3(fromEye[0]));
    fromEye[3] -= vec4(view.position, 0); // exact even far from the middle of the world
    // The second value is pixels for each unit: a unit of 0.01 metres, where the view is 10 metres
    // high and 1000 pixels tall, gives 1. Nothing counts as nearer than the near plane, which
    // keeps the divisor from shrinking to zero.
    painter().begin(view.matrix() * fromEye, unit / view.heightAt(std::max(sign.distance, view.near)) * view.pixels.y);
    setDepth(!sign.canvas->onTop(), false);
    sign.canvas->draw(painter(), sign.plane, sign.part);
    painter().end();
    // A canvas on top has switched the first flag off; it is on again for whatever is drawn next.
    setDepth(true, false);
}

std::vector<Sign> signsBefore(const View& view, uint32_t layers) {
    std::vector<Sign> signs;
    Frustum seen(view);
    const SignRoom room(view, running);
    for (const Canvas* canvas : running) {
        // Bit n of layers stands for layer n.
        if (!canvas->inWorld() || !(layers >> canvas->object().layer() & 1)) continue;
        const float whole = leftOf(*canvas);
        for (size_t i = 0; i < canvas->planes().size(); i++) {
            const Bounds reach = boundsOf(canvas->planes()[i]);
            if (reach.empty() || !seen.sees(reach)) continue;
            const float part = room.partFor(reach, *canvas, canvas->order() > fadedBelow) * whole;
            if (part <= 0) continue;
            const float distance = glm::distance(reach.center(), view.position);
            signs.push_back({distance, part, reach, canvas, int(i), room.shownAt(reach)});
        }
    }
    return signs;
}

// Leaves them in the order in which they are drawn: far ones first, and last those that lie on top.
void hideBehindNearer(std::vector<Sign>& signs) {
    // Planes of one canvas, and signs that hang together, don't hide each other.
    const auto isOne = [](const Sign& a, const Sign& b) {
        return a.canvas == b.canvas || hangTogether(a.reach, b.reach);
    };
    std::ranges::stable_sort(signs, std::greater(), &Sign::distance);
    // Despite its name this is the tail, the signs on top; they neither hide others nor are
    // hidden. Among the rest, a nearer sign has its final part before it dims farther ones: where
    // besides() gives 0.3, a nearer one shown in full leaves 0.3 of the far one, a half shown one
    // 0.65.
    const auto below = std::ranges::stable_partition(signs, [](const Sign& sign) { return !sign.canvas->onTop(); });
    // Nearer ones first, as those that are hidden themselves hide nothing.
    for (auto near = below.begin(); near != signs.begin();)
        for (auto far = signs.begin(), nearer = --near; far != nearer; far++)
            if (!isOne(*far, *nearer)) far->part *= lerp(1.f, besides(far->shown, nearer->shown), nearer->part);
}

std::vector<StandingSign> signsIn(const View& view, uint32_t layers) {
    std::vector<Sign> signs = signsBefore(view, layers);
    hideBehindNearer(signs);
    std::vector<StandingSign> standing;
    // The sign is copied, as the list ends with this function, but the view is held by reference
    // and has to outlive the returned calls.
    for (const Sign& sign : signs)
        standing.push_back({sign.reach.center(), glm::length(sign.reach.size()) / 2, sign.canvas->onTop(),
                            [&view, sign] { draw(sign, view); }});
    return standing;
}
} // namespace

vec2 Interface::screenSize() {
    ivec2 size = Screen::size();
    return size.x > 1 ? vec2(size) : Canvas::reference; // nothing says how large it is when nothing is drawn
}
vec4 Interface::safeInsets() { return insets; }
void Interface::setSafeInsets(vec4 now) { insets = now; }

const std::vector<Canvas*>& Interface::canvases() { return running; }
void Interface::add(Canvas* canvas) {
    // The renderer asks for signs only once a canvas in the world has been added.
    if (canvas->inWorld()) worldRenderer().signsIn = signsIn;
    // Goes behind those of equal order: a 5 added to 0, 5, 10 lands just before the 10. Drawing
    // goes through the list forwards and hits() backwards, so both depend on this.
    running.insert(std::ranges::upper_bound(running, canvas->order(), {}, &Canvas::order), canvas);
}
void Interface::remove(Canvas* canvas) { std::erase(running, canvas); }

void Interface::layOut() { Canvas::layOut(running); }

void Interface::draw() {
    painter().begin(ivec2(screenSize()));
    // Plane 0 is enough here, as further planes are made for canvases in the world alone.
    for (const Canvas* canvas : running)
        if (const float part = canvas->order() < fadedBelow ? fadedPart : 1; !canvas->inWorld() && part > 0)
            canvas->draw(painter(), 0, part);
    painter().end();
}

// Holds until the next call. With order 100 and part 0.5, a canvas of order 99 is half seen and
// one of order 100 fully.
void Interface::fadeBelow(int order, float part) {
    fadedBelow = order;
    fadedPart = part;
}

std::vector<Interface::Hit> Interface::hits(vec2 pixel) {
    std::vector<Hit> found;
    for (size_t i = running.size(); i-- > 0;) {
        const auto& items = running[i]->items();
        if (running[i]->inWorld()) continue;
        // A graphic may have gone or been switched off since the layout, hence the checks. One
        // that isn't interactable is still reported, because it stops the touch.
        for (size_t k = items.size(); k-- > 0;)
            if (const Canvas::Item& item = items[k]; item.graphic && item.graphic->running() &&
                                                     item.graphic->touchable() && item.spot.blocksTouches &&
                                                     running[i]->covers(item, pixel))
                found.push_back({item.graphic, item.spot.interactable});
    }
    return found;
}

Ref<SceneObject> Interface::elementAt(vec2 pixel) {
    const std::vector<Hit> found = hits(pixel);
    return found.empty() ? nullptr : &found[0].graphic->object();
}

bool Interface::acceptsTouches(const SceneObject& object) {
    if (!object.active()) return false;
    if (Ref<Button> button = object.get<Button>(); button && !button->interactable()) return false;
    // Begins at the object itself and asks the groups directly, so a change counts at once,
    // without waiting for the next layout. One enabled group that isn't interactable is enough to
    // refuse.
    for (const SceneObject* above = &object; above; above = above->parent().get())
        if (Ref<CanvasGroup> group = above->get<CanvasGroup>(); group && group->enabled() && !group->interactable())
            return false;
    return true;
}

// Runs without an open screen too, so that elements have places even when nothing is drawn.
static const Frame::Part placing(Phase::Layout, Interface::layOut);
static const Frame::Part drawing(
    Phase::Draw,
    [] {
        if (Screen::isOpen()) Interface::draw();
    },
    100); // over the world
