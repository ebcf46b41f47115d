// Shows a pet that was found or won, with its rarity. Its template extends market/pet_presentation.
#pragma once
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/goods/Presentation.h"
#include "game/market/pets/PetKind.h"

class PetPresentation : public Presentation {
    COMPONENT(PetPresentation, Presentation)
public:
    void Show(const PetKind& pet, int count = 1); // so many of its kind the player has by now

private:
    void Placed(const Ref<SceneObject>& model) override;

    Ref<Rarity> _rarity;
    Ref<SceneObject> _goNew; // beside the first of a kind
    AssetRef _kind;
    int _count = 1;
};
