#include "game/dig/outfit/DigSkins.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/market/pets/YardCompany.h"

namespace {

struct Digging : WorldMinigame<Factory_DigMode_World> {
    using WorldMinigame::WorldMinigame;
    bool ChoosesFirst() const override { return true; }
    Company Comes() const override {
        using namespace DiggerMode;
        using namespace CharacterSkin;
        return companyOf(Factory_DigMode_CharacterSkin::Get(DataDigMode_CharacterSkin::Current().value()),
                         Pet::DataPet::instance());
    }
};

const Digging digging(MinigameType::Cavrosk);

} // namespace
