// Where the pets of one character go: one place each, in a ring behind it. The minigame says whose pets they are:
//
//   class DigMode_PetContainer : public PetPlaces {
//       COMPONENT(DigMode_PetContainer, PetPlaces)
//       bool IsPlayer() const override { ... }
//       int MaxPets() const override { return PetFactory::instance().MAX_EQUIP_SLOTS(); }
//       void onFirstFrame() override { ... LoadPet(config, index, scale); ... }
//   };
#pragma once
#include "engine/assets/AssetLoad.h"

class PetFollower;
class PetKind;

class PetPlaces : public Component {
    COMPONENT(PetPlaces, Component)
public:
    // In place of who stood there, however late either of them arrives. Beyond the last place nobody comes.
    void LoadPet(Ref<PetKind> config, int index, float scale = 1);
    void SetupPetContainer(); // the first pet does it
    void CreatePetSlots();
    void CleanupSlot(int index);
    void HideAllPets();
    void UpdatePetPositions();
    void Gather();        // all at once: their character was put elsewhere
    void Carry(vec3 way); // them all, at once
    int PetCount() const;
    Ref<PetFollower> At(int index) const;                                        // maybe nobody, or nobody yet
    vec3 Middle() const { return object().toWorld(_petContainerOffset * room); } // of the formation, in the world

    virtual bool IsPlayer() const = 0; // whose pets leave a trail
    virtual int MaxPets() const = 0;

protected:
    // The places of so many pets, relative to the character.
    virtual std::vector<vec3> Formation(int count) const;
    // Where the pet of this number among them stands now, if it wishes to be there; in each frame, near walls alone.
    virtual vec3 PlaceOf(int number, vec3 wish) const { return NotBefore(OutOfWalls(wish)); }
    // The player shows his face to the eye, as in great moments: they look there, too.
    virtual bool IsLookedAt() const;
    // Of a way in the world, until a pet of that size meets a wall.
    float FreePart(vec3 from, vec3 way, float size) const;

    float _petOffset = 1.5f;     // metres from the middle of the formation ...
    vec3 _petContainerOffset{0}; // ... which stands here

private:
    void onAfterFrame() override;
    struct Place {
        Ref<SceneObject> object; // active while a pet has it
        ModelSlot model;
        float size = 1;
        vec3 wish{0}; // in the formation
    };
    quat Ahead() const; // where they look
    void Pose();
    vec3 OutOfWalls(vec3 wish) const;
    vec3 NotBefore(vec3 place) const;

    bool isPosing = false;
    vec3 room{1};            // by which it grows for big ones
    LayerMask _walls{0};     // what pets keep out of
    std::deque<Place> _pets; // none before the first pet
};
