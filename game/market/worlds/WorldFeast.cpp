/*
 * Opens the card's lock at once and, 0.4 seconds later, lets a copy of its picture and name leap
 * from the card to the popup's window, with an effect. The card must lie in a Popup and contain a
 * "Picture" and a "Name".
 */
#include "game/market/worlds/WorldFeast.h"

#include "engine/scene/Template.h"
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/Popup.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/goods/RewardLeap.h"

static void leapOut(SceneObject& card) {
    const Ref<SceneObject> picture = card.find("Picture"), window = &card.getAbove<Popup>()->object();
    const Ref<SceneObject> world = World::instantiate(Template::load("templates/market/opened_world"), window);
    world->get<RewardLeap>()->Show(picture->get<Image>()->sprite(), card.find("Name")->get<Text>()->text(),
                                   picture->position(), window->position());
    Impact::play("great_prize", window->position());
}

void celebrateWorld(SceneObject& card) {
    ButtonAnswer::Opened(card);
    constexpr float bursts = 0.4f; // seconds
    // The wait outlasts this call, so it holds a Ref; endWith ties it to the card, without which
    // there is nothing to leap from.
    delayedCall(bursts, [card = Ref<SceneObject>(&card)] { leapOut(*card); }, true).endWith(&card);
}
