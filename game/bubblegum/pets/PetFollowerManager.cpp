/*
 * Brings the pet models in the scene in line with a list of equipped pets, changing only what
 * differs, and spaces them evenly on a circle. The two lists run side by side, so whatever adds or
 * removes an entry in one must do the same in the other. The ring is laid when the set changes;
 * the frame step only turns the models.
 */
#include "game/bubblegum/pets/PetFollowerManager.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"

namespace Game::Pelodrin::Pets::Follower {

namespace {
bool contains(const PlayerData::PetList& pets, Ref<PetSO> pet) { return std::ranges::find(pets, pet) != pets.end(); }
} // namespace

DESCRIBE(PetFollowerManager) {
    NEEDED(playerRigidbody, petsContainer)
    FIELDS(circleRadius, movementThreshold)
    OPERATIONS(SpawnOrUpdatePets)
}

void PetFollowerManager::SpawnOrUpdatePets(PlayerData::PetList equippedPets) {
    const size_t before = _spawnedPets.size();
    // Goes backwards, so that erasing an entry moves only those already looked at.
    for (size_t i = before; i-- > 0;) {
        if (contains(equippedPets, _currentEquippedPets[i])) continue;
        // The model may be gone already, but its entries have to go all the same.
        if (_spawnedPets[i]) World::destroy(&_spawnedPets[i]->object());
        _spawnedPets.erase(_spawnedPets.begin() + ptrdiff_t(i));
        _currentEquippedPets.erase(_currentEquippedPets.begin() + ptrdiff_t(i));
    }
    const size_t left = _spawnedPets.size();
    // A pet that is listed twice gets one model, since its first Spawn adds it to the list that is
    // searched here.
    for (Ref<PetSO> pet : equippedPets)
        if (!contains(_currentEquippedPets, pet)) Spawn(pet);
    // Swapping one of three pets gives 3, then 2, then 3 again, so the count in the middle is
    // needed to notice it.
    if (left != before || left != _spawnedPets.size()) PlaceRing();
}

void PetFollowerManager::Spawn(Ref<PetSO> pet) {
    Ref<SceneObject> model = World::instantiate(pet->PetPrototype(), petsContainer);
    Ref<PetFollower> follower = model->get<PetFollower>();
    // Such a pet enters neither list, so the next call tries it again.
    if (!follower) {
        World::destroy(model);
        return logWarning(format("{} can't follow anybody: its model has no PetFollower", pet->ItemName()));
    }
    follower->SetTrailsActive(int(pet->Rarity()), true);
    _spawnedPets.push_back(follower);
    _currentEquippedPets.push_back(pet);
    logInfo(format("Spawned pet: {}", pet->ItemName()));
}

// One alone is as large as can be; many would hide their owner.
void PetFollowerManager::PlaceRing() {
    if (_spawnedPets.empty()) return;
    // One pet gives 1.4, two give 1.125 and five give 0.96; the scale stays above 0.85.
    petsContainer->setLocalScale(vec3(0.85f + 0.55f / float(_spawnedPets.size())));
    for (size_t i = 0; i < _spawnedPets.size(); i++) {
        if (!_spawnedPets[i]) continue;
        const float angle = 2 * pi * float(i) / float(_spawnedPets.size());
        _spawnedPets[i]->FloatAt(petsContainer->position() + circleRadius * vec3(std::cos(angle), 0, std::sin(angle)));
    }
}

void PetFollowerManager::onFrame() {
    if (_spawnedPets.empty()) return;
    const vec3 velocity = playerRigidbody->velocity();
    const vec3 ahead = glm::length(velocity) > movementThreshold ? normalized(velocity * vec3(1, 0, 1)) : vec3(0);
    for (Ref<PetFollower> pet : _spawnedPets) {
        if (!pet) continue;
        SceneObject& shown = pet->object();
        const vec3 facing = ahead != vec3(0) ? ahead : normalized(petsContainer->position() - shown.position());
        if (facing == vec3(0)) continue;
        // A frame of 0.02 s covers a tenth of the turn that is left. The clamp keeps frames longer
        // than 0.2 s from turning past the goal.
        shown.setRotation(glm::slerp(shown.rotation(), lookRotation(facing, axisUp), clamp01(gameClock.deltaTime * 5)));
    }
}

} // namespace Game::Pelodrin::Pets::Follower
