/*
 * Carries a buried item from its place in the earth to the hands of its finder and back into the
 * pool. ShowOnCut moves it by the frame time, through out, bare and free: it appears, comes out of
 * the earth, hangs and flies to him. A touch reaches OnPlayerEnter, where a derived class may call
 * DestroyItem; from then on the tweens own the transform, until the despawn resets everything for
 * the next use.
 */
#include "game/dig/buried/UndergroundItem.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"

DESCRIBE(UndergroundItemBase) {
    FIELDS(itemID, isActive)
    OPERATIONS(Activate, Deactivate, DestroyItem, ResetItemState)
}

void UndergroundItemBase::Initialize() {
    // A reset leaves the ID alone, so a pooled item keeps it from one use to the next.
    if (itemID.empty()) itemID = Guid::create().text();
}

void UndergroundItemBase::Activate() {
    isActive = true;
    object().setActive(true);
}

void UndergroundItemBase::OnDespawn() {
    // Tweens go first, or one could still write to the scale that the reset has just restored.
    Tween::killAll(&object());
    isBuried = false;
    ResetItemState();
}

float UndergroundItemBase::Deep() const {
    const Ref<EarthCut> earth = EarthCut::present();
    return earth ? glm::clamp(earth->depthOf(_place.y) / earth->depth(), 0.f, 1.f) : 0;
}

void UndergroundItemBase::ResetItemState() {
    isActive = true;
    isPlayerNearby = isBeingDestroyed = isDugOut = false;
    out = bare = free = seen = 0;
    for (const Ref<ModelRenderer>& part : object().getAllBelow<ModelRenderer>())
        part->setHeroPart(HeroPart::None); // as long as it went along with its finder, it was his
    object().setLocalScale(vec3(1));
    object().setLocalRotation(noRotation);
}

static bool IsInPicture(vec3 place) {
    const Ref<Camera> camera = Camera::main();
    // Without a camera everything counts as seen, so that an item can still become touchable.
    if (!camera) return true;
    const View view = camera->view();
    const vec2 at = vec2(view.toScreen(place)) / view.pixels;
    return at.x > 0 && at.x < 1 && at.y > 0 && at.y < 1;
}

constexpr float waits = 0.5f, comes = 0.8f; // seconds that it hangs in the air, and flies to him

bool UndergroundItemBase::IsComing() const {
    constexpr float touched = 0.2f; // seconds; what he has no room for stays there
    // The three add up to 1.5 seconds. An item that was not taken by then no longer counts as
    // coming.
    return isBeingDestroyed || (isDugOut && free < waits + comes + touched);
}

void UndergroundItemBase::ShowOnCut(const EarthCut& earth, vec3 finder, bool isSeen) {
    if (isBeingDestroyed) return;
    constexpr float appears = 4, comesOut = 3; // times a second
    if (out == 0 && isSeen) {
        _spot = earth.strewnAt(_place);
        for (const Ref<ModelRenderer>& part : object().getAllBelow<ModelRenderer>(true))
            part->setGivesWay(false); // whoever steps up to it sees what he is about to have
        Appear();
    }
    out = moveTowards(out, isSeen ? 1 : 0, gameClock.deltaTime * appears);
    object().setActive(out > 0);
    // Once it is hidden the wait starts over, so it hangs in the air again before it flies.
    if (out == 0) return void(free = 0);
    const vec3 onCut = SeenAt(earth);
    bare = moveTowards(bare, isDugOut ? 1 : 0, gameClock.deltaTime * comesOut);
    const float back = earth.before(finder);              // the cut lies before him
    constexpr float pace = 2.4f, high = 0.14f, rocks = 9; // radians a second, metres, degrees
    const float wave = gameClock.time * pace + _place.x + _place.y, floats = ease(Ease::InOutSine, bare);
    const vec3 hangs = onCut + earth.toEye() * (back * bare) + axisUp * (high * floats * std::sin(wave));
    if (bare == 1) free += gameClock.deltaTime;
    constexpr float over = 1.9f; // metres
    // With free at 0.5 s this is 0, at 0.9 s it is 0.5 and at 1.3 s it is 1. The easing squares
    // it, so halfway in time it has covered a quarter of the way.
    const float way = glm::clamp((free - waits) / comes, 0.f, 1.f);
    object().setPosition(lerp(hangs, finder + axisUp * over, ease(Ease::InQuad, way)));
    const float tilt = lerp(_tilt, rocks * std::sin(wave / 2), floats);
    object().setRotation(lookRotation(earth.toEye()) * angleAxis(tilt, axisForward));
    constexpr float nearer = 0.75f; // of its size: there it would look larger, and hide who digs beside him
    // The lower limit also keeps the division by scale below from meeting zero.
    const float scale = std::max(0.05f, ease(Ease::OutBack, out) * lerp(1.f, nearer, floats));
    object().setLocalScale(vec3(scale));
    Ref<SphereCollider> touched = get<SphereCollider>();
    // The centre is in the item's own units, hence the division: with back 2, bare 0.5 and scale
    // 0.8 it is 1.25, which is 1 metre in the world. As the item itself comes nearer, the offset
    // shrinks to 0.
    touched->setCenter(axisForward * (back * (1 - bare) / scale)); // felt where he is
    constexpr float glimpse = 0.3f;                                // seconds
    if (IsInPicture(object().position())) seen += gameClock.deltaTime;
    touched->setEnabled(isDugOut && seen > glimpse);
}

void UndergroundItemBase::OnTriggerEnterFunc(CVK_Character& character) {
    if (!isActive || !character.IsPlayer()) return;
    isPlayerNearby = true;
    // The item's own answer comes before the listeners, so they may find it already being
    // destroyed.
    OnPlayerEnter(&character.object());
    OnPlayerEntered(&character.object());
}

void UndergroundItemBase::OnTriggerExitFunc(CVK_Character& character) {
    if (!isActive || !character.IsPlayer()) return;
    isPlayerNearby = false;
    OnPlayerExit(&character.object());
    OnPlayerExited(&character.object());
}

void UndergroundItemBase::DestroyItem() {
    // A second call ends here, so there is one parade and one despawn. The flag also makes
    // ShowOnCut let go of the position and scale that the tweens now change.
    if (std::exchange(isBeingDestroyed, true)) return;
    Tween::killAll(&object());
    Tween end = sequence();
    Parade(end);
    end.append(scaleTo(&object(), 1.35f, 0.15f).ease(Ease::OutBack))
        .append(scaleTo(&object(), 0, 0.15f).ease(Ease::InBack))
        .onComplete([this] { SpawnPool::Despawn(&object()); })
        .endWith(this);
}
