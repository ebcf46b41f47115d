// A place where eggs of one type hatch, with their price over it: its popup is open for as long as the player stands
// there.
//
//   class MRV_Stand_Gacha_Eggs : public EggStall {
//       COMPONENT(MRV_Stand_Gacha_Eggs, EggStall)
//   public:
//       Ref<Egg_Gacha_Machine_Config> Config() const { return _config; }
//       Ref<EggMachine> Machine() const override { return _config; }
//
//   private:
//       Hatchery& Eggs() const override { return MRV_Gacha_Static::Instance(); }
//       const PetCatalogue& Catalogue() const override { return Factory_MRV_Pet::instance(); }
//       Ref<Egg_Gacha_Machine_Config> _config;
//   };
//
// Its template extends market/egg_stall, and tells who comes.
#pragma once
#include "game/market/eggs/Hatchery.h"
#include "game/market/goods/ShopStall.h"

class PetCatalogue;
class SavedUp;
class Text;

class EggStall : public ShopStall {
    COMPONENT(EggStall, ShopStall)
public:
    virtual Ref<EggMachine> Machine() const = 0;
    Sprite Picture() const;                                                      // of its egg
    Ref<SceneObject> Pointer() const { return _pointer ? _pointer : &object(); } // where newcomers are led

protected:
    virtual Hatchery& Eggs() const = 0;
    virtual const PetCatalogue& Catalogue() const = 0;

private:
    Ref<PopupPart> OpenShop() override;
    void onCreate() override { Eggs().TryAddStand(this); }
    void onFirstFrame() override;

    Ref<Text> _txtCost;
    Ref<SavedUp> _price;
    Ref<SceneObject> _pointer; // in front of it; none: it stands in the open
};
