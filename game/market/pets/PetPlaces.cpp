#include "game/market/pets/PetPlaces.h"

#include "engine/base/Format.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/pets/PetFollower.h"
#include "game/market/pets/PetKind.h"

DESCRIBE(PetPlaces) { FIELDS(_petOffset, _petContainerOffset) }

void PetPlaces::ShowPet(int index, Ref<PetKind> kind, float scale, bool hasTrail) {
    if (index < 0 || !kind || kind->AssetReference.empty()) return;
    HidePet(index);
    Place& place = _pets[index];
    if (!place.object) place.object = SceneObject::create(format("PetSlot_{0}", index), &object());
    place.object->setActive(false);
    place.model.onLoaded = {};
    place.model.onLoaded.add(this, [=, this, &place](Ref<SceneObject> pet) {
        place.object->setActive(true);
        UpdatePetPositions();
        pet->setLocalPosition(vec3(0));
        pet->setLocalRotation(noRotation);
        pet->setLocalScale(vec3(scale));
        pet->setLayerBelow(GameConstants::LayerPet());
        Ref<PetFollower> follower = pet->get<PetFollower>();
        if (!follower) return;
        follower->SetFollowTarget(place.object);
        if (hasTrail) follower->ShowTrail(kind->RarityType);
    });
    place.model.show(kind->AssetReference, place.object);
}

void PetPlaces::HidePet(int index) {
    auto found = _pets.find(index);
    if (found == _pets.end()) return;
    found->second.model.clear();
    found->second.object->setActive(false);
    UpdatePetPositions();
}

int PetPlaces::PetCount() const {
    return int(std::ranges::count_if(_pets, [](auto& pet) { return pet.second.object->activeSelf(); }));
}

std::vector<vec3> PetPlaces::Formation(int count) const {
    if (count == 2) return {{-0.7f * _petOffset, 0, 0}, {0.7f * _petOffset, 0, 0}};
    const float first = count < 4 ? 180 : 0; // behind the character, or before it
    std::vector<vec3> ring;
    for (int i = 0; i < count; i++)
        ring.push_back(fromEuler({0, first + 360.0f * float(i) / float(count), 0}) * axisForward * _petOffset);
    return ring;
}

void PetPlaces::UpdatePetPositions() {
    const std::vector<vec3> formation = Formation(PetCount());
    size_t next = 0;
    for (auto& [index, place] : _pets)
        if (place.object->activeSelf()) place.object->setLocalPosition(_petContainerOffset + formation[next++]);
}
