// A stand that asks whoever walks up to it himself. Who collects by himself only runs past.
#pragma once
#include "game/market/goods/ShopStall.h"
#include "game/rocket/flight/ZTL_Character.h"

template<class Stall> class FlyerStall : public TouchedStall<Stall, ZTL_Character> {
protected:
    void OnTriggerEnterFunc(ZTL_Character& character) override {
        if (character.AutoMode().value() == ZTL_Character_Auto_Mode::None)
            TouchedStall<Stall, ZTL_Character>::OnTriggerEnterFunc(character);
    }
};
