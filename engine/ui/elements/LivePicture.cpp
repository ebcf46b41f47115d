/*
 * Films what stands on a private stage and shows it as a picture in the interface. draw() only
 * notes the size it wants and shows the last texture; film() runs in a later frame's Draw phase,
 * takes that wish and renders. So the first draw shows nothing yet, and a picture that isn't drawn
 * costs no filming. Enabled pictures are found through the list `shown`.
 */
#include "engine/ui/elements/LivePicture.h"

#include "engine/render/gpu/Screen.h"
#include "engine/render/world/StageLayer.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/paint/Painter.h"

DESCRIBE(LivePicture) { FIELDS(_height, _ground) }

namespace {
constexpr vec3 firstStage{0, -5000, -500}; // where nobody else is
constexpr float stageDistance = 100;       // nobody is in his neighbour's picture

std::vector<LivePicture*> shown;
const Frame::Part filming(
    Phase::Draw,
    [] {
        for (LivePicture* picture : shown) picture->film();
    },
    -14); // models have been shown, the scene isn't drawn yet
} // namespace

void LivePicture::onCreate() {
    static int number = 0;
    _stage = SceneObject::create("Stage");
    _stage->setLayer(stageLayer);
    // Sixteen places in a row, from z -500 to -2000, then the first is used again.
    _stage->setPosition(firstStage - vec3(0, 0, float(number++ % 16) * stageDistance));
}
void LivePicture::onDestroy() { World::destroy(_stage); }
void LivePicture::onEnable() { shown.push_back(this); }
void LivePicture::onDisable() { std::erase(shown, this); }

bool LivePicture::isAwaited() {
    return std::ranges::any_of(
        shown, [](const LivePicture* one) { return std::min(one->wanted.x, one->wanted.y) >= 1 && !one->texture; });
}

void LivePicture::film() {
    // Takes the wish away: without another draw() there is no further filming.
    const ivec2 size(std::exchange(wanted, vec2(0)));
    if (size.x < 1 || size.y < 1 || !Screen::isOpen()) return;
    // What was made in an earlier session of the screen can't be used in this one, so it is made
    // anew, as it is for another size. `finished` draws into `texture` and therefore comes after
    // it.
    if (session != Screen::session() || smooth.size() != size) {
        session = Screen::session();
        smooth = Framebuffer(size, 4, true);
        texture = std::make_unique<Texture>(size, Texture::Rgba8);
        finished = Framebuffer(*texture);
    }
    constexpr float far = 8;
    View view;
    view.pixels = vec2(size);
    view.rotation = fromEuler(7, 0, 0);
    // Aims at the middle of what is seen and steps back from there. With a height of 1.8 and a
    // ground of 0.2 that is 0.7 above the stage, so about -0.2 to 1.6 is in the picture.
    view.position = _stage->position() + vec3(0, _height / 2 - _ground, 0) - view.rotation * axisForward * far;
    // Just wide enough for _height at that distance: 1.8 from 8 away gives about 12.8 degrees.
    view.fieldOfView = glm::degrees(2 * std::atan(_height / 2 / far));
    view.far = 2 * far;
    Look look;
    // The sun turns with the eye, so the light always comes from the same side of the picture.
    look.toSun = view.rotation * look.toSun;
    look.fogDensity = 0;
    PictureQuality& quality = worldRenderer().quality;
    const bool shadows = std::exchange(quality.shadows, false); // a map of them would cost more than all the rest
    worldRenderer().film(smooth, finished, view, look, 1u << stageLayer);
    // The renderer is shared with the world, which needs its own setting back.
    quality.shadows = shadows;
}

void LivePicture::draw(Painter& painter, const Spot& spot) {
    // Asks for the next draw at once, since that is what orders the next film.
    redraw();
    wanted = glm::round(spot.box.size() * Canvas::scaleFor(Interface::screenSize()));
    if (texture && session == Screen::session())
        painter.picture(*texture, spot.box, {{0, 1}, {1, 0}}, color()); // its rows begin at the bottom
}
