/*
 * Turns objects to the camera after each frame and, where configured, scales them to stay readable
 * and moves them into the picture. One manager is made before the first scene and kept across
 * scenes. Components enter its list when enabled and leave it when disabled, and it calls LookAt()
 * on each with the camera it holds.
 */
#include "game/core/effects/LookAtCamera.h"

#include "engine/base/Log.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Application.h"

DESCRIBE(LookAtCamera) { FIELDS(_direction, _wholeFrom, _largest, _staysInPicture) }
DESCRIBE(LookAtCameraManager) { d.order(200); }

Ref<LookAtCameraManager> LookAtCameraManager::_instance;
std::vector<Ref<LookAtCamera>> LookAtCameraManager::_targets;
Ref<SceneObject> LookAtCameraManager::_cam;
static const Application::StartHook start(Application::Start::BeforeFirstScene, LookAtCameraManager::Init);

void LookAtCamera::onEnable() {
    // LookAt() works from this scale and place, and onDisable() restores what was changed.
    // Otherwise the next enabling would take altered values for the original ones.
    _scale = object().localScale();
    _place = object().localPosition();
    LookAtCameraManager::Register(this);
}
void LookAtCamera::onDisable() {
    if (_wholeFrom > 0) object().setLocalScale(_scale);
    if (_staysInPicture) object().setLocalPosition(_place);
    LookAtCameraManager::Unregister(this);
}

// Grows with distance, then shrinks to nothing near the left and right edges. With _wholeFrom 10
// and _largest 1.5, a distance of 20 gives 1.5; at x = 940 of 1000 pixels aside is 0.88, halfway
// through the fade, which leaves 0.75. _wholeFrom must be above 0, as LookAt() checks.
float LookAtCamera::Readable(const View& view) const {
    const float aside = std::abs(view.toScreen(object().position()).x / view.pixels.x * 2 - 1);
    const float distance = glm::distance(view.position, object().position());
    return std::min(distance / _wholeFrom, _largest) * (1 - glm::smoothstep(0.84f, 0.92f, aside));
}

void LookAtCamera::StayInPicture(const View& view) {
    constexpr vec2 part{0.28f, 0.24f}; // of the picture, from its middle: there are no buttons
    // Begins from the remembered place each time, or the shifts would add up from frame to frame.
    object().setLocalPosition(_place);
    const vec3 seen = glm::inverse(view.rotation) * (object().position() - view.position);
    const float height = view.heightAt(seen.z), width = height * view.pixels.x / view.pixels.y;
    const float x = glm::clamp(seen.x / width, -part.x, part.x);
    // In the middle the limit is -0.28 and at either side 0, so it stays below part.y and the
    // clamp is valid.
    const float lowest = std::abs(x) - part.x; // the farther aside, the higher: both thumbs lie below
    const float y = glm::clamp(seen.y / height, lowest, part.y);
    const vec2 inside(x * width, y * height);
    // Moves it only across the picture and keeps its depth. Behind the camera it stays at its own
    // place.
    if (seen.z > 0) object().setPosition(object().position() + view.rotation * vec3(inside - vec2(seen), 0));
}

void LookAtCamera::LookAt(Ref<SceneObject> cam) {
    const View view = cam->get<Camera>()->view(); // in great moments that isn't where it stands
    // Comes before scaling and turning, since both go by the position that this sets.
    if (_staysInPicture) StayInPicture(view);
    if (_wholeFrom > 0) object().setLocalScale(_scale * Readable(view));
    if (_direction == Direction::Picture) return object().setRotation(view.rotation);
    vec3 way = view.position - object().position();
    if (_direction == Direction::Y) way.y = 0;
    if (_direction == Direction::XY) way.z = 0;
    if (_direction == Direction::YZ) way.x = 0;
    // The object's forward axis points away from the camera. When hardly any way is left, as with
    // Y and a camera straight above, there is no direction to take and the last rotation stays.
    if (glm::dot(way, way) >= 0.0001f) object().setRotation(lookRotation(-normalized(way)));
}

void LookAtCameraManager::Init() {
    if (_instance) return;
    Ref<SceneObject> object = SceneObject::create("[LookAtCameraManager]");
    object->keepAcrossScenes();
    _instance = object->add<LookAtCameraManager>();
}
void LookAtCameraManager::Register(Ref<LookAtCamera> target) {
    if (target && std::ranges::find(_targets, target) == _targets.end()) _targets.push_back(target);
}
void LookAtCameraManager::Unregister(Ref<LookAtCamera> target) { std::erase(_targets, target); }

void LookAtCameraManager::onAfterFrame() {
    // The main camera is looked up only while none is held.
    if (Ref<Camera> camera = _cam ? nullptr : Camera::main()) _cam = &camera->object();
    if (!_cam) return;
    // Drops targets that are gone. One that throws is dropped too, so it doesn't fail again each
    // frame; enabling it anew brings it back. LookAt() must not enable or disable targets, as that
    // would change the list during this pass.
    std::erase_if(_targets, [](Ref<LookAtCamera>& target) {
        try {
            if (target) target->LookAt(_cam);
            return !target;
        } catch (const std::exception& e) {
            logWarning(std::string("[LookAtCameraManager] Exception when LookAt: ") + e.what());
            return true;
        }
    });
}
