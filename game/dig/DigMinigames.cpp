#include <ranges>

#include "game/dig/outfit/Skins.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace {

struct Digging : WorldMinigame<Factory_DigMode_World> {
    using WorldMinigame::WorldMinigame;
    bool ChoosesFirst() const override { return true; }
    Company Comes() const override {
        using namespace DiggerMode;
        Company company;
        const auto& skins = Asset::only<CharacterSkin::Factory_DigMode_CharacterSkin>();
        if (const Ref<Good> skin = skins.Get(CharacterSkin::DataDigMode_CharacterSkin::instance().Current().value()))
            company.figure = skin->AssetReference;
        for (const auto& pet : Pet::DataPet::instance().GetAllPets() | std::views::reverse)
            if (const Ref<PetKind> kind = pet.Config()) company.pets.push_back(kind->AssetReference);
        return company;
    }
};

const Digging digging(MinigameType::Cavrosk);

} // namespace
