// Keeps a ring of pets round its owner. They look where he runs to, and at him when he stands.
#pragma once
#include "engine/physics/RigidBody.h"
#include "game/bubblegum/pets/GumPetFollower.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Pets::Follower {

class PetFollowerManager : public Component {
    COMPONENT(PetFollowerManager, Component)
public:
    // Those who are there already stay; new ones come last.
    void SpawnOrUpdatePets(PlayerData::PetList equippedPets);

private:
    void onFrame() override;
    void Spawn(Ref<PetSO> pet);
    void PlaceRing();

    Ref<RigidBody> playerRigidbody;
    Ref<SceneObject> petsContainer;
    float circleRadius = 2;          // metres
    float movementThreshold = 0.01f; // metres a second; slower is standing

    // In the same order.
    std::vector<Ref<PetFollower>> _spawnedPets;
    PlayerData::PetList _currentEquippedPets;
};

} // namespace Game::Pelodrin::Pets::Follower
