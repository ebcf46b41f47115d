/*
 * Puts the price over a stand when it first appears, and opens the popup of its machine. The egg
 * model that stands there is also the one shown in the popup, so only the stand has to name it.
 */
#include "game/market/eggs/EggStall.h"

#include "engine/render/world/ModelRenderer.h"
#include "engine/ui/elements/Text.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/goods/SavedUp.h"
#include "game/market/pets/PetCatalogue.h"

DESCRIBE(EggStall) {
    NEEDED(_txtCost, _price)
    FIELDS(_pointer)
    d.ignored("standPoint"); // others stand behind it
}

Ref<PopupPart> EggStall::OpenShop() {
    const Ref<HatchPopup> popup = Catalogue().CreateGacha(Machine());
    const Ref<SceneObject> egg = object().find("Egg");
    if (popup && egg) popup->SetEgg(egg->get<ModelRenderer>()->model(), Picture());
    return popup;
}
Sprite EggStall::Picture() const { // has the same name as its model
    // The sprite's name is the last part of the model's path: "models/eggs/egg_2" gives "egg_2". A
    // path without a slash is used whole, because npos + 1 is 0.
    const Ref<SceneObject> egg = object().find("Egg");
    const std::string model = egg ? egg->get<ModelRenderer>()->model() : "";
    return {model.substr(model.rfind('/') + 1)};
}
void EggStall::onFirstFrame() {
    _txtCost->setText(UtilsNumber::Format(Machine()->CostConverted()));
    _price->Show(Machine()->CurrencyType, Machine()->CostConverted());
}
