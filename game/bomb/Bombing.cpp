#include "game/dig/outfit/DigSkins.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/market/pets/YardCompany.h"

namespace {

struct Bombing : WorldMinigame<BombMode::Factory_BombMode_World> {
    using WorldMinigame::WorldMinigame;
    Company Comes() const override {
        using namespace BombMode;
        using DiggerMode::CharacterSkin::Factory_DigMode_CharacterSkin;
        return companyOf(
            Factory_DigMode_CharacterSkin::Get(CharacterSkin::DataBombMode_CharacterSkin::Current().value()),
            Pet::DataPet::instance());
    }
};

const Bombing bombing(MinigameType::Dremlock);

} // namespace
