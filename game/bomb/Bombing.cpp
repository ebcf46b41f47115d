/*
 * One constant object gives the bomb mode's world its minigame type, the figure of the character
 * skin now in use, and its pets with the rarest first.
 */
#include "game/dig/outfit/DigSkins.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace {

struct Bombing : WorldMinigame<BombMode::Factory_BombMode_World> {
    using WorldMinigame::WorldMinigame;
    AssetRef Figure() const override {
        using DiggerMode::CharacterSkin::Factory_DigMode_CharacterSkin;
        return lookOf(
            Factory_DigMode_CharacterSkin::Get(BombMode::CharacterSkin::DataBombMode_CharacterSkin::Current().value()));
    }
    std::vector<AssetRef> Pets() const override { return BombMode::Pet::DataPet::instance().RarestFirst(); }
};

const Bombing bombing(MinigameType::Dremlock);

} // namespace
