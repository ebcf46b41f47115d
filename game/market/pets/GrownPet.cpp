#include "game/market/pets/GrownPet.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Image.h"
#include "game/core/popups/Popup.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/goods/RewardLeap.h"

void ShowGrownPet(SceneObject& card) {
    constexpr float aside = 0.2f, hops = 0.3f; // of the screen's height; seconds
    const Ref<Popup> bag = card.getAbove<Popup>();
    const auto show = [bag, card = Ref<SceneObject>(&card)](const std::string& leap, float from) {
        const vec3 place = card->position(), side(from * Interface::screenSize().y, 0, 0);
        World::instantiate(Template::load("templates/" + leap), &bag->object())
            ->get<RewardLeap>()
            ->Show(card->find("Icon")->get<Image>()->sprite(), "", place + side, place);
    };
    show("market/equal_pet", -aside);
    show("market/equal_pet", aside);
    delayedCall(
        hops,
        [show, card = Ref<SceneObject>(&card)] {
            ButtonAnswer::Grown(*card);
            show("market/grown_pet", 0);
        },
        true)
        .endWith(&card);
}
