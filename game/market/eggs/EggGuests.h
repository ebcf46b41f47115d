// Pets round an egg on the stage: those of the player can hardly wait, one whom he knows peeks out of the shell, and
// whoever hatches is met by others of his kind. Each time they play something else.
#pragma once
#include "game/market/pets/PetFamily.h"

class EggGuests {
public:
    int layer = 0; // of the stage

    void Watch(const std::vector<AssetRef>& pets, float distance); // metres from the eye to the egg
    void PeekOut(const AssetRef& pet, const Ref<SceneObject>& egg);
    // What they play with him, if there are any. His feet are where the eye sees them.
    std::optional<PetGame> Meet(const AssetRef& newcomer, int others, vec3 feet, float size);
    std::vector<Ref<SceneObject>> All() const; // that have come
    void Leave();

private:
    PetFamily Place(vec3 feet, float size, PetGame game) const;

    std::vector<AssetLoad> _guests;
    int _hatched = 0; // so far
};
