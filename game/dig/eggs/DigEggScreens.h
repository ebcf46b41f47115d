// What the player sees of eggs and of new pets.
#pragma once
#include "game/dig/eggs/DigMode_Gacha_Static.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/pets/PetAlbum.h"
#include "game/dig/pets/PetReunion.h"
#include "game/market/eggs/HatchCamera.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/eggs/HatchStage.h"
#include "game/market/goods/OpenWindow.h"
#include "game/market/pets/PetPresentation.h"

namespace DiggerMode::Pet {

class UI_PetGachaPopup : public HatchPopup {
    COMPONENT(UI_PetGachaPopup, HatchPopup)
    Hatchery& Eggs() const override { return DigMode_Gacha_Static::Instance(); }
    void OnClosed() override;
};

class DigMode_Gacha_Manager : public HatchStage {
    COMPONENT(DigMode_Gacha_Manager, HatchStage)
public:
    // Given, and not called by the game yet
    static Ref<PetKind> SummonedPet() { return DigMode_Gacha_Static::Instance().Summoned; }
    static PetInstanceData* SummonedPetData() { return DigMode_Gacha_Static::Instance().SummonedPetData(); }
    static int GetCurrentMapIndex() { return PetFactory::instance().CurrentWorld(); }
    static void SetLayerRecursively(const Ref<SceneObject>& object, int layer) { object->setLayerBelow(layer); }

private:
    Hatchery& Eggs() const override { return DigMode_Gacha_Static::Instance(); }
};

using DigMode_Gacha_Item = HatchRow;
using DigMode_Gacha_Toggle_Fast = HatchToggle;
using DigMode_Gacha_Info = HatchCard;
using DigMode_Gacha_Camera = HatchCamera;

// Pets that were found, not hatched. The first of its kind has the whole screen.
class DigMode_EggHatchingVisual : public PetPresentation {
    COMPONENT(DigMode_EggHatchingVisual, PetPresentation)
public:
    void PlayHatchingAnimation(const Ref<PetKind>& config);

private:
    void onCreate() override;
    void onFrame() override; // nothing else is said meanwhile
    Task<> ShowInTurn(EventShowPet pet);
    static bool IsNew(const PetKind& kind);

    Ref<PetReunion> _again; // with the others
    Ref<PetAlbum> _album;
    double _awaitedAt = -INFINITY; // game time: somebody new
    bool _isSeen = false;          // or about to be
};

} // namespace DiggerMode::Pet

namespace DigMode_Static {
inline auto GachaPopup() { return openWindow<DiggerMode::Pet::UI_PetGachaPopup>(); }
inline void CloseGacha() { closeWindow<DiggerMode::Pet::UI_PetGachaPopup>(); }
inline auto PetShop() { return GachaPopup(); } // the eggs are what it sells
inline void ClosePetShop() { CloseGacha(); }
} // namespace DigMode_Static
