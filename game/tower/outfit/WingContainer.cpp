#include "game/tower/outfit/WingContainer.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"

DESCRIBE(MRV_Wing_Container) {}

Ref<MRV_Wing_Container> TessarCharacter::WingContainer() const {
    Ref<MRV_Wing_Container> wings = object().getBelow<MRV_Wing_Container>(true);
    if (!wings) logError("There is no MRV_Wing_Container on " + object().name());
    return wings;
}

void MRV_Wing_Container::onFirstFrame() {
    _character = object().getAbove<TessarCharacter>();
    if (!_character) return;
    _wings.onLoaded.add(this, [this](const Ref<SceneObject>&) { PutOn(); });
    const auto& all = Asset::only<Factory_MRV_Wing>();
    if (!_character->IsPlayer()) return Load(all.GetForNpc());
    Load(refCast<MRV_Wing_Config>(all.GetCurrent()));
    StaticBus<Event_MRV_Wing_Updated>::Subscribe(this, [this](Event_MRV_Wing_Updated& event) { Load(event.Config); });
}

void MRV_Wing_Container::Load(const Ref<MRV_Wing_Config>& wings) {
    if (wings && wings != std::exchange(_config, wings)) _wings.show(wings->AssetReference, &object());
}
void MRV_Wing_Container::PutOn() {
    using RiridAzaDuvu::Character::Movement::ClimbController;
    if (Ref<ClimbController> ladder = _character->get<ClimbController>())
        ladder->SetWingEnergy(_config->EnergyConverted());
}

void MRV_Wing_Container::onFrame() {
    Ref<SceneObject> wings = _wings.model();
    if (!wings || !_character) return;
    if (Ref<Animator> animator = wings->get<Animator>()) animator->setBool("IsBeating", _character->IsClimbing());
}
