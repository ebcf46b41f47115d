// The pets round a digger: the player's are those that he chose, and leave a trail; others have one or two of any kind.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/dig/pets/PetConfig.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/market/pets/PetFollower.h"
#include "game/market/pets/PetPlaces.h"

namespace DiggerMode::Character::Movement {
class IDigController;
}

namespace DiggerMode::Pet {

struct PetInstanceData;

class DigMode_PetContainer : public PetPlaces {
    COMPONENT(DigMode_PetContainer, PetPlaces)
public:
    Ref<CVK_Character> DiggerCharacter() const { return object().getAbove<CVK_Character>(); }
    bool IsPlayer() const override;
    void LoadSaved();
    void ShareJoy();                    // they hop or turn over, by turns
    void Startle(int time);             // one of them hops, each time the next one
    void KeepAway(const PetKind& kind); // for now: one of it is seen elsewhere
    // Where somebody else can stand for a while, in the world: its like are with him and leave their places.
    vec3 PlaceWith(const PetKind& kind);

private:
    int MaxPets() const override { return PetFactory::instance().MAX_EQUIP_SLOTS(); }
    vec3 PlaceOf(int number, vec3 wish) const override;
    bool IsLookedAt() const override;
    vec3 AtHisSide(int number) const; // as the eye sees him
    static std::vector<float> FreeSides(vec3 here, vec3 right);
    vec3 BesideHoles(int number, vec3 wish) const;
    void onFirstFrame() override; // the scene has told by then whose pets are meant
    void LoadOwnPet(const PetInstanceData* pet, int index);
    void Greet(const PetInstanceData* pet, int index);
    void DigAlong();

    struct Sides {
        vec3 here{INFINITY}, right{0};
        std::vector<float> free;
    };
    mutable Sides sides; // looked for again when he has moved, or the eye

    Ref<Character::Movement::IDigController> tool; // the player's
    int joys = 0;                                  // so far
    Ref<AudioConfig> _sfxPet, _sfxBigPet;          // of the player's, when they come or have grown
};

using DigMode_Pet = PetFollower;

} // namespace DiggerMode::Pet
