// Sells goods in the worlds to dig and to throw bombs in, as long as the player stands before it.
#pragma once
#include "game/dig/scene/CVK_Character.h"
#include "game/market/goods/ShopStall.h"

class DigShopStall : public TouchedStall<ShopStall, CVK_Character> {
    COMPONENT(DigShopStall, ShopStall)
    void OnTriggerEnterFunc(CVK_Character& character) override {
        if (showOnTriggerEnter) TouchedStall::OnTriggerEnterFunc(character);
    }
    void OnTriggerExitFunc(CVK_Character& character) override {
        if (hideOnTriggerExit) TouchedStall::OnTriggerExitFunc(character);
    }
    bool showOnTriggerEnter = true, hideOnTriggerExit = true;
};
