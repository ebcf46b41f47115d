// The base of the market's popups: minigames add what follows when they open and close, such as breaks for ads.
#pragma once
#include "game/hub/shared/PopupPart.h"

class MarketPopup : public PopupPart {
    COMPONENT(MarketPopup, PopupPart)
protected:
    void onCreate() override; // classes that override it call it first
    virtual void OnOpened() {}
    virtual void OnClosed() {}
};
