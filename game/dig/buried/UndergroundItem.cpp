#include "game/dig/buried/UndergroundItem.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/physics/Collider.h"
#include "engine/tween/TweenSteps.h"

DESCRIBE(UndergroundItemBase) {}

void UndergroundItemBase::OnSpawn() {
    Tween::killAll(&object());
    object().setLocalScale(vec3(1));
    isBeingDestroyed = false;
    out = bare = 0;
}

void UndergroundItemBase::ShowOnCut(const EarthCut& earth, vec3 finder, bool isSeen) {
    if (isBeingDestroyed) return;
    constexpr float appears = 4, comesOut = 3; // times a second
    out = moveTowards(out, isSeen ? 1 : 0, gameClock.deltaTime * appears);
    object().setActive(out > 0);
    if (out == 0) return;
    const vec3 onCut = earth.onCut(_place);
    const bool isFree = earth.toHole(onCut) == 0;
    bare = moveTowards(bare, isFree ? 1 : 0, gameClock.deltaTime * comesOut);
    const float back = earth.before(finder); // the cut lies before him
    object().setPosition(onCut + earth.toEye() * (back * bare));
    object().setRotation(lookRotation(earth.toEye()) * angleAxis(_tilt, axisForward));
    const float scale = std::max(0.05f, ease(Ease::OutBack, out));
    object().setLocalScale(vec3(scale));
    get<SphereCollider>()->setCenter(axisForward * (back * (1 - bare) / scale)); // felt where he is
}

void UndergroundItemBase::OnTriggerEnterFunc(CVK_Character& character) {
    if (character.IsPlayer() && !isBeingDestroyed && Collect(character)) DestroyItem();
}

void UndergroundItemBase::DestroyItem() {
    isBeingDestroyed = true;
    sequence()
        .append(scaleTo(&object(), 1.35f, 0.15f).ease(Ease::OutBack))
        .append(scaleTo(&object(), 0, 0.15f).ease(Ease::InBack))
        .onComplete([this] { SpawnPool::Despawn(&object()); })
        .endWith(this);
}
