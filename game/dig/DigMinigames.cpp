/*
 * Describes digging to the code that world minigames share, through one constant built when the
 * program starts.
 */
#include "game/dig/outfit/DigSkins.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace {

struct Digging : WorldMinigame<Factory_DigMode_World> {
    using WorldMinigame::WorldMinigame;
    bool ChoosesFirst() const override { return true; }
    AssetRef Figure() const override {
        using namespace DiggerMode::CharacterSkin;
        // Looked up at each call, so a change of skin shows the next time.
        return lookOf(Factory_DigMode_CharacterSkin::Get(DataDigMode_CharacterSkin::Current().value()));
    }
    std::vector<AssetRef> Pets() const override { return DiggerMode::Pet::DataPet::instance().RarestFirst(); }
};

const Digging digging(MinigameType::Cavrosk);

} // namespace
