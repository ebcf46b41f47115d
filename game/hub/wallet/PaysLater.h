// Something that pays coins some time after the player has earned them, such as a fall that pays when he stands.
// Whoever leaves before has them all the same, and whatever ends the game takes a few seconds' worth at most.
#pragma once
#include "engine/scene/Component.h"

class PaysLater : public Component {
    COMPONENT(PaysLater, Component)
protected:
    virtual double Owed() const { return 0; } // coins
    // For the next start of the game. Happens every few seconds; whoever pays does it in the same frame.
    virtual void Remember();
    void onAfterFrame() override; // classes that override it call it first

private:
    void onPause(bool) override { Remember(); }
    void onDestroy() override;

    double _remembered = 0, _rememberedAt = 0; // coins, real seconds
};
