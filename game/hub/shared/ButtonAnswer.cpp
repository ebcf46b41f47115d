/*
 * Answers a press with an impact at the place it concerns, or with a shaken button and a sound
 * when it is refused. Opened() and Grown() first put their own effect on the card and then play
 * the same impact, Opened() after a delay.
 */
#include "game/hub/shared/ButtonAnswer.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/kit/Motion.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/hub/shared/FactoryAudio.h"
#include "game/hub/shared/FactoryPrototype.h"

void ButtonAnswer::Bought(SceneObject& place) { Impact::play("buy", place.position(), {.figure = &place}); }

void ButtonAnswer::Opened(SceneObject& card) {
    World::instantiate(FactoryPrototype::Opened(), &card);
    constexpr float shaking = 0.25f; // seconds, before it bursts
    delayedCall(
        shaking, [card = Ref<SceneObject>(&card)] { Impact::play("opened", card->position(), {.figure = card}); }, true)
        .endWith(&card);
    // A card may lack a "Go", but one that is there must carry a Motion.
    if (auto go = card.find("Go")) go->get<Motion>()->setEnabled(true);
}

void ButtonAnswer::Grown(SceneObject& card) {
    World::instantiate(FactoryPrototype::Grown(), &card);
    Impact::play("opened", card.position(), {.figure = &card});
}

void ButtonAnswer::Refused(Ref<Button> button) {
    button->shakeHead();
    AudioManager::Play(FactoryAudio::uiRefused(), false);
}
