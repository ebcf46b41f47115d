// A found pet of a kind that the player has already. He goes on playing while it hops up beside him, and its like leave
// their places and climb on top of it: so he sees how many they are, until three can become a big one.
#pragma once
#include "game/market/pets/PetPresentation.h"

namespace DiggerMode::Pet {

class DigMode_PetContainer;

class PetReunion : public PetPresentation {
    COMPONENT(PetReunion, PetPresentation)
public:
    void Meet(const Ref<PetKind>& pet, float stays); // seconds

private:
    void onFirstFrame() override;
    void Placed(const Ref<SceneObject>& model) override;
    TweenStep Leave(const Ref<SceneObject>& model) const override;
    void onAfterFrame() override;
    static void Join(SceneObject& one, int storey);
    void Stand(float part); // nearer to its place beside him by that part of the way, and looks to the player
    void Dance(float time);

    Ref<SceneObject> _stage, _dancers;   // what is there for it, and the pets in it
    std::vector<std::string> _greetings; // an impact for each, in turn
    Ref<DigMode_PetContainer> _company;  // the player's pets
    Ref<PetKind> _kind;
    size_t _number = 0; // of reunions so far
    double _since = 0;
};

} // namespace DiggerMode::Pet
