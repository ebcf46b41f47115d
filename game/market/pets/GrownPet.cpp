/*
 * Two copies of the card's picture leap onto it from left and right; 0.3 seconds later the card
 * answers and a large one leaps out of it. All of them hang on the popup round the card, so the
 * card must lie in one.
 */
#include "game/market/pets/GrownPet.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Image.h"
#include "game/core/popups/Popup.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/goods/RewardLeap.h"
#include "game/market/pets/LivingPet.h"

void ShowGrownPet(SceneObject& card, bool isChosen) {
    constexpr float aside = 0.2f, hops = 0.3f; // of the screen's height; seconds
    constexpr float inwards = 0.3f;            // of the way to the bag's middle: large, it would hang over its edge
    const Ref<Popup> bag = card.getAbove<Popup>();
    const auto show = [bag, card = Ref<SceneObject>(&card)](const std::string& leap, vec3 from, vec3 to) {
        World::instantiate(Template::load("templates/" + leap), &bag->object())
            ->get<RewardLeap>()
            ->Show(card->find("Icon")->get<Image>()->sprite(), "", from, to);
    };
    // On a screen 1000 high they start 200 to either side of the card.
    const vec3 side(aside * Interface::screenSize().y, 0, 0);
    show("market/equal_pet", card.position() - side, card.position());
    show("market/equal_pet", card.position() + side, card.position());
    delayedCall(
        hops,
        [show, bag, isChosen, card = Ref<SceneObject>(&card)] {
            ButtonAnswer::Grown(*card);
            const Ref<LivingPet> chosen = isChosen ? bag->object().getBelow<LivingPet>() : nullptr;
            // With the card at 400 and the bag's middle at 0, it lands at 280.
            const vec3 beside = glm::mix(card->position(), bag->object().position(), inwards);
            show("market/grown_pet", card->position(), chosen ? chosen->object().position() : beside);
            // The leap ends where the chosen pet is shown, so that one makes room meanwhile and
            // comes back by itself.
            if (chosen) chosen->StepAside();
        },
        true)
        .endWith(&card);
}
