/*
 * Keeps the enabled cameras in one list, sorted by order, and builds a fresh View from a camera's
 * fields whenever one is needed. Drawing, sights and the measurements of the picture all start
 * from that View. What the hero is led to is static, so every camera shares it, along with the
 * time at which it came or went.
 */
#include "engine/render/world/Camera.h"

#include "engine/base/Clock.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/SceneLook.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Frame.h"

DESCRIBE(Camera) { FIELDS(_fieldOfView, _orthographicSize, _near, _far, _layers, _order, _look) }

namespace {
std::vector<Camera*> cameras; // in the order of drawing
}

Ref<Camera> Camera::main() {
    for (Camera* camera : cameras)
        if (camera->object().tag() == "MainCamera") return camera;
    return nullptr;
}

void Camera::onEnable() {
    if (!_look.empty()) ownLook = Look::load(_look);
    // upper_bound puts a camera behind those of equal order, so among equals the one enabled last
    // draws on top.
    cameras.insert(std::ranges::upper_bound(cameras, _order, {}, &Camera::_order), this);
}

void Camera::onDisable() { std::erase(cameras, this); }

View Camera::view() const {
    const Eye eye = pictureEye.value_or(Eye{object().position(), object().rotation()});
    View view;
    view.rotation = eye.rotation;
    view.position = eye.position + eye.rotation * shake;
    view.fieldOfView = _fieldOfView;
    view.orthographicSize = _orthographicSize;
    // With _far at 5000, near becomes 0.5 even if _near is 0.1.
    view.near = std::max(_near, _far / 10'000);
    view.far = _far;
    view.pixels = vec2(Screen::size());
    if (!pictureEye || !pictureEye->leavesHero) view.hero = hero;
    view.hero.isAlone = pictureEye.has_value();
    // Remembered for the time after the goal is gone, while led still sinks to 0.
    if (goal) view.hero.goal = lastGoal = goal->position();
    view.hero.lastGoal = lastGoal;
    constexpr float moment = 0.4f; // seconds
    const float passed = clamp01(float(gameClock.time - ledSince) / moment);
    // A tenth of a second after a goal appears this is 0.25, and as long after it went, 0.75.
    // Before the first goal ledSince is minus infinity, which makes passed 1 and led 0.
    view.hero.led = goal ? passed : 1 - passed;
    return view;
}

void Camera::leadHero(const Ref<SceneObject>& to) {
    // Going from one goal straight to another doesn't start the moment again.
    if (bool(to) != bool(goal)) ledSince = gameClock.time;
    goal = to;
}

std::vector<Camera::Sight> Camera::sights() {
    std::vector<Sight> sights;
    for (const Camera* camera : cameras)
        sights.push_back({camera->view(), Frustum(camera->view()), camera->_layers.bits});
    return sights;
}

void Camera::drawAll() {
    if (!Screen::isOpen()) return;
    // A stage with a backdrop of its own hides the world, which needn't be drawn then.
    const auto stage = std::find_if(cameras.rbegin(), cameras.rend(), [](auto* c) { return c->ownLook.backdrop > 0; });
    // The search ran backwards, so it found the topmost such stage; base() points one past it,
    // hence the step back. Cameras before it are skipped, those after it still draw over it.
    for (auto next = stage == cameras.rend() ? cameras.begin() : stage.base() - 1; next != cameras.end(); next++)
        worldRenderer().draw((*next)->view(), (*next)->_look.empty() ? SceneLook::now() : (*next)->ownLook,
                             (*next)->_layers.bits);
    worldRenderer().finish();
}

// The player's picture, small enough to be counted.
static View smallView(const Camera& eye) {
    TerrainRenderer::showPresent();
    ModelRenderer::showAll();
    View view = eye.view();
    // Both sides shrink by the same factor: 1920 by 1080 becomes 320 by 180.
    view.pixels = glm::round(view.pixels * 320.0f / view.pixels.x);
    return view;
}

std::optional<float> Camera::heroSeen(HeroPart part) {
    const Ref<Camera> eye = main();
    if (!eye) return {};
    return worldRenderer().heroSeen(smallView(*eye), SceneLook::now(), eye->_layers.bits, part);
}

float Camera::nearShare(float metres) {
    const Ref<Camera> eye = main();
    // Without a player's camera the share is 0, where heroSeen gives none.
    return eye ? worldRenderer().nearShare(smallView(*eye), SceneLook::now(), eye->_layers.bits, metres) : 0;
}

float Camera::shareBefore(const View& view) const {
    ModelRenderer::showAll();
    return worldRenderer().models.shareBefore(view, _layers.bits);
}

static const Frame::Part counting(Phase::Draw, [] { gpuStats() = {}; }, -100);
static const Frame::Part drawing(Phase::Draw, [] { Camera::drawAll(); }, -10);
