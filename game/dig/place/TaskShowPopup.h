// Now and then, when an ad is due, players are offered a pet for a video as soon as nothing else goes on; where that is
// switched off from afar, the ad comes by itself.
#pragma once
#include "game/dig/pets/PetConfig.h"

class TaskShowPopup : public Component {
    COMPONENT(TaskShowPopup, Component)
public:
    static Ref<PetKind> GetRandomPet() { return DiggerMode::Pet::PetFactory::instance().GetRandom(); }

private:
    void onFirstFrame() override;
    void Tick();

    Task<> OfferPet();

    bool IsShowPopup = true;
    float repeatTimeInSeconds = 3;
    Ref<PetKind> _petConfig; // of the last offer
    TaskHandle _offer;       // that waits for calm
};
