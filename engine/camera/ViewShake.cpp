/*
 * Blows go into a list of fading swings, which a part of each frame's end ages by the game's
 * clock, thins out and turns into one offset for the main camera: the strongest swing's, plus the
 * noise of the best view.
 */
#include "engine/camera/ViewShake.h"

#include "engine/base/Clock.h"
#include "engine/camera/CameraView.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"

namespace {
struct Swing {
    float strength, pace, fade, time = 0;
    float left() const { return strength * std::exp(-time / fade); }
};
std::vector<Swing> swings;
float trembled = 0; // swings of the view's own noise, whose pace may change

// First down, as the ground gives way, then to all sides.
vec3 swing(float turns) {
    const float t = turns * 2 * glm::pi<float>();
    return {0.45f * std::sin(t * 0.73f), -std::sin(t), 0};
}
} // namespace

void ViewShake::hit(float strength, float pace, float fade, vec3 place) {
    Ref<Camera> eye = Camera::main();
    if (!eye) return;
    // Half is felt at 24.5 m: 1 - 15.5 / 31.
    const float felt = 1 - clamp01((glm::distance(eye->object().position(), place) - 9) / 31);
    if (felt > 0) swings.push_back({strength * felt, pace, std::max(fade, 1e-3f)});
}

static void shakeView() {
    for (Swing& swing : swings) swing.time += gameClock.deltaTime;
    std::erase_if(swings, [](const Swing& swing) { return swing.left() < 0.002f; });
    Ref<Camera> eye = Camera::main();
    if (!eye) return swings.clear();
    vec3 shake(0);
    if (auto strongest = std::ranges::max_element(swings, {}, &Swing::left); strongest != swings.end())
        shake = swing(strongest->time * strongest->pace) * strongest->left();
    if (Ref<CameraView> view = CameraView::best()) {
        // Summed up frame by frame, so that a change of pace doesn't make it jump. Wrapping at 100
        // turns shows no seam, as the two sines in swing() have then done 100 and 73 whole waves.
        trembled = wrap(trembled + view->noise().y * gameClock.deltaTime, 100);
        shake += swing(trembled) * view->noise().x;
    }
    eye->setShake(shake);
}
static const Frame::Part part(Phase::FrameEnd, shakeView);
