// On the button that opens a bag: who waits in there, and would bring more than somebody who goes along, looks out and
// hops. For each of them a hand soon taps the button. Each minigame says whose bag it is:
//
//   class MRV_BetterPet : public BetterPet {
//       COMPONENT(MRV_BetterPet, BetterPet)
//       BagKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
//   };
#pragma once
#include "engine/scene/Component.h"

class BagKeeper;
class HandHint;
class Image;

class BetterPet : public Component {
    COMPONENT(BetterPet, Component)
protected:
    virtual BagKeeper& Pets() const = 0;

private:
    void onFirstFrame() override;
    void onFrame() override;

    Ref<Image> _picture; // of that pet
    Ref<HandHint> _hand;
    std::string _who;   // waits; empty: nobody
    bool _isOld = true; // what they show
};
