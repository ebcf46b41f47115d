// The pets of the minigames that keep them in a bag. Each comes from the eggs of one type in one world, and several
// equal ones make a bigger one. Every pet stands in a file of its own.
//
//   class Factory_MRV_Pet : public PetCatalogue {
//       ASSET(Factory_MRV_Pet, PetCatalogue)
//       PetKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
//       int CurrentWorld() const override { return Game::DataWorld::WorldIndex().value(); }
//   };
#pragma once
#include "engine/base/Curve.h"
#include "game/market/pets/EggType.h"
#include "game/market/pets/PetKind.h"
#include "game/market/pets/Pet_Craft_Info.h"

class EggMachine;
class HatchPopup;
class OfferDialog;
class PetCatalogue;
class PetKeeper;
class Template;
struct PetRecord;

class EggPet : public PetKind {
    ASSET(EggPet, PetKind)
public:
    ::EggType EggType = ::EggType::Type1;
    int Egg() const override { return int(EggType); }
    std::string_view MsgNoRoom() const override;
    std::string CoinFactorMsg() const { return "x" + CoinFactor.Text(); }
    std::string CoinFactorWithCraft(int lvCraft) const; // as players read it: "x1.5"

    // Given, and not called by the game yet
    PetRecord& Data() const; // what is saved about all of its kind
    bool IsSummoned() const;
    void Summoned();

protected:
    virtual const PetCatalogue& Catalogue() const = 0; // that it stands in
};

class PetCatalogue : public Asset {
    ASSET(PetCatalogue, Asset)
public:
    int MaxEquipStack() const { return _maxEquipStack; }         // pets that go along
    int RequireCraftStack() const { return _requireCraftStack; } // equal ones that make a bigger one
    const std::vector<Pet_Craft_Info>& Crafts() const { return _crafts; }
    float PetOffset() const { return _petOffset; }
    vec3 PetContainerOffset() const { return _petContainerOffset; }
    const Curve& SummonedShowCurve() const { return _summonedShowCurve; }
    Ref<Template> PopupConfirm() const { return _popupConfirm; }
    Ref<OfferDialog> GetConfirm() const { return Open(_popupConfirm); }
    Ref<HatchPopup> CreateGacha(const Ref<EggMachine>& machine) const; // opens it; stands beside its class

    const std::vector<Ref<PetKind>>& Configs() const { return _configs; }
    Ref<PetKind> Get(std::string_view ID) const; // none when there is no such pet; of equal ids the first
    template<class Egg> std::vector<Ref<PetKind>> GetGacha(int world, Egg egg, RarityType rarity) const {
        return all(
            [&](const PetKind& pet) { return pet.Map == world && pet.Egg() == int(egg) && pet.RarityType == rarity; });
    }
    template<class Egg> std::vector<Ref<PetKind>> GetGacha(Egg egg, RarityType rarity) const {
        return GetGacha(CurrentWorld(), egg, rarity);
    }
    Ref<PetKind> GetRandom() const;                     // none without pets
    Ref<PetKind> RandomForNpc() const;                  // one of the world that is open
    double Worth(std::string_view ID, int level) const; // of a pet; 0 when there is none, and no more beyond the table

    // ---- the player's own, by id ----
    Ref<PetKind> GetByUUID(const std::string& uuid) const; // none when this version of the game has no such pet
    bool IsCraftmax(const std::string& uuid) const;
    bool IsCraftable(const std::string& uuid) const;

    virtual PetKeeper& Pets() const = 0;
    virtual int CurrentWorld() const = 0; // that is open

    // Given, and not called by the game yet
    Ref<Template> PopupGacha() const { return _popupGacha; }

protected:
    static Ref<OfferDialog> Open(const Ref<Template>& popup);

    // For pets that walk side by side; minigames describe what they use.
    float _petOffset = 1;               // metres between them ...
    vec3 _petContainerOffset{0, 1, -2}; // ... and from their character to the middle one
    Curve _summonedShowCurve;           // of the way of one that has hatched to the player's eye

private:
    void OnInitialize() override;
    std::vector<Ref<PetKind>> all(const std::function<bool(const PetKind&)>& fits) const;

    std::vector<Ref<PetKind>> _configs;
    int _maxEquipStack = 3, _requireCraftStack = 3;
    std::vector<Pet_Craft_Info> _crafts;
    Ref<Template> _popupGacha, _popupConfirm;
    std::map<std::string, Ref<PetKind>, std::less<>> _dict;
};
