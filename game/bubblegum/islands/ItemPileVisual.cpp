/*
 * Moves a pile's picture through its cycle: two endless tweens while it idles, a punch and then
 * hiding when OnItemPileCollected fires, and a task that waits for the pile to be back and grows
 * the picture until it idles again. The endless tweens are kept in fields, as they have to be
 * killed before the picture is moved otherwise.
 */
#include "game/bubblegum/islands/ItemPileVisual.h"

#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(ItemPileVisual) {
    NEEDED(itemVisual)
    FIELDS(bobHeight, bobDuration, rotationSpeed, collectionParticles, collectionSound, collectionAnimationDuration)
    FIELDS(respawnAnimationDuration)
}

void ItemPileVisual::onCreate() {
    _itemPileGameLogic = get<ItemPileGameLogic>();
    _originalPosition = object().position();
}

void ItemPileVisual::onFirstFrame() {
    _itemPileGameLogic->OnItemPileCollected.add(this, [this] { PlayCollection(); });
    Idle();
}

void ItemPileVisual::onDestroy() {
    _bobTween.kill();
    _rotationTween.kill();
}

void ItemPileVisual::Idle() {
    _bobTween = tween(moveAxisTo(itemVisual, Axis::Y, _originalPosition.y + bobHeight, bobDuration, Space::World)
                          .ease(Ease::InOutSine)
                          .loops(-1, LoopKind::BackAndForth));
    // At 45 degrees a second a full turn takes 360 / 45 = 8 seconds.
    _rotationTween =
        tween(rotateTo(itemVisual, {0, 360, 0}, 360 / rotationSpeed, TurnKind::OwnAxes).ease(Ease::Linear).loops(-1));
}

void ItemPileVisual::PlayCollection() {
    _bobTween.kill();
    _rotationTween.kill();
    if (collectionParticles) collectionParticles->play();
    if (collectionSound) collectionSound->PlayAudioCue();
    tween(punchScale(itemVisual, vec3(1.5f), collectionAnimationDuration).ease(Ease::OutBack))
        .endWith(itemVisual)
        .onComplete([visual = itemVisual] { visual->setActive(false); });
    WaitForRespawn().forget();
}

Task<> ItemPileVisual::WaitForRespawn() {
    // A pile that is gone counts as not yet back, so nothing is shown for it.
    co_await until([pile = _itemPileGameLogic] { return pile && !pile->IsCollected(); });
    itemVisual->setActive(true);
    // The bob may have been killed at any height; without this the next one would swing from
    // there, say between 0.3 and 0.5 metres, and not from 0.
    itemVisual->setPosition(_originalPosition);
    itemVisual->setLocalScale(vec3(0));
    tween(scaleTo(itemVisual, 1, respawnAnimationDuration).ease(Ease::OutBack)).endWith(itemVisual).onComplete([this] {
        Idle();
    });
}

} // namespace Game::Pelodrin::ItemPiles
