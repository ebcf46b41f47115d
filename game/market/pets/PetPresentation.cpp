#include "game/market/pets/PetPresentation.h"

#include "game/market/pets/PetFamily.h"

DESCRIBE(PetPresentation) { NEEDED(_rarity, _goNew) }

void PetPresentation::Show(const PetKind& pet, int count) {
    _kind = pet.AssetReference;
    _count = count;
    _rarity->Show(pet.RarityType);
    _goNew->setActive(count == 1);
    Presentation::Show(pet.Shown());
}

// They come and go with it.
void PetPresentation::Placed(const Ref<SceneObject>& model) {
    PetFamily{.stage = model, .layer = model->layer()}.Call(_kind, _count - 1);
}
