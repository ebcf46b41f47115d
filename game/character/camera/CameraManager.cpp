/*
 * Steers the scene's orbit rig by finger input, by direct calls and by events on the static buses.
 * Most placing runs through Place, which forces a position and looks at the rig's target from
 * there. The static calls go through Instance and do nothing without a manager. Cuts and glides
 * share the director's one blend setting, so each reads the usual blend first and GlideBack
 * restores it at the end.
 */
#include "game/character/camera/CameraManager.h"

#include "engine/base/Clock.h"
#include "engine/base/StaticBus.h"
#include "game/character/base/CharacterBase.h"
#include "game/character/base/CharacterEvents.h"
#include "game/character/camera/CameraTutorial.h"

DESCRIBE(CameraManager) {
    NEEDED(_freeLook)
    FIELDS(_brain, _offset, _cameraTutorial)
    d.ignored("camera"); // the one that looks
}

void CameraManager::onCreate() {
    SingletonComponent::onCreate();
    StaticBus<Event_Camera_LookPlayer>::Subscribe(
        this, [this](Event_Camera_LookPlayer& event) { LookAt(event.Character).forget(); });
    StaticBus<Event_Camera_ForceOffset>::Subscribe(
        this, [this](Event_Camera_ForceOffset& event) { Place(event.Target->position() + event.Offset); });
    // Who lies in a corner is seen all the same.
    StaticBus<Event_Character_Death>::Subscribe(
        this, [this](Event_Character_Death& event) { SetCollides(event.Character, false); });
    // Undoes what the death event switched off, so the two belong together.
    StaticBus<Event_Character_PostRevive>::Subscribe(
        this, [this](Event_Character_PostRevive& event) { SetCollides(event.Character, true); });
    // Read before anything swaps it, since FallBackBlend returns to this value.
    if (_brain) _defaultBlend = _brain->blend();
}
void CameraManager::onDestroy() {
    SingletonComponent::onDestroy();
    FallBackBlend();
}

void CameraManager::SetCollides(Ref<CharacterBase> character, bool collides) {
    // Other characters die and revive on the same buses, and must not change the player's camera.
    if (character && character->IsPlayer()) Collider()->setCollides(collides);
}

void CameraManager::UpdateInput(vec2 input) {
    bool isControllable = true;
    // Listeners get the flag by reference; with none of them it stays true and the view turns.
    IsControllable(isControllable);
    if (isControllable) Turn(input);
}
void CameraManager::Turn(vec2 input) {
    // The rig turns by the second, a finger by its way, however long the frame took.
    constexpr float usual = 1 / 60.f;
    const float dt = gameClock.deltaTime;
    // Cancels the rig's own factor of dt. A way of 12 in a frame of 1/30 s is pushed as 6, and 6 /
    // 30 equals 12 / 60. A frame without time pushes nothing, which also avoids dividing by zero.
    _freeLook->push(dt > 0 ? input * usual / dt : vec2(0));
}

void CameraManager::Place(vec3 position) {
    // Without a target it looks along the world's forward axis.
    const vec3 way = _freeLook->target() ? _freeLook->target()->position() - position : axisForward;
    _freeLook->forcePose(position, lookRotation(way));
}
void CameraManager::ResetCamera(Ref<SceneObject> player) { Place(player->toWorld(_offset)); }
void CameraManager::CameraWin(Ref<SceneObject> player) {
    Place(player->toWorld({0, 7, 10}));
    UpdateYAxis(0.5f);
}

// The player has just been put elsewhere: where he stands at the end of the frame counts.
Task<> CameraManager::LookAt(Ref<CharacterBase> character) {
    if (!character || !character->object().active()) co_return;
    co_await endOfFrame();
    // He may have gone during the wait, so the reference is asked again before it is used.
    if (!character) co_return;
    const vec3 position = character->object().toWorld(_offset);
    // The position is already taken, so what he moves in the next frame no longer changes it.
    co_await nextFrame();
    Place(position);
}

void CameraManager::SetPositionAndRotation(vec3 position, quat rotation) {
    // Everything is handed over as parameters, which live in the coroutine's frame. Captures would
    // be gone with the lambda once this statement ends, before the next frame comes.
    [](Ref<CameraManager> self, vec3 position, quat rotation) -> Task<> {
        co_await nextFrame();
        self->_freeLook->forcePose(position, rotation);
    }(this, position, rotation)
                                                                     .forget();
}

// ---- other views ----

void CameraManager::SetActive(bool isActive) {
    if (auto manager = Instance()) manager->_freeLook->setEnabled(isActive);
}
void CameraManager::SwapBlendType(float duration, Ease style) {
    if (_brain) _brain->setBlend({style, duration});
}
void CameraManager::FallBackBlend() {
    if (_brain) _brain->setBlend(_defaultBlend);
}

void CameraManager::JumpScareCamera(Ref<CameraView> vCam, float duration, float blendDuration, Ease style) {
    if (auto manager = Instance()) manager->CutTo(vCam, duration, {style, blendDuration}).forget();
}
Task<> CameraManager::CutTo(Ref<CameraView> view, float duration, CameraBlend back) {
    // Must be read before the next line sets the blend to 0, or GlideBack would restore a hard
    // cut.
    const CameraBlend usual = _brain ? _brain->blend() : _defaultBlend;
    SwapBlendType(0, Ease::Linear);
    Deactive();
    view->object().setActive(true);
    co_await seconds(duration);
    co_await GlideBack(view, back, usual);
}

void CameraManager::FallbackFreeLook(Ref<CameraView> current, float blendDuration, Ease style) {
    Ref<CameraManager> manager = Instance();
    if (!manager) return;
    // Puts the rig behind its target first, so that the glide ends there.
    manager->ResetCamera();
    const CameraBlend usual = manager->_brain ? manager->_brain->blend() : manager->_defaultBlend;
    manager->GlideBack(current, {style, blendDuration}, usual).forget();
}
Task<> CameraManager::GlideBack(Ref<CameraView> from, CameraBlend blend, CameraBlend usual) {
    // The blend has to be set before the views change, and the usual one returns only after the
    // glide has had its time.
    SwapBlendType(blend.seconds, blend.ease);
    if (from) from->object().setActive(false);
    Active();
    co_await seconds(blend.seconds);
    SwapBlendType(usual.seconds, usual.ease);
}
