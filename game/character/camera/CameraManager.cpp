#include "game/character/camera/CameraManager.h"

#include "engine/base/Clock.h"
#include "engine/base/StaticBus.h"
#include "game/character/base/CharacterBase.h"
#include "game/character/base/CharacterEvents.h"

DESCRIBE(CameraManager) {
    NEEDED(_freeLook)
    FIELDS(_offset)
}

void CameraManager::onCreate() {
    SingletonComponent::onCreate();
    StaticBus<Event_Camera_LookPlayer>::Subscribe(
        this, [this](Event_Camera_LookPlayer& event) { LookAt(event.Character).forget(); });
    // Who lies in a corner is seen all the same.
    StaticBus<Event_Character_Death>::Subscribe(
        this, [this](Event_Character_Death& event) { SetCollides(event.Character, false); });
    StaticBus<Event_Character_PostRevive>::Subscribe(
        this, [this](Event_Character_PostRevive& event) { SetCollides(event.Character, true); });
}

void CameraManager::SetCollides(Ref<CharacterBase> character, bool collides) {
    if (character && character->IsPlayer()) _freeLook->setCollides(collides);
}

void CameraManager::UpdateInput(vec2 input) {
    bool isControllable = true;
    IsControllable(isControllable);
    if (!isControllable) return;
    // The rig turns by the second, a finger by its way, however long the frame took.
    constexpr float usual = 1 / 60.f;
    const float dt = gameClock.deltaTime;
    _freeLook->push(dt > 0 ? input * usual / dt : vec2(0));
}

void CameraManager::Place(vec3 position) {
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
    if (!character) co_return;
    const vec3 position = character->object().toWorld(_offset);
    co_await nextFrame();
    Place(position);
}
